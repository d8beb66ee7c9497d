/*
 * Checks the wording of an age from a future day up to more than a year.
 */
import { expect, test } from 'vitest'
import { relativeTimeFa } from './relative-time-fa'

test.each([
  [-3, 'امروز'],
  [1, 'دیروز'],
  [6, '۶ روز پیش'],
  [13, '۱ هفته پیش'],
  [45, '۱ ماه پیش'],
  [400, '۱ سال پیش'],
])('%i calendar days back, however late on that day, is %s', (days, text) => {
  // For 1 day back only 20 minutes have passed, yet the calendar day differs.
  const published = new Date(2026, 10, 9 - days, 23, 50).toISOString()
  expect(relativeTimeFa(published, new Date(2026, 10, 9, 0, 10))).toBe(text)
})
