/*
 * Holds the Persian texts of the notification history, together with the labels, tones and choices
 * from which its filters are built. Entries that need a number, a day or a name are functions.
 */
import { toPersianDigits } from '@/core/digits'
import type { StatusTone } from '@/kit/marks/status-tone'
import { CHANNEL_LABELS } from '../notifications-copy'

export const HISTORY_COPY = {
  title: 'تاریخچهٔ اعلان‌ها',
  loadFailedTitle: 'تاریخچهٔ اعلان‌ها دریافت نشد',
  section: 'اعلان‌ها',
  total: (total: number) => `${toPersianDigits(total)} مورد`,
  refresh: 'به‌روزرسانی',
  refreshFailed: 'به‌روزرسانی نشد. دوباره امتحان کنید.',
  empty: 'هنوز اعلانی فرستاده نشده',
  noMatch: 'اعلانی با این فیلترها پیدا نشد',
  noMatchHint: 'فیلترها یا بازهٔ زمانی را تغییر دهید.',
  noContent: 'متنی برای نمایش نیست.',

  unknownTime: 'نامشخص',
  today: 'امروز',
  yesterday: 'دیروز',

  filter: 'فیلتر',
  all: 'همه',
  status: 'وضعیت',
  statusLabel: 'وضعیت ارسال',
  channel: 'راه ارسال',
  period: 'بازهٔ زمانی',
  done: 'تمام',
  removeFilter: (label: string) => `برداشتن فیلتر ${label}`,
  removeFilters: 'برداشتن فیلترها',
  from: (day: string) => `از ${day}`,
  until: (day: string) => `تا ${day}`,
  // A null or empty name gives the general wording.
  customer: (name: string | null) => (name ? `مشتری: ${name}` : 'یک مشتری'),

  paging: 'صفحه‌های تاریخچه',
  // The digits are converted after the sentence is put together, so one call covers both numbers:
  // 2 and 5 come out as ۲ and ۵.
  pageOf: (page: number, totalPages: number) => toPersianDigits(`صفحهٔ ${page} از ${totalPages}`),
  previousPage: 'صفحهٔ قبل',
  nextPage: 'صفحهٔ بعد',
}

/**
 * The filter dialog makes its status tiles from these keys, in this order, so a new key also adds
 * a tile.
 */
export const LOG_STATUS_LABELS: Record<string, string> = { success: 'ارسال موفق', failed: 'ناموفق' }

export const LOG_STATUS_TONES: Record<string, StatusTone> = { success: 'success', failed: 'danger' }

/**
 * Later keys win over those spread in from CHANNEL_LABELS, and web_push borrows the label of push.
 */
export const LOG_CHANNEL_LABELS: Record<string, string> = {
  ...CHANNEL_LABELS,
  web_push: CHANNEL_LABELS.push,
  email: 'ایمیل',
  whatsapp: 'واتساپ',
  voice: 'تماس صوتی',
  in_app: 'اعلان درون‌برنامه',
}

export const LOG_CHANNEL_OPTIONS = ['all', 'sms', 'bale', 'web_push', 'email']

/**
 * For today daysBack is 0, which is falsy like the null of "all", so the two must be told apart by
 * comparing with null.
 */
export const LOG_PERIOD_OPTIONS = [
  { value: 'all', label: 'همهٔ زمان‌ها', daysBack: null },
  { value: 'today', label: 'امروز', daysBack: 0 },
  { value: '7', label: '۷ روز اخیر', daysBack: 7 },
  { value: '30', label: '۳۰ روز اخیر', daysBack: 30 },
]
