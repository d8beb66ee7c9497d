import { formatPersianDate, formatPersianTime } from '@/core/dates/display'
import { DAY_MS } from '@/core/dates/jalali'
import { parseServerDateTime } from '@/core/dates/server-dates'
import { tehranNow } from '@/core/dates/tehran'
import { readJalaliDateTime } from '@/core/dates/wire'
import { toPersianDigits } from '@/core/digits'
import { formatDuration } from '@/kit/format/duration'
import { formatNumberFa } from '@/kit/format/numbers'

// Every `Date` in this module is a wall-clock `Date`: for the time of `useNow`, pass `tehranNow(now)`.

const JALALI_TIME = /^(1[34]\d{2}-\d{2}-\d{2})(?:[T ](\d{2}:\d{2}(?::\d{2})?))?/
const FORGIVE_WINDOW_MS = 30 * DAY_MS

const TIME_COPY = {
  underAMinute: 'کمتر از یک دقیقه',
  minutes: (minutes: number) => `${formatNumberFa(minutes)} دقیقه`,
  hours: (hours: number) => `${formatNumberFa(hours)} ساعت`,
  days: (days: number) => `${formatNumberFa(days)} روز`,
  daysAndHours: (days: number, hours: number) => `${formatNumberFa(days)} روز و ${formatNumberFa(hours)} ساعت`,
}

/** A server time of either calendar. Whatever follows a Jalali time, a zone too, is ignored. */
export function parseApiDate(text: string | null | undefined): Date | null {
  const [, day, time = '00:00'] = JALALI_TIME.exec(text ?? '') ?? []
  return day ? readJalaliDateTime(`${day}T${time}`) : parseServerDateTime(text)
}

/** "۱۰ مرداد · ۱۴:۳۰" */
export function formatDepositDateTime(text: string | null | undefined): string | null {
  const date = parseApiDate(text)
  return date && `${toPersianDigits(formatPersianDate(date, 'd MMMM'))} · ${formatPersianTime(date)}`
}

/** Null once the time has come. */
export function formatTimeLeft(target: Date, now = tehranNow()): string | null {
  if (target <= now) return null
  const minutes = Math.floor((target.getTime() - now.getTime()) / 60_000)
  if (minutes < 1) return TIME_COPY.underAMinute
  const days = Math.floor(minutes / (24 * 60))
  if (days === 0) return formatDuration(minutes)
  const hours = Math.floor(minutes / 60) % 24
  return hours === 0 ? TIME_COPY.days(days) : TIME_COPY.daysAndHours(days, hours)
}

export const formatMinutes = (minutes: number) =>
  minutes < 60 || minutes % 60 !== 0 ? TIME_COPY.minutes(minutes) : TIME_COPY.hours(minutes / 60)

export const formatHours = (hours: number) =>
  hours >= 48 && hours % 24 === 0 ? TIME_COPY.days(hours / 24) : TIME_COPY.hours(hours)

/** Whether a deposit that was forfeited at that time can still be given back. */
export const isWithinForgiveWindow = (forfeitedAt: Date | null | undefined, now = tehranNow()) =>
  !forfeitedAt || now.getTime() - forfeitedAt.getTime() <= FORGIVE_WINDOW_MS
