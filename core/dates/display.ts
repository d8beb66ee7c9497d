/*
 * Turns dates into Persian text for the screen. Whatever kind of value comes in first becomes one
 * `WallClock`, from which `formatPersianDate` fills a pattern, and the other formatters are built
 * on that function.
 */
import { toPersianDigits } from '../digits'
import { isValidDate } from './days'
import { jalaliToEpochDay, jalaliWeekday, PERSIAN_MONTHS, PERSIAN_WEEKDAYS_LONG, toJalali } from './jalali'
import { readClock, tehranNow } from './tehran'
import { twoDigits } from './time-of-day'
import { dateToClock, type WallClock } from './wall-clock'

/** A wall-clock `Date` or wire text, shown as it stands, or an instant (ISO text, epoch milliseconds), shown in Tehran time. */
type Shown = Date | string | number

/**
 * Indexed by days ahead: 0 is today, 1 is tomorrow. Other indexes, negative ones included, find
 * nothing and add no label.
 */
const NEAR_DAY_LABELS = [' (امروز)', ' (فردا)']

const TOKENS: Record<string, (clock: WallClock) => string | number | undefined> = {
  yyyy: ({ year }) => String(year).padStart(4, '0'),
  MMMM: ({ month }) => PERSIAN_MONTHS[month - 1],
  MM: ({ month }) => twoDigits(month),
  M: ({ month }) => month,
  dd: ({ day }) => twoDigits(day),
  d: ({ day }) => day,
  EEEE: (clock) => PERSIAN_WEEKDAYS_LONG[jalaliWeekday(clock)],
  HH: ({ hour }) => twoDigits(hour),
  mm: ({ minute }) => twoDigits(minute),
  ss: ({ second }) => twoDigits(second),
}

function clockOf(date: Shown) {
  // Texts and numbers are read on Tehran's clock, while a `Date` is taken by its local fields. A
  // `Date` that holds a real instant must therefore go through `tehranNow` first.
  if (!(date instanceof Date)) return readClock(date)
  return isValidDate(date) ? dateToClock(date) : null
}

/** Digits come out ASCII. An unreadable date gives the empty text, here and in every function below. */
export function formatPersianDate(date: Shown, pattern = 'yyyy/MM/dd'): string {
  const clock = clockOf(date)
  // Each run of one repeated letter is a token; a run that `TOKENS` lacks, such as "yy", stays in
  // the text as it is.
  return clock ? pattern.replace(/([a-z])\1*/gi, (token) => String(TOKENS[token]?.(clock) ?? token)) : ''
}

export const formatPersianDateWithWeekday = (date: Shown) => formatPersianDate(date, 'EEEE d MMMM yyyy')

export function formatPersianDateWithContext(date: Shown): string {
  const clock = clockOf(date)
  if (!clock) return ''
  const daysAhead = jalaliToEpochDay(clock) - jalaliToEpochDay(toJalali(tehranNow()))
  return formatPersianDate(date, 'EEEE d MMMM') + (NEAR_DAY_LABELS[daysAhead] ?? '')
}

export const getPersianWeekday = (date: Shown) => formatPersianDate(date, 'EEEE')

export const getPersianMonth = (date: Shown) => formatPersianDate(date, 'MMMM')

/** In Persian digits, unlike the dates. */
export const formatPersianTime = (date: Shown) => toPersianDigits(formatPersianDate(date, 'HH:mm'))

export function formatPersianDateTime(date: Shown): string {
  const day = formatPersianDate(date)
  // An empty `day` is returned at once, so an unreadable date leaves no lone dash.
  return day && `${day} - ${formatPersianTime(date)}`
}

export function formatWeekRange(start: Date, end: Date): string {
  // The year is written once, from `end`, so a week across the new year shows the later year.
  return `${formatPersianDate(start, 'EEEE d MMMM')} - ${formatPersianDateWithWeekday(end)}`
}
