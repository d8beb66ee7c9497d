/*
 * Holds the Persian wording of the surveys list, its introduction and the create dialog. Entries
 * that carry a figure are functions, so that the number is formatted together with its sentence.
 */
import { faNumber, formatRatingFa } from '../model/survey-numbers'

export const SURVEYS_LIST_COPY = {
  title: 'نظرسنجی',
  surveys: 'نظرسنجی‌ها',
  archive: 'بایگانی',
  management: 'مدیریت',
  unanswered: 'نظر بی‌پاسخ',
  trial: 'آزمایشی',
  trialNote: 'نظرسنجی تازه است و هنوز داریم بهترش می‌کنیم.',
  answered: (count: number) => `${faNumber(count)} پاسخ`,
  // Takes a number only; a survey without an average has to be sorted out by the caller, as
  // `figuresOf` does.
  average: (avg: number) => `میانگین ${formatRatingFa(avg)} از ۵`,
}

export const SURVEY_INTRO_COPY = {
  title: 'بعد از هر نوبت نظر مشتری را بپرسید',
  replying: 'نظر کم را زودتر از همه می‌بینید و جواب می‌دهید.',
  showing: 'نظرهای خوب روی صفحهٔ اختصاصی شما نشان داده می‌شود.',
  start: 'شروع',
  sample: {
    name: 'نسترن',
    comment: 'خیلی با حوصله کار کردند و سر وقت شروع شد.',
    service: 'کوتاهی مو',
    reply: 'ممنون که وقت گذاشتید.',
  },
}

/**
 * `blankTitle` and `blankCaptions` are sent to the server as the content of a blank survey, so a
 * new wording reaches only surveys created afterwards.
 */
export const CREATE_SURVEY_COPY = {
  create: 'ساخت نظرسنجی',
  description: 'از یک نمونه شروع کنید؛ بعداً هر سؤالی را عوض می‌کنید.',
  templates: 'نمونهٔ نظرسنجی',
  templatesFailed: 'نمونه‌ها دریافت نشد؛ از نظرسنجی خالی شروع کنید.',
  blank: 'نظرسنجی خالی',
  blankDescription: 'فقط امتیاز کلی؛ سؤال‌ها را خودتان اضافه می‌کنید.',
  blankTitle: 'نظرسنجی تازه',
  blankCaptions: { low: 'اصلاً', high: 'خیلی زیاد' },
}
