/*
 * Pins down the pure rules for working hours: gaps between opening ranges, a member's day and
 * week, appointment conflicts, and closures. Cases are written as short text, which the helpers
 * below turn into ranges, Jalali dates and rows before the rule under test sees them. Two readings
 * recur: an end of 23:59 mostly counts as midnight, and ranges may arrive unsorted or with
 * seconds. Dates are Jalali unless a case deliberately uses a Gregorian one, and most closure
 * cases pass a fixed moment instead of reading the clock.
 */
import { describe, expect, test, vi } from 'vitest'
import { parseServerDay } from '@/core/dates/server-dates'
import { formatJalaliDate, formatJalaliDateTime, readJalaliDateTime } from '@/core/dates/wire'
import {
  buildInverseAllowRanges,
  combineDateAndTime,
  getCalendarAdjacentWindow,
  getWeekDayFromJalaliDate,
  isTimeWithinRanges,
} from './availability'
import { userOnceBlockSchema } from './blocks/user-once-block-schema'
import { daysNotClosedYet, expandClosureRange, groupUpcomingClosures, toClosureEntries } from './closures'
import {
  describeStaffDay,
  nextRange,
  normalizeWeek,
  rangeMinutes,
  reachesOutsideSalon,
  startingRanges,
  validateDayRanges,
} from './day-ranges'
import { liesIn, mergeLeaveConflicts } from './time-off/leave-conflicts'
import type { DayRange, StaffDay, StaffDayMode, WorkingHoursRange } from './working-hours'

/** "09:00-12:00 13:00-18:00" */
const ranges = (text: string): DayRange[] =>
  [...text.matchAll(/(\S+)-(\S+)/g)].map(([, startTime, endTime]) => ({ startTime: startTime!, endTime: endTime! }))
/**
 * Empty text yields no date despite the assertion; the closure cases use that for a missing bound.
 */
const day = (text: string) => readJalaliDateTime(text)!
const staffDay = (mode: StaffDayMode, own = '', dayOfWeek = 0): StaffDay => ({ dayOfWeek, mode, ranges: ranges(own) })

describe('availability', () => {
  // The number in an id is the minute at which the gap starts: 12:00 gives 720 and 18:00 gives
  // 1080. In the second case 13:00-14:00 lies inside 12:00-18:00 and must not pull the end back to
  // 14:00. The last case takes 23:59 literally, so one minute stays closed.
  test.each([
    ['', ['full-day-unavailable 00:00-24:00']],
    ['09:00-12:00 12:00-18:00 13:00-14:00', ['unavailable-0-0 00:00-09:00', 'unavailable-tail-1080 18:00-24:00']],
    ['14:00-24:00 09:00:00-12:00:00', ['unavailable-0-0 00:00-09:00', 'unavailable-1-720 12:00-14:00']],
    ['00:00-23:59', ['unavailable-tail-1439 23:59-24:00']],
  ])('open at "%s" leaves %j', (open, closed) => {
    expect(
      buildInverseAllowRanges(ranges(open)).map(({ id, startTime, endTime }) => `${id} ${startTime}-${endTime}`),
    ).toEqual(closed)
  })

  test('a range holds its start and not its end', () => {
    const held = ['08:59', '09:00', '11:59', '12:00'].filter((time) => isTimeWithinRanges(time, ranges('09:00-12:00')))
    expect(held).toEqual(['09:00', '11:59'])
  })

  test('days and their neighbours', () => {
    // The 4th of the first month of 1403 is a Saturday, hence 0, and the day before it is a
    // Friday, hence 6.
    expect(['1403-01-04', '1403-01-03'].map(getWeekDayFromJalaliDate)).toEqual([0, 6])
    // The first Jalali month has 31 days, so the neighbour after the 31st is the 1st of the second
    // month.
    expect(getCalendarAdjacentWindow('1403-01-31').dates).toEqual(['1403-01-30', '1403-01-31', '1403-02-01'])
    // The time replaces the 10:20:30 of the date, seconds included. 24:00 rolls over to the next
    // midnight, and a bare "9" means nine o'clock.
    expect(
      ['24:00', '9'].map((time) => formatJalaliDateTime(combineDateAndTime(day('1403-01-31T10:20:30'), time))),
    ).toEqual(['1403-02-01T00:00:00', '1403-01-31T09:00:00'])
  })
})

