/*
 * Holds the Persian texts of the assistant's settings page, with small functions where a count or
 * a plan title is filled in.
 */
import { faCount } from '../model/fa-count'

/**
 * Titles may be phrased as questions, and a status is appended to them. Only one mark at the very
 * end is removed; one inside the title stays.
 */
const withoutQuestionMark = (title: string) => title.replace(/؟$/, '')

export const SETTINGS_PAGE_COPY = {
  requests: 'درخواست‌های این ماه',
  requestsFailed: 'درخواست‌ها خوانده نشد. صفحه را دوباره باز کنید.',
  meter: 'مصرف درخواست‌های این ماه',
  used: (used: number, entitlement: number) => `${faCount(used)} از ${faCount(entitlement)}`,
  whatCounts: 'هر سؤال یا پیشنهاد راهنما یک درخواست است.',
  activity: 'کارهای راهنما',
  undone: (titleFa: string) => `${withoutQuestionMark(titleFa)}؛ برگردانده شد.`,
  running: (titleFa: string) => `${withoutQuestionMark(titleFa)}؛ در حال انجام…`,
  undo: 'برگرداندن',
  undoFailed: 'برنگشت. چند لحظه بعد دوباره امتحان کنید.',
  conversation: 'گفت‌وگو',
  knowledge: 'دانش مجموعه',
  knowledgeTitle: 'متن‌هایی که راهنما از آنها جواب می‌دهد',
  knowledgeDescription: 'قوانین مجموعه، شرایط لغو، توضیح خدمات و هر چیزی که مشتری‌ها می‌پرسند.',
}
