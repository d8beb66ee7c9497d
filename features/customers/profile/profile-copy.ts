/*
 * Holds the Persian wording of the profile, grouped by the part that shows it. Plain strings are
 * used as they stand, while functions put a name, number or date into a sentence.
 */
import { toPersianDigits } from '@/core/digits'

export const PROFILE_COPY = {
  more: 'بیشتر',
  call: 'تماس',
  callTo: (name: string) => `تماس با ${name}`,
  sms: 'پیامک',
  smsTo: (name: string) => `پیامک به ${name}`,
  edit: 'ویرایش',
  editCustomer: 'ویرایش مشتری',
  details: 'اطلاعات مشتری',
  book: 'ثبت نوبت',
}

export const DELETE_COPY = {
  action: 'حذف مشتری',
  // Passed on uncalled, together with the name, as the title of the confirm sheet.
  question: (name: string) => `مشتری «${name}» حذف شود؟`,
  consequence: 'این مشتری از فهرست مشتری‌ها حذف می‌شود. این کار برگشت ندارد.',
  running: 'در حال حذف مشتری…',
  done: 'مشتری حذف شد',
  failed: 'مشتری حذف نشد. دوباره امتحان کنید.',
}

export const ONLINE_BOOKING_COPY = {
  title: 'نوبت آنلاین',
  blocked: 'مشتری به‌جای نوبت آنلاین، شمارهٔ مجموعه را می‌بیند.',
  allowed: 'مشتری می‌تواند آنلاین نوبت بگیرد.',
  saved: 'تنظیم نوبت آنلاین ذخیره شد',
  failed: 'تغییر نوبت آنلاین ذخیره نشد. دوباره امتحان کنید.',
}

export const STATS_COPY = {
  failed: 'آمار مشتری باز نشد. دوباره امتحان کنید.',
  appointments: 'نوبت‌ها',
  cancelled: 'لغوشده',
  last: 'آخرین نوبت',
  next: 'نوبت بعدی',
  never: 'بدون نوبت',
  today: 'امروز',
  // Expects a positive count; the caller has already turned -6 into 6.
  daysAhead: (days: number) => `${toPersianDigits(days)} روز دیگر`,
  daysAgo: (days: number) => `${toPersianDigits(days)} روز پیش`,
  // Joins two finished texts and converts no digits, so both must arrive formatted.
  dayAndTime: (day: string, time: string) => `${day}، ${time}`,
  followUp: 'پیگیری پیشنهادی',
}

export const HISTORY_COPY = {
  title: 'تاریخچهٔ نوبت‌ها',
  count: (total: number) => `${toPersianDigits(total)} نوبت`,
  emptyPage: 'این صفحه نوبتی ندارد.',
  pages: 'صفحه‌های تاریخچهٔ نوبت‌ها',
  // Converts the whole sentence at once: page 2 of 5 becomes «۲ از ۵».
  place: (page: number, pages: number) => toPersianDigits(`${page} از ${pages}`),
}
