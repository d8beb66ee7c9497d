/*
 * Pins how waitlist entries fall into day groups and how a day key becomes a heading while the
 * clock is held still.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import type { WaitlistEntry } from '../booking-rules'
import { dayTitle, groupByDay } from './day-groups'

test('only neighbours share a group, so the order of the answer is kept', () => {
  const entries = ['1405-08-19', '1405-08-19', '1405-08-20', '1405-08-19'].map((day) => ({ day }) as WaitlistEntry)
  expect(groupByDay(entries).map(({ day, entries }) => [day, entries.length])).toEqual([
    ['1405-08-19', 2],
    ['1405-08-20', 1],
    ['1405-08-19', 1],
  ])
})

test.each([
  ['1405-8-18', 'امروز'],
  ['1405-08-19', 'فردا'],
  ['1405-9-2', 'دوشنبه ۲ آذر'],
  ['1405/08/19', '1405/08/19'],
])('just after midnight in Tehran the day %s is titled %s', (day, title) => {
  // In UTC this is still 20:40 on 8 November, so a title reckoned there would call 1405-8-18
  // tomorrow.
  vi.setSystemTime('2026-11-09T00:10:00+03:30')
  onTestFinished(() => void vi.useRealTimers())
  expect(dayTitle(day)).toBe(title)
})