describe("a member's day", () => {
  test('23:59 ends the day only as an end', () => {
    // With the flag set, the time is read as the end of a range: 23:59 becomes 1440, while 00:00
    // stays 0.
    expect(['23:59', '00:00', '08:30:00', '9:30'].map((time) => rangeMinutes(time, true))).toEqual([1440, 0, 510, 570])
    expect(rangeMinutes('23:59')).toBe(1439)
  })

  // Some inputs break two rules, which fixes the order of the checks: five equal ranges overlap
  // too but report their number, and 10:00-10:00 lies inside 09:00-12:00 but reports its order.
  // The valid case shows that ranges may touch at 12:00 and need no sorting.
  test.each([
    ['', 'empty'],
    ['09:00-10:00 '.repeat(5), 'too_many'],
    ['09:00-12:00 10:00-10:00', 'order'],
    ['11:00-14:00 09:00-12:00', 'overlap'],
    ['12:00-14:00 09:00-12:00 22:00-23:59', null],
  ])('"%s" is %s', (text, error) => expect(validateDayRanges(ranges(text))).toBe(error))

  // Opening ranges that touch count as one, so 10:00-17:00 fits 09:00-13:00 plus 13:00-18:00,
  // whereas 11:00-14:00 crosses a real gap between 12:00 and 13:00. Ends of 24:00 and 23:59 are
  // equal here. Without opening hours, a member's range lies outside.
  test.each([
    ['11:00-14:00', '09:00-12:00 13:00-18:00', true],
    ['10:00-17:00', '13:00-18:00 09:00-13:00', false],
    ['14:00-15:00 08:45-10:00', '09:00-18:00', true],
    ['20:00-24:00', '09:00-12:00 16:00-23:59', false],
    ['10:00-11:00', '', true],
  ])('%s against opening hours "%s" reaches outside: %s', (own, salon, outside) => {
    expect(reachesOutsideSalon(ranges(own), ranges(salon))).toBe(outside)
  })

  // A closed workspace takes precedence over the member's own day off. Mode "custom" without
  // ranges falls back to the workspace's hours, and an end of 23:59 is written as 24:00.
  test.each([
    [staffDay('off'), '', 'salon-closed', 'مجموعه تعطیل است'],
    [staffDay('off'), '09:00-18:00', 'off', 'تعطیل'],
    [staffDay('custom', '20:00-23:59 09:00:00-12:30:00'), '09:00-18:00', 'custom', '۰۹:۰۰ تا ۱۲:۳۰، ۲۰:۰۰ تا ۲۴:۰۰'],
    [staffDay('custom'), '09:00-18:00', 'salon', 'مثل ساعت مجموعه (۰۹:۰۰ تا ۱۸:۰۰)'],
  ])('description %#', (own, salon, kind, text) => expect(describeStaffDay(own, ranges(salon))).toEqual({ kind, text }))

  test('the editor proposes ranges', () => {
    const salon = ranges('14:00-18:00 09:00-12:00')
    expect(startingRanges(staffDay('custom', '11:00-12:00'), salon)).toEqual(ranges('11:00-12:00'))
    // Ranges left over from another mode are ignored, so the editor starts from the workspace's
    // hours, sorted.
    expect(startingRanges(staffDay('off', '11:00-12:00'), salon)).toEqual(ranges('09:00-12:00 14:00-18:00'))
    expect(startingRanges(staffDay('salon'), [])).toEqual(ranges('10:00-20:00'))
    // One proposal per input: 10:00-11:00 for an empty day, otherwise an hour's pause after the
    // latest end, so 18:00 gives 19:00-20:00. After an end at midnight no room is left, and
    // 22:00-23:00 is proposed.
    expect([[], salon, ranges('20:00-23:59')].map(nextRange)).toEqual(ranges('10:00-11:00 19:00-20:00 22:00-23:00'))
  })

  test('a week is completed to seven days', () => {
    // Weekday 6 occurs twice and the first entry wins; 9 is no weekday and is dropped. Days 0 to 5
    // come from the fallback.
    const stored = [staffDay('off', '', 6), staffDay('custom', '', 6), staffDay('off', '', 9)]
    const week = normalizeWeek(stored, (dayOfWeek) => staffDay('salon', '', dayOfWeek))
    expect(week.map(({ mode }) => mode)).toEqual([...Array(6).fill('salon'), 'off'])
  })

  test('conflicts of several days name each appointment once, in time order', () => {
    const conflict = (appointmentId: string, startTime: string, customerName = '') => ({
      appointmentId,
      startTime,
      endTime: '',
      customerName,
    })
    const [late, early] = [conflict('a', '1404-02-11T10:00', 'سارا'), conflict('b', '1404-02-10T10:00')]
    // Appointment "a" appears under both days, and the earlier entry, which carries the name, is
    // kept. The row with a blank id disappears.
    expect(mergeLeaveConflicts([[late], [conflict('a', '1404-02-11T10:00'), conflict('', ''), early]])).toEqual([
      early,
      late,
    ])
  })

  // Partial overlap is enough: a leave until 11:30 catches a visit that began at 11:00. A leave
  // starting at 11:45, the minute the visit ends, does not.
  test.each([
    ['00:00-23:59', true],
    ['10:00-11:30', true],
    ['11:45-18:00', false],
  ])('a visit from 11:00 to 11:45 lies in a leave of %s: %s', (text, expected) => {
    const leave = ranges(text).map((range) => ({ id: 'l', day: parseServerDay('1404-02-11') as Date, ...range }))
    const visit = { appointmentId: 'a', customerName: '', startTime: '1404-02-11T11:00', endTime: '1404-02-11T11:45' }
    expect(liesIn(leave)(visit)).toBe(expected)
  })

  // An undefined message means that endTime has no issue. Hours of one digit pass, but 24:00 is
  // refused in this form, although other rules accept it as an end.
  test.each([
    ['9:00-9:15', undefined],
    ['10:00-10:00', 'زمان پایان باید بعد از زمان شروع باشد'],
    ['10:00-24:00', 'ساعت را مثل ۰۹:۳۰ بنویسید.'],
  ])('closed hours %s', (text, message) => {
    const form = { workspaceId: crypto.randomUUID(), date: '1404-02-10', ...ranges(text)[0] }
    expect(userOnceBlockSchema.safeParse(form).error?.issues.find(({ path }) => path[0] === 'endTime')?.message).toBe(
      message,
    )
  })
})

