/*
 * Checks the time labels around midnight in Tehran, for Jalali and ISO texts, and with a now that
 * is passed in.
 */
import { expect, test, vi } from 'vitest'
import { formatDayLabel, formatMessageTime, formatSessionTime, parseAgentDate } from './message-time'

test.each([
  ['1405-08-18 00:02:10.500Z', '۰۰:۰۲', '۰۰:۰۲'],
  ['2026-11-08T20:31:00Z', '۰۰:۰۱', '۰۰:۰۱'],
  ['1405-08-17T23:59', 'دیروز ۲۳:۵۹', 'دیروز'],
  ['1405-08-16T23:59', '۱۶ آبان ۲۳:۵۹', '۱۶ آبان'],
  ['1405-08-19T09:00', '۱۹ آبان ۰۹:۰۰', '۱۹ آبان'],
  ['1405-13-01', '', ''],
  ['', '', ''],
])('just after midnight in Tehran, %j is the message time %j and the session time %j', (text, message, session) => {
  // In UTC it is still 8 November, 20:35, so days must be counted in Tehran's time for 00:02 to be
  // today.
  vi.useFakeTimers({ now: new Date('2026-11-09T00:05:00+03:30') })
  expect([formatMessageTime(text), formatSessionTime(text)]).toEqual([message, session])
})

test('a day is named from the now that is given', () => {
  expect(formatDayLabel(parseAgentDate('1400-01-01T08:00')!, parseAgentDate('1400-01-01T22:00')!)).toBe('امروز')
})
