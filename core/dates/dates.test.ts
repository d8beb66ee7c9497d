/*
 * Checks the date modules against fixed examples, against each other and against the platform's
 * `Intl` calendar. Jalali texts pass through the strict wire reader into wall-clock `Date`s, the
 * calendar functions move those, and the formatters turn them back into text to compare. The later
 * groups start from instants as well, which pass through Tehran's offset. Where the result depends
 * on now, the test sets the system time first.
 */
import { describe, expect, test, vi } from 'vitest'
import { getDaysInMonth, getWeekdayIndex, getWeekEnd, getWeekStart } from './days'
import {
  formatPersianDate,
  formatPersianDateTime,
  formatPersianDateWithContext,
  formatPersianTime,
  formatWeekRange,
} from './display'
import {
  addJalaliMonths,
  addJalaliYears,
  DAY_MS,
  epochDayToJalali,
  getEndOfJalaliMonth,
  jalaliToEpochDay,
  jalaliWeekday,
} from './jalali'
import { gregorianDayKey, parseServerDateTime, parseServerDay } from './server-dates'
import { instantToWire, readInstant, tehranNow, tehranNowWire, tehranToday, wireToInstant } from './tehran'
import { isValidTimeRange, minutesToTime, timeToMinutes } from './time-of-day'
import {
  addDaysToJalaliString,
  formatJalaliDate,
  formatJalaliDateTime,
  getFirstDayOfMonth,
  getLastDayOfMonth,
  parseJalaliDateTime,
  parseJalaliDateTimeToParts,
  readJalaliDateTime,
} from './wire'

/**
 * The strict reader gives null for a malformed text, so a mistyped input fails its test instead of
 * quietly becoming today.
 */
const wall = (text: string) => readJalaliDateTime(text)!

describe('the calendar', () => {
  test("agrees with the platform's Persian calendar on every day from 1930 to 2080", () => {
    const platform = new Intl.DateTimeFormat('en-US-u-ca-persian', { timeZone: 'UTC' })
    const wrong = []
    for (let instant = Date.UTC(1930, 0, 1); instant < Date.UTC(2080, 0, 1); instant += DAY_MS) {
      const jalali = epochDayToJalali(instant / DAY_MS)
      // `startsWith` leaves out the era that the platform writes after the year. `getUTCDay`
      // counts from Sunday, so adding one modulo 7 makes Saturday 0.
      const agrees =
        platform.format(instant).startsWith(`${jalali.month}/${jalali.day}/${jalali.year}`) &&
        jalaliToEpochDay(jalali) === instant / DAY_MS &&
        jalaliWeekday(jalali) === (new Date(instant).getUTCDay() + 1) % 7
      if (!agrees) wrong.push(jalali)
    }
    // Shows the first three wrong days at most, as one slip in the leap rule would shift
    // thousands. The loop covers about 55,000 days, hence the longer timeout.
    expect(wrong.slice(0, 3)).toEqual([])
  }, 30_000)

  test.each([
    ['1403-06-31', 1, '1403-07-30'],
    ['1403-12-30', 12, '1404-12-29'],
    ['1404-01-31', -1, '1403-12-30'],
    ['1404-01-15', -25, '1401-12-15'],
  ])('%s moved by %i months is %s', (from, months, to) => {
    // The inputs are read at midnight but the results stand at noon, because `addJalaliMonths`
    // builds its date with `toGregorian` and drops the time.
    expect(formatJalaliDateTime(addJalaliMonths(wall(from), months))).toBe(`${to}T12:00:00`)
  })

  test('months and years end where the leap rule says', () => {
    expect(formatJalaliDate(addJalaliYears(wall('1403-12-30'), -1))).toBe('1402-12-29')
    expect(formatJalaliDate(getEndOfJalaliMonth(wall('1404-12-02')))).toBe('1404-12-29')
    expect([getFirstDayOfMonth('1403-12-09'), getLastDayOfMonth('1403-12-09')]).toEqual(['1403-12-01', '1403-12-30'])
    expect(addDaysToJalaliString('1403-12-29', 2)).toBe('1404-01-01')
    // A text shorter than ten characters is no full day and comes back unchanged.
    expect(addDaysToJalaliString('1403-12', 2)).toBe('1403-12')
    // This counts the Gregorian month: 1402-12-06 falls in February 2024, which has 29 days.
    expect(getDaysInMonth(wall('1402-12-06'))).toBe(29)
  })

  test.each(['1404-02-06T00:00', '1404-02-07T09:00', '1404-02-12T23:59'])(
    'the week of %s runs Saturday to Friday',
    (text) => {
      // The three inputs are the week's first minute, a time inside it and its last minute, so
      // both edges must stay in the same week.
      const [start, end] = [getWeekStart(wall(text)), getWeekEnd(wall(text))]
      expect([formatJalaliDateTime(start), formatJalaliDateTime(end)]).toEqual([
        '1404-02-06T00:00:00',
        '1404-02-12T23:59:59',
      ])
      expect([getWeekdayIndex(start), getWeekdayIndex(end)]).toEqual([0, 6])
      expect(formatWeekRange(start, end)).toBe('شنبه 6 اردیبهشت - جمعه 12 اردیبهشت 1404')
    },
  )
})

