import { readClock } from './tehran'
import { twoDigits } from './time-of-day'
import { clockToDate, FIRST_GREGORIAN_YEAR } from './wall-clock'
import { readJalaliDateTime } from './wire'

/** A day of either calendar at local midnight; a time after it is ignored. */
export function parseServerDay(text: string | null | undefined): Date | null {
  const [dayText = ''] = (text ?? '').split('T')
  const [year, month, day] = dayText.split('-').map(Number)
  if (!year || !month || !day) return null
  return year >= FIRST_GREGORIAN_YEAR ? new Date(year, month - 1, day) : readJalaliDateTime(dayText)
}

/** A date-time of either calendar as a wall-clock `Date`, so an ISO instant lands on its Tehran hours on any device. */
export function parseServerDateTime(text: string | null | undefined): Date | null {
  const clock = readClock(text)
  return clock && clockToDate(clock)
}

/** "2025-03-05" */
export function gregorianDayKey(date: Date): string {
  return `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`
}
