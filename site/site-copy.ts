/*
 * Holds the public page's Persian wording; numbers go through formatNumberFa on their way into a
 * text.
 */
import { formatNumberFa } from '@/kit/format/numbers'

export const SITE_COPY = {
  open: 'باز است',
  closed: 'بسته است',
  call: 'تماس برای نوبت',
  toServices: 'خدمات و قیمت‌ها',
  gallery: 'نمونه‌کارها',
  photo: (position: number) => `نمونه‌کار ${formatNumberFa(position)}`,
  featured: 'محبوب',
  // The average keeps one decimal: 4.26 becomes 42.6, is rounded to 43 and shown as 4.3.
  rating: (average: number, count: number) =>
    `${formatNumberFa(Math.round(average * 10) / 10)} (${formatNumberFa(count)} نظر)`,
  overall: 'امتیاز کلی',
  score: (score: number) => `${formatNumberFa(Math.round(score * 10) / 10)} از ۵`,
  reply: 'پاسخ مجموعه',
  today: 'امروز',
  dayOff: 'تعطیل',
  credit: 'ساخته‌شده با ورلا',
  seasonAhead: (days: number) => `مشتری‌ها این تزئین را از ${formatNumberFa(days)} روز دیگر می‌بینند.`,
}