describe('wire texts', () => {
  test('are read and written on the local clock', () => {
    const date = new Date(2024, 2, 24, 14, 30)
    expect(parseJalaliDateTimeToParts('1403-01-05T14:30')).toEqual({ date, time: '14:30' })
    expect(formatJalaliDateTime(date)).toBe('1403-01-05T14:30:00')
    // A time that is passed in replaces the date's own and is appended as given, without seconds.
    expect(formatJalaliDateTime(date, '10:00')).toBe('1403-01-05T10:00')
    // Hour 24 is accepted only as 24:00 exactly, and `setHours` then rolls it over to the next
    // midnight.
    expect(formatJalaliDateTime(wall('1403-01-05T24:00'))).toBe('1403-01-06T00:00:00')
    expect(formatJalaliDate(new Date(Number.NaN))).toBe('')
  })

  test.each([
    '1403-01-05 14:30',
    '1403-1-5T14:30',
    '1403-01-05T14:30Z',
    '1404-12-30T10:00',
    '1404-13-01T10:00',
    '1404-01-01T24:30',
    '2025-04-30T10:00',
  ])('%s is null for the strict reader and now for the lenient one', (text) => {
    // 11:00 UTC is 14:30 in Tehran, the time that the lenient reader must fall back to below.
    vi.setSystemTime('2025-04-30T11:00:00Z')
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
    expect(readJalaliDateTime(text)).toBeNull()
    expect(wireToInstant(text)).toBeNull()
    expect(formatJalaliDateTime(parseJalaliDateTime(text))).toBe('1404-02-10T14:30:00')
    // One warning per text: the two strict readers return null silently, and only
    // `parseJalaliDateTime` logs.
    expect(warn).toHaveBeenCalledOnce()
  })
})

describe('in any device zone', () => {
  test.each([
    ['2025-04-30T11:00:00Z', '1404-02-10T14:30:00'],
    ['2025-03-20T20:30:00Z', '1404-01-01T00:00:00'],
    ['2021-07-01T08:00:05Z', '1400-04-10T12:30:05'],
    ['2022-09-21T18:29:59Z', '1401-06-30T22:59:59'],
    ['2022-09-21T19:30:00Z', '1401-06-30T23:00:00'],
  ])('the instant %s is %s in Tehran', (iso, wire) => {
    expect(instantToWire(Date.parse(iso))).toBe(wire)
    // Back from the wall clock, the offset has to be looked up twice. For 22:59:59 on 1401-06-30
    // the first lookup gives 3:30, which leads to 19:29:59 UTC; there 4:30 still holds, so the
    // answer is 18:29:59 UTC. 23:00 came twice that night, and the later instant is the one
    // returned.
    expect([wireToInstant(wire), readInstant(wire), readInstant(iso)]).toEqual(Array(3).fill(Date.parse(iso)))
  })

  test.each([
    '1404-02-10T00:15',
    wall('1404-02-10T00:15'),
    '2025-04-29T20:45:00.000Z',
    '2025-04-30T00:15:00+03:30',
    '2025-04-30T00:15:00',
    Date.UTC(2025, 3, 29, 20, 45),
  ])('%s is shown at a quarter past midnight', (value) => {
    // Values with a zone and epoch milliseconds are moved to Tehran: 20:45 UTC plus 3:30 is 00:15
    // on the next day. Texts without a zone and the wall-clock `Date` keep their own hours.
    expect(formatPersianDateTime(value)).toBe('1404/02/10 - ۰۰:۱۵')
  })

  test("today is Tehran's", () => {
    // Still 29 April in UTC, but 00:30 on 30 April in Tehran.
    vi.setSystemTime('2025-04-29T21:00:00Z')
    expect([tehranToday(), tehranNowWire()]).toEqual(['1404-02-10', '1404-02-10T00:30:00'])
    expect(tehranNow()).toEqual(wall('1404-02-10T00:30'))
    expect(['1404-02-09', '1404-02-10', '1404-02-11'].map(formatPersianDateWithContext)).toEqual([
      'سه‌شنبه 9 اردیبهشت',
      'چهارشنبه 10 اردیبهشت (امروز)',
      'پنج‌شنبه 11 اردیبهشت (فردا)',
    ])
  })

  test('days and date-times of either calendar are read alike', () => {
    for (const text of ['1404-02-10', '2025-04-30', '1404-02-10T18:00', '2025-04-30T23:00:00Z']) {
      // The last text is already 1 May in Tehran, but `parseServerDay` cuts off everything after
      // the T and keeps the written day.
      expect(parseServerDay(text)).toEqual(new Date(2025, 3, 30))
    }
    // The first text has numbers in all three places, but a Jalali year goes on to the strict
    // reader, which wants two-digit months. Month 00 is refused as zero.
    expect(['1404-2-10', '', '2025-00-10', 'soon'].map(parseServerDay)).toEqual([null, null, null, null])
    expect(parseServerDateTime('2025-04-30T10:15:00Z')).toEqual(wall('1404-02-10T13:45'))
    expect(parseServerDateTime('1404-02-10')).toEqual(new Date(2025, 3, 30))
    expect(parseServerDateTime('1404-02-10T9:05')).toBeNull()
    expect(gregorianDayKey(new Date(2025, 2, 5))).toBe('2025-03-05')
  })

  test.each(['', 'soon', '2025-13-45T10:00:00Z', Number.NaN, new Date(Number.NaN)])(
    '%s is shown as nothing',
    (value) => {
      // Joined into one text, so a single comparison proves that all three formatters gave
      // nothing.
      expect(formatPersianDate(value) + formatPersianTime(value) + formatPersianDateTime(value)).toBe('')
    },
  )
})

test('times of day', () => {
  expect([minutesToTime(75), minutesToTime(1440)]).toEqual(['01:15', '24:00'])
  // Seconds are dropped, and a text without a colon counts as 0.
  expect(['7:05', '09:05:30', '7'].map(timeToMinutes)).toEqual([425, 545, 0])
  expect(isValidTimeRange('9:05', '10:00')).toBe(true)
  // Refused in turn as an empty range, an hour past 23, a one-digit minute and a text with
  // seconds.
  for (const end of ['10:00', '24:00', '11:5', '11:05:00']) expect(isValidTimeRange('10:00', end)).toBe(false)
})
