/**
 * Converts between Jalali and Gregorian days by arithmetic, using a 33-year leap cycle. Both
 * directions meet in a count of days since 1970: `daysBeforeYear` and `daysBeforeMonth` build it,
 * and `epochDayToJalali` searches the same two functions for the way back. The functions that
 * return a `Date` give local noon, so the time of day of their input is lost.
 */
export const PERSIAN_MONTHS = [
  'فروردین',
  'اردیبهشت',
  'خرداد',
  'تیر',
  'مرداد',
  'شهریور',
  'مهر',
  'آبان',
  'آذر',
  'دی',
  'بهمن',
  'اسفند',
] as const
/**
 * Ordered to match `jalaliWeekday`, whose result is the index.
 */
export const PERSIAN_WEEKDAYS_LONG = ['شنبه', 'یک‌شنبه', 'دوشنبه', 'سه‌شنبه', 'چهارشنبه', 'پنج‌شنبه', 'جمعه'] as const
export const PERSIAN_WEEKDAYS_SHORT = ['ش', 'ی', 'د', 'س', 'چ', 'پ', 'ج'] as const

export const HOUR_MS = 3_600_000
export const DAY_MS = 86_400_000

export interface JalaliDay {
  year: number
  /** 1 to 12 */
  month: number
  day: number
}

/**
 * Years leave these remainders modulo 33 when they are leap: 1403 leaves 17 and has 366 days, 1404
 * leaves 18 and has 365.
 */
const LEAP_REMAINDERS = [1, 5, 9, 13, 17, 22, 26, 30]

export function isJalaliLeapYear(year: number): boolean {
  return LEAP_REMAINDERS.includes(year % 33)
}

export function getJalaliMonthDays(year: number, month: number): number {
  if (month <= 6) return 31
  return month <= 11 || isJalaliLeapYear(year) ? 30 : 29
}

function daysBeforeYear(year: number) {
  const past = year - 1
  // Eight leap years for each full cycle, plus those in the started one. For 1404, `past` is 1403:
  // 42 cycles give 336 and remainder 17 adds 5, so 341.
  const leapYears = Math.floor(past / 33) * 8 + LEAP_REMAINDERS.filter((remainder) => remainder <= past % 33).length
  return past * 365 + leapYears
}

/**
 * Thirty days a month plus one for each of the first six: month 8 gives 210 + 6 = 216.
 */
const daysBeforeMonth = (month: number) => (month - 1) * 30 + Math.min(month - 1, 6)

// 1 Farvardin 1400 was 21 March 2021.
const FIRST_EPOCH_DAY = Date.UTC(2021, 2, 21) / DAY_MS - daysBeforeYear(1400)

/** Days since 1 January 1970: the count in which the two calendars meet, free of any time zone. */
export function jalaliToEpochDay({ year, month, day }: JalaliDay): number {
  return FIRST_EPOCH_DAY + daysBeforeYear(year) + daysBeforeMonth(month) + day - 1
}

export function epochDayToJalali(epochDay: number): JalaliDay {
  const days = epochDay - FIRST_EPOCH_DAY
  // Dividing by the longest year can only guess too early, so the loop just steps forward. The
  // first day of 1404 starts from 1401 and takes three steps.
  let year = Math.floor(days / 366) + 1
  while (daysBeforeYear(year + 1) <= days) year++
  const dayOfYear = days - daysBeforeYear(year)
  let month = 1
  while (month < 12 && daysBeforeMonth(month + 1) <= dayOfYear) month++
  return { year, month, day: dayOfYear - daysBeforeMonth(month) + 1 }
}

/** 0 is Saturday, 6 is Friday. */
export function jalaliWeekday(day: JalaliDay): number {
  // Counted from a Saturday in year 1. `%` keeps the sign, so a day before that one would give a
  // negative index.
  return (jalaliToEpochDay(day) - jalaliToEpochDay({ year: 1, month: 1, day: 3 })) % 7
}

export function toJalali(date: Date): JalaliDay {
  // `Date.UTC` on the local fields gives a whole number of days, whatever the device's zone.
  return epochDayToJalali(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY_MS)
}

/** That Jalali day at local noon, where no change of the clocks can move it to a neighbouring day. */
export function toGregorian(year: number, month: number, day: number): Date {
  // The epoch day goes in as a day of January 1970, and the constructor carries it over into later
  // months and years.
  return new Date(1970, 0, 1 + jalaliToEpochDay({ year, month, day }), 12)
}

export function getStartOfJalaliMonth(date: Date): Date {
  const { year, month } = toJalali(date)
  return toGregorian(year, month, 1)
}

export function getEndOfJalaliMonth(date: Date): Date {
  const { year, month } = toJalali(date)
  return toGregorian(year, month, getJalaliMonthDays(year, month))
}

export function addJalaliMonths(date: Date, months: number): Date {
  const from = toJalali(date)
  // Months counted from year 0, so a borrow across years needs no special case: 1404-01 less 25 is
  // 16823, which is year 1401, month 12.
  const count = from.year * 12 + from.month - 1 + months
  const year = Math.floor(count / 12)
  const month = (count % 12) + 1
  // The day is cut to the target month's length, so moving there and back may not restore it: 31
  // Shahrivar plus one month is 30 Mehr.
  return toGregorian(year, month, Math.min(from.day, getJalaliMonthDays(year, month)))
}

export function addJalaliYears(date: Date, years: number): Date {
  return addJalaliMonths(date, years * 12)
}