describe('closures', () => {
  // Late in the day on purpose: the 10th must still count as a day that can be closed.
  const NOW = day('1404-02-10T18:00')
  const row = (id: string, date: string, hours = '00:00-23:59', isActive = true) =>
    ({ id, date, isActive, ...ranges(hours)[0] }) as WorkingHoursRange

  // The second month has 31 days, so the 10th to the 9th of the next month is 22 + 9 = 31 days,
  // the longest span allowed; one more is too long. The last case ignores the hours, so 12:00 to
  // 09:00 on one day is not reversed.
  test.each([
    ['', '', 'missing'],
    ['1404-02-09', '', 'past'],
    ['1404-02-12', '1404-02-11', 'reversed'],
    ['1404-02-10', '1404-03-10', 'too_long'],
    ['1404-02-10', '1404-03-09', 31],
    ['1404-02-10', '', 1],
    ['1404-02-10T12:00', '1404-02-10T09:00', 1],
  ])('from "%s" to "%s" gives %s', (from, to, result) => {
    const { days, error } = expandClosureRange(day(from), day(to), NOW)
    expect(error ?? days.length).toBe(result)
    if (days) expect(days[0]).toEqual(day('1404-02-10'))
  })

  test("yesterday is past by Tehran's clock, not the device's", () => {
    // 21:00 UTC is 00:30 in Tehran on 1404-02-11, so the 10th is already over there while it is
    // still 30 April in UTC.
    vi.setSystemTime('2025-04-30T21:00:00Z')
    expect(expandClosureRange(day('1404-02-10')).error).toBe('past')
  })

  // Shared by the two tests below. The Gregorian 2025-05-02 is 1404-02-12, so "third" follows
  // "second" directly. The switched-off row and the unreadable date both aim at the 13th, which
  // therefore stays open.
  const entries = toClosureEntries([
    row('apart', '1404-02-14'),
    row('third', '2025-05-02', '00:00:00-24:00:00'),
    row('first', '1404-02-10'),
    row('second', '1404-02-11'),
    row('twin', '1404-02-11'),
    row('hours', '1404-02-15', '10:00:00-14:00:00'),
    row('past', '1404-02-09'),
    row('switched-off', '1404-02-13', '00:00-23:59', false),
    row('unreadable', '1404-2-13'),
  ])

  test('consecutive whole days are one row; a gap or part of a day starts another', () => {
    const groups = groupUpcomingClosures(entries, NOW)
    // The twin shares the 11th, so four ids make three days. The row of the 9th is adjacent but
    // past, so it does not extend the first group.
    expect(groups.map(({ ids }) => ids)).toEqual([['first', 'second', 'twin', 'third'], ['apart'], ['hours']])
    expect(groups[0]).toMatchObject({ from: day('1404-02-10'), to: day('1404-02-12'), days: 3, wholeDay: true })
    expect(groups[2]).toMatchObject({ days: 1, wholeDay: false, startTime: '10:00', endTime: '14:00' })
  })

  test('only days closed whole are skipped', () => {
    const { days } = expandClosureRange(day('1404-02-12'), day('1404-02-15'), NOW)
    // The 12th and 14th are closed whole and drop out. The 15th is closed from 10:00 to 14:00
    // only, so it can still be closed entirely.
    expect(daysNotClosedYet(days!, entries).map(formatJalaliDate)).toEqual(['1404-02-13', '1404-02-15'])
  })
})
