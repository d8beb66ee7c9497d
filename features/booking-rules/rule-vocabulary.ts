/*
 * Turns rule values into the Persian labels shown to the owner, and checks notes and day keys. The
 * label functions draw their wording from one private table and build on each other, with
 * durationLabel and clockTime at the base. Null and 0 are handled before any formatting, since
 * they often mean different things: null can be a rule that is off or inherited, 0 a real setting
 * with its own words.
 */
import { minutesToTime } from '@/core/dates/time-of-day'
import { toPersianDigits } from '@/core/digits'
import type { BookingAudience, NoShowAction } from './booking-rules'

export const AUDIENCE_TITLES = {
  all: 'همهٔ مشتری‌ها',
  returning: 'فقط مشتری‌های قبلی',
  closed: 'فعلاً بسته',
} satisfies Record<BookingAudience, string>

export const AUDIENCE_HELP = {
  all: 'هر کسی صفحهٔ اختصاصی شما را باز کند، می‌تواند آنلاین نوبت بگیرد.',
  returning: 'مشتری‌ای که نوبت انجام‌شده دارد آنلاین نوبت می‌گیرد؛ بقیه شمارهٔ مجموعه را می‌بینند.',
  closed: 'صفحه باز است؛ به‌جای نوبت آنلاین، شمارهٔ مجموعه دیده می‌شود.',
} satisfies Record<BookingAudience, string>

export const NO_SHOW_ACTION_TITLES = {
  approval: 'تأیید دستی',
  deposit: 'گرفتن بیعانه',
  block: 'بستن نوبت آنلاین برای او',
} satisfies Record<NoShowAction, string>

export const NO_SHOW_ACTION_HELP = {
  approval: 'نوبت بعدی منتظر تأیید شما می‌ماند.',
  deposit: 'برای نوبت بعدی بیعانه می‌دهد.',
  block: 'به‌جای نوبت، شمارهٔ مجموعه را می‌بیند.',
} satisfies Record<NoShowAction, string>

/** Minutes; null follows the workspace's rule. */
export const SERVICE_MIN_NOTICE_OPTIONS = [null, 0, 30, 60, 120, 180, 360, 720, 1440, 2880, 4320]
/**
 * Null inherits the workspace's buffer, while 0 sets none for this service.
 */
export const SERVICE_BUFFER_AFTER_OPTIONS = [null, 0, 5, 10, 15, 30, 45, 60]

/**
 * Returns a formatter for one unit: counted('روز')(2) gives '۲ روز'.
 */
const counted = (unit: string) => (count: number) => `${toPersianDigits(count)} ${unit}`

const RULE_VALUE_COPY = {
  days: counted('روز'),
  hours: counted('ساعت'),
  minutes: counted('دقیقه'),
  bookings: counted('نوبت'),
  bookingsADay: counted('نوبت در روز'),
  times: counted('بار'),
  off: 'خاموش',
  noLimit: 'بدون محدودیت',
  noBuffer: 'بدون فاصله',
  noGap: 'بدون فاصلهٔ خالی',
  noCap: 'بدون سقف',
  untilStart: 'تا شروع نوبت',
  workspaceRule: 'مثل قانون مجموعه',
  anyTime: 'هر ساعتی',
  before: (time: string) => `${time} قبل`,
  until: (time: string) => `تا ${time}`,
  range: (from: string, to: string) => `${from} تا ${to}`,
  list: (items: string[]) => items.join('، '),
}

const DAY_MINUTES = 1440
const EXAMPLE_START_MINUTE = 600

/**
 * The remainder keeps the sign of a negative number, hence the added day and second remainder: -30
 * becomes 1410, or 23:30, and 1440 becomes 0, or 00:00.
 */
function clockTime(minute: number) {
  return toPersianDigits(minutesToTime(((minute % DAY_MINUTES) + DAY_MINUTES) % DAY_MINUTES))
}

/**
 * The largest unit is tried first: 1440 is one day, 2160 is 36 hours, 90 stays in minutes. The
 * lower bounds matter for 0, which divides evenly by everything and would otherwise read as zero
 * days.
 */
export function durationLabel(minutes: number): string {
  if (minutes >= DAY_MINUTES && minutes % DAY_MINUTES === 0) return RULE_VALUE_COPY.days(minutes / DAY_MINUTES)
  if (minutes >= 60 && minutes % 60 === 0) return RULE_VALUE_COPY.hours(minutes / 60)
  return RULE_VALUE_COPY.minutes(minutes)
}

export const approvalTimeoutLabel = (minutes: number | null) =>
  minutes === null ? RULE_VALUE_COPY.off : durationLabel(minutes)

