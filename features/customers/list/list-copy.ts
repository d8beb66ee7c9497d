/*
 * Holds the Persian wording of the customer list, with functions where a total or a search query
 * is filled in.
 */
import { toPersianDigits } from '@/core/digits'

export const LIST_COPY = {
  title: 'مشتری‌ها',
  add: 'افزودن مشتری',
  import: 'ورود از مخاطبین',
  search: 'جست‌وجوی مشتری',
  searchPlaceholder: 'جست‌وجوی نام، شماره یا ایمیل',
  count: (total: number) => `${toPersianDigits(total)} مشتری`,
  loading: 'در حال بارگذاری مشتری‌ها…',
  failed: 'مشتری‌ها باز نشدند.',
  failedHint: 'اینترنت را بررسی کنید و دوباره امتحان کنید.',
  // An empty query gets its own sentence, so a search for blanks, trimmed by the caller, shows no
  // empty quotation marks.
  noMatch: (query: string) => (query ? `مشتری‌ای با «${query}» پیدا نشد` : 'مشتری‌ای پیدا نشد'),
  noMatchHint: 'بخشی از نام یا شماره را جست‌وجو کنید.',
  clearSearch: 'پاک کردن جست‌وجو',
  empty: 'هنوز مشتری‌ای اینجا نیست',
  emptyHint: 'مشتری‌هایی که ثبت می‌کنید اینجا فهرست می‌شوند.',
  pages: 'صفحه‌های فهرست مشتری‌ها',
  chooseOne: 'یک مشتری را انتخاب کنید',
}
