import { DAY_MS, jalaliToEpochDay } from '@/core/dates/jalali'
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

let namesFormat: Intl.DateTimeFormat | undefined

function namesOf(epochDay: number) {
  namesFormat ??= new Intl.DateTimeFormat('fa-IR-u-ca-persian', {
    timeZone: 'UTC',
    weekday: 'long',
    day: 'numeric',
    month: 'long',
  })
  const parts = namesFormat.formatToParts(epochDay * DAY_MS)
  const nameOf = (type: string) => parts.find((part) => part.type === type)?.value
  return { weekday: nameOf('weekday'), month: nameOf('month') }
}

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

  const names = namesOf(epochDay)
  const pieces = [weekday && names.weekday, shown.day, names.month, shown.year !== today.year && shown.year]
  return toPersianDigits(pieces.filter(Boolean).join(' '))
}
