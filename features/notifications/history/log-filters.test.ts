/*
 * Checks how an address query turns into a page number and filter chips, and how the times of a
 * log turn into text. The clock is pinned before each test, so labels that depend on today come
 * out the same on each run.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { filterChips, readLogAddress } from './log-filters'
import { logTime } from './log-texts'

// Just after midnight in Tehran, while it is still the day before in UTC.
beforeEach(() => void vi.setSystemTime('2026-11-09T00:10:00+03:30'))
afterEach(() => void vi.useRealTimers())

test.each(['0', '-3', 'abc', '', '0.5', 'Infinity'])('page=%s is the first page', (page) => {
  expect(readLogAddress(new URLSearchParams({ page })).page).toBe(1)
})

// The pinned day is 1405-08-18. A start on 1405-08-11 lies seven days back and matches a tile,
// while 1405-08-10 matches none and is written out as a date.
test.each([
  ['status=all&channel=', []],
  ['customerId=c1&channel=push&status=constructor', ['constructor', 'اعلان اپ', 'یک مشتری']],
  ['startDate=1405-08-18T00:00:00', ['امروز']],
  ['startDate=1405-08-11T00:00:00', ['۷ روز اخیر']],
  ['startDate=1405-08-10T00:00:00', ['از ۱۴۰۵/۰۸/۱۰']],
  ['startDate=1405-08-11T00:00:00&endDate=1405-08-12T23:59', ['از ۱۴۰۵/۰۸/۱۱ تا ۱۴۰۵/۰۸/۱۲']],
  ['endDate=1405-08-12T23:59', ['تا ۱۴۰۵/۰۸/۱۲']],
])('the address ?%s shows the chips %j', (query, labels) => {
  expect(filterChips(readLogAddress(new URLSearchParams(query)), null).map(({ label }) => label)).toEqual(labels)
})

test.each([
  [{ sentAt: '1405-08-18T00:05', createdAt: '1405-08-17T23:59' }, 'امروز ۰۰:۰۵'],
  [{ createdAt: '1405-08-17T23:59:30' }, 'دیروز ۲۳:۵۹'],
  [{ sentAt: '1405-08-16T09:00' }, '۱۴۰۵/۰۸/۱۶ ۰۹:۰۰'],
  [{ sentAt: '1405-13-40T09:00' }, 'نامشخص'],
  [{}, 'نامشخص'],
])('the time of %j reads %s', (times, text) => {
  expect(logTime({ id: 'n1', channel: 'sms', status: 'success', ...times })).toBe(text)
})
