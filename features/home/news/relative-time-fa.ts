/*
 * Words the age of a date in Persian, in the largest unit that fits.
 */
import { daysBetween } from '@/core/dates/days'
import { readInstant } from '@/core/dates/tehran'
import { toPersianDigits } from '@/core/digits'

const NEAR_DAYS = ['امروز', 'دیروز']

const AGO_BY_DAYS = [
  [365, 'سال پیش'],
  [30, 'ماه پیش'],
  [7, 'هفته پیش'],
  [1, 'روز پیش'],
] as const

/** In calendar days of the device's own zone. */
export function relativeTimeFa(value: string | Date | null | undefined, now: Date | number = Date.now()): string {
  const instant = readInstant(value)
  if (instant === null) return ''
  // A future day counts as today.
  const days = Math.max(0, daysBetween(new Date(instant), new Date(now)))
  // The first match wins, so longer units must come first: 45 days gives floor(45 / 30) = 1 month.
  // Zero matches no row and is answered by NEAR_DAYS.
  const [length = 1, words] = AGO_BY_DAYS.find(([least]) => days >= least) ?? []
  return NEAR_DAYS[days] ?? `${toPersianDigits(Math.floor(days / length))} ${words}`
}
