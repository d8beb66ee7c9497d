/*
 * Holds the Persian texts of the order lists: tab names, list states, empty tabs and history
 * filters. Texts that contain numbers are functions, which turn the digits into Persian ones.
 */
import { toPersianDigits } from '@/core/digits'
import type { OrdersTab } from './orders-tabs'

/**
 * The satisfies check makes a tab without a label a type error.
 */
export const ORDERS_TAB_LABELS = { history: 'تاریخچه', upcoming: 'پیش رو' } satisfies Record<OrdersTab, string>

export const ORDER_LIST_COPY = {
  add: 'ثبت نوبت',
  unclosed: (count: number) => `${toPersianDigits(count)} نوبت گذشته و بسته‌نشده`,
  loading: 'در حال بارگذاری نوبت‌ها…',
  failed: 'نوبت‌ها خوانده نشد',
  failedHint: 'اینترنت را بررسی کنید و دوباره امتحان کنید.',
  // The finished sentence is converted, so for 20 of 135 both numbers change in one pass.
  shown: (shown: number, total: number) => toPersianDigits(`نمایش ${shown} از ${total} نوبت`),
  pages: 'صفحه‌های نوبت‌ها',
  place: (page: number, pages: number) => toPersianDigits(`صفحه ${page} از ${pages}`),
  noMatch: 'نوبتی با این مشخصات پیدا نشد.',
  noMatchHint: 'جست‌وجو یا فیلترها را تغییر دهید.',
  clearFilters: 'حذف فیلترها',
}

/**
 * Only the presence of an entry for each tab is checked here, not the keys inside it.
 */
export const EMPTY_TAB_COPY = {
  history: {
    emptyTitle: 'هنوز نوبت بسته‌شده‌ای ندارید.',
    emptyDescription: 'نوبت‌های انجام‌شده، لغوشده و «نیامد» اینجا می‌مانند.',
  },
  upcoming: {
    emptyTitle: 'نوبت پیش رویی ندارید.',
    emptyDescription: 'درخواست‌ها و نوبت‌هایی که وقتشان نرسیده اینجا می‌آیند.',
  },
} satisfies Record<OrdersTab, object>

/**
 * DayRangePanel looks up from and to by the field names of its range, so these two keys must keep
 * matching them.
 */
export const HISTORY_FILTER_COPY = {
  search: 'جست‌وجو در تاریخچه با نام مشتری، موبایل یا شمارهٔ نوبت',
  searchPlaceholder: 'نام، موبایل یا شمارهٔ نوبت',
  date: 'تاریخ',
  range: 'بازهٔ تاریخ',
  stage: 'وضعیت نوبت',
  from: 'از تاریخ',
  to: 'تا تاریخ',
  reversed: 'تاریخ پایان باید بعد از تاریخ شروع باشد.',
  rangeHint: 'بر اساس روز نوبت، نه روز ثبت.',
  clearRange: 'حذف بازهٔ تاریخ',
}
