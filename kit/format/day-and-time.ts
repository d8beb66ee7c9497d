import { jalaliToEpochDay, jalaliWeekday, PERSIAN_MONTHS } from '@/core/dates/jalali'
import { type Moment, readClock, TEHRAN } from '@/core/dates/tehran'
import { twoDigits } from '@/core/dates/time-of-day'
import { toPersianDigits } from '@/core/digits'

const RELATIVE_DAY_LABELS: Record<number, string> = { [-1]: 'دیروز', 0: 'امروز', 1: 'فردا' }

/**
 * "۰۹:۰۵" of a time of day, of a wire text (its own hours) or of an instant (in the zone); empty when unreadable.
 * A `Date` counts as an instant: for a parsed wire text use `formatPersianTime`, or pass the text itself.
 */
export function formatTime(value: Moment, timeZone = TEHRAN): string {
  const written = typeof value === 'string' ? /^(\d{1,2}):(\d{2})/.exec(value.trim()) : null
  const clock = written ? { hour: Number(written[1]), minute: Number(written[2]) } : readClock(value, timeZone)
  return clock ? toPersianDigits(`${twoDigits(clock.hour)}:${twoDigits(clock.minute)}`) : ''
}

export interface JalaliDayOptions {
  now?: Moment
  timeZone?: string
  /** Say "today", "tomorrow" and "yesterday". */
  relative?: boolean
  weekday?: boolean
}

// As the platform writes them; two differ from `PERSIAN_WEEKDAYS_LONG`.
const WEEKDAYS = ['شنبه', 'یکشنبه', 'دوشنبه', 'سه‌شنبه', 'چهارشنبه', 'پنجشنبه', 'جمعه']

/** The day's label, with the year only when it is not this one. Reads its value as `formatTime` does. */
export function formatJalaliDay(
  date: Moment,
  { now = Date.now(), timeZone = TEHRAN, relative = true, weekday = true }: JalaliDayOptions = {},
): string {
  const shown = readClock(date, timeZone)
  const today = readClock(now, timeZone)
  if (!shown || !today) return ''

  const epochDay = jalaliToEpochDay(shown)
  const relativeLabel = RELATIVE_DAY_LABELS[epochDay - jalaliToEpochDay(today)]
  if (relative && relativeLabel) return relativeLabel

  const pieces = [
    weekday && WEEKDAYS[jalaliWeekday(shown)],
    shown.day,
    PERSIAN_MONTHS[shown.month - 1],
    shown.year !== today.year && shown.year,
  ]
  return toPersianDigits(pieces.filter(Boolean).join(' '))
}