export const minNoticeLabel = (minutes: number) => (minutes === 0 ? RULE_VALUE_COPY.noLimit : durationLabel(minutes))

/**
 * Stays in days whatever the size, unlike the labels built on durationLabel.
 */
export const horizonLabel = RULE_VALUE_COPY.days

export const slotStepLabel = durationLabel

/**
 * Lists three start times from 10:00. A step of 90 gives minutes 600, 690 and 780, so 10:00, 11:30
 * and 13:00.
 */
export const slotStepExample = (step: number) =>
  RULE_VALUE_COPY.list([0, 1, 2].map((steps) => clockTime(EXAMPLE_START_MINUTE + steps * step)))

export const bufferLabel = (minutes: number) => (minutes === 0 ? RULE_VALUE_COPY.noBuffer : durationLabel(minutes))

/**
 * Null sets no limit on gaps, whereas 0 is the strictest limit, so the two must not be merged by a
 * truthiness test.
 */
export function maxGapLabel(minutes: number | null): string {
  if (minutes === null) return RULE_VALUE_COPY.off
  return minutes === 0 ? RULE_VALUE_COPY.noGap : durationLabel(minutes)
}

export const dailyCapLabel = (cap: number | null) =>
  cap === null ? RULE_VALUE_COPY.noCap : RULE_VALUE_COPY.bookingsADay(cap)

export const maxOpenLabel = (cap: number | null) =>
  cap === null ? RULE_VALUE_COPY.noCap : RULE_VALUE_COPY.bookings(cap)

/** One day reads as 24 hours: "a day before" could be taken for any time yesterday. */
export const hoursBeforeLabel = (hours: number) =>
  hours >= 48 && hours % 24 === 0 ? RULE_VALUE_COPY.days(hours / 24) : RULE_VALUE_COPY.hours(hours)

/**
 * 0 has no "before" form. 24 gives '۲۴ ساعت قبل' and 48 gives '۲ روز قبل'.
 */
export const freeCancelLabel = (hours: number) =>
  hours === 0 ? RULE_VALUE_COPY.untilStart : RULE_VALUE_COPY.before(hoursBeforeLabel(hours))

/** The same limit as part of a sentence: it always begins with "until". */
export const cancelDeadlineLabel = (hours: number) =>
  hours === 0 ? RULE_VALUE_COPY.untilStart : RULE_VALUE_COPY.until(freeCancelLabel(hours))

export const noShowThresholdLabel = (threshold: number | null) =>
  threshold === null ? RULE_VALUE_COPY.off : RULE_VALUE_COPY.times(threshold)

/**
 * The rule needs both halves; with either one null it reads as off, even if the other is set.
 */
export function noShowValue(threshold: number | null, action: NoShowAction | null): string {
  if (threshold === null || action === null) return RULE_VALUE_COPY.off
  return `${noShowThresholdLabel(threshold)} · ${NO_SHOW_ACTION_TITLES[action]}`
}

export function serviceOverrideLabel(minutes: number | null, kind: 'notice' | 'buffer'): string {
  if (minutes === null) return RULE_VALUE_COPY.workspaceRule
  return kind === 'notice' ? minNoticeLabel(minutes) : bufferLabel(minutes)
}

/**
 * The whole-day case must come first, because 0 and 1440 both wrap to 00:00 and the range would
 * look empty.
 */
export function minuteRangeLabel(from: number, to: number): string {
  if (from <= 0 && to >= DAY_MINUTES) return RULE_VALUE_COPY.anyTime
  return RULE_VALUE_COPY.range(clockTime(from), clockTime(to))
}

/**
 * Accepts a four-digit year and one or two digits for month and day, joined by hyphens and written
 * in Latin digits; anything else gives null. Only the shape is checked, not whether the day exists
 * in the calendar.
 */
export function parseJalaliDayKey(text: string): { year: number; month: number; day: number } | null {
  const match = /^(\d{4})-(\d{1,2})-(\d{1,2})$/.exec(text.trim())
  return match && { year: Number(match[1]), month: Number(match[2]), day: Number(match[3]) }
}

/**
 * Matches anywhere in the text, also inside longer words. The zero-width non-joiner is listed
 * beside \s because \s does not include it. Without a g flag the shared expression keeps no
 * position between calls to test.
 */
const RULE_MATTERS = /لغو|کنسل|بیعانه|پیش[\u200c\s]?پرداخت|برگشت|بازگشت|استرداد|پس\s?نمی|جریمه|غیبت|نیای/

/** Cancelling, deposits, refunds and no-shows belong in the rules: a note about them may contradict what is enforced. */
export const noteTalksAboutRules = (text: string) => RULE_MATTERS.test(text)
