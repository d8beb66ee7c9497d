/*
 * Holds the Persian name and the one-line description of each question type. `satisfies` makes the
 * compiler reject a table that lacks a type, so a new type needs an entry in both. The names also
 * appear in the question rows and the editing sheet.
 */
import type { QuestionType } from '../model/survey-definition'

export const QUESTION_TYPE_LABELS = {
  rating: 'امتیاز ۱ تا ۵',
  rating_matrix: 'جدول امتیاز',
  nps: 'امتیاز ۰ تا ۱۰',
  single: 'یک‌گزینه‌ای',
  multi: 'چندگزینه‌ای',
  dropdown: 'فهرست کشویی',
  boolean: 'دوگزینه‌ای',
  number: 'عدد',
  text: 'متن',
  date: 'تاریخ',
} satisfies Record<QuestionType, string>

export const QUESTION_TYPE_DESCRIPTIONS = {
  rating: 'یک امتیاز، مثلاً به برخورد',
  rating_matrix: 'چند ردیف، هر ردیف یک امتیاز ۱ تا ۵',
  nps: 'چقدر شما را به دیگران معرفی می‌کنند',
  single: 'یک پاسخ از چند گزینه',
  multi: 'چند پاسخ از چند گزینه',
  dropdown: 'یک پاسخ از فهرستی بلند',
  boolean: 'دو پاسخ با متن دلخواه',
  number: 'یک عدد، مثلاً دقیقه‌های انتظار',
  text: 'پاسخ نوشتنی',
  date: 'یک روز از تقویم',
} satisfies Record<QuestionType, string>
