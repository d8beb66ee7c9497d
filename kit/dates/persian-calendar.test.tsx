/*
 * Checks the Persian calendar through the rendered page: which month it opens on, which days can
 * be picked, what it calls today and what a second pick reports. The clock is fixed before each
 * test, so the expected months and limits hold on whatever day the tests run.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { beforeEach, expect, test, vi } from 'vitest'
import { getWeekdayIndex } from '@/core/dates/days'
import { toGregorian } from '@/core/dates/jalali'
import { formatJalaliDate } from '@/core/dates/wire'
import { PersianCalendar, type PersianCalendarProps } from './persian-calendar'

// Shortly after midnight of 15 Mehr 1403 in Tehran, while it is still 14 Mehr in UTC.
beforeEach(() => {
  // Tehran is three and a half hours ahead, so this is 00:30 on 6 October there.
  vi.setSystemTime('2024-10-05T21:00:00Z')
})

/**
 * Days of neighbouring months and disabled days are left out, so the first and last entries show
 * the limits.
 */
const pickableDays = () =>
  [...document.querySelectorAll('td:not([data-outside]) button:not([disabled])')].map((day) => day.textContent)
const mehr = (day: number) => toGregorian(1403, 7, day)

// Each row gives the name, the props, the month shown, and the first and last pickable day. In the
// matcher row, 6 Mehr is a Friday, index 6 in a week counted from Saturday as 0, so the first free
// day is the 7th. Crossed limits leave no day, and `at` gives undefined.
test.each<[string, PersianCalendarProps, string, string | undefined, string | undefined]>([
  ['today’s month', {}, 'مهر ۱۴۰۳', '۱', '۳۰'],
  ['Esfand of a leap year', { selected: toGregorian(1403, 12, 1) }, 'اسفند ۱۴۰۳', '۱', '۳۰'],
  ['Esfand of a common year', { selected: toGregorian(1404, 12, 1) }, 'اسفند ۱۴۰۴', '۱', '۲۹'],
  ['limits as whole days', { minDate: mehr(10), maxDate: mehr(20) }, 'مهر ۱۴۰۳', '۱۰', '۲۰'],
  ['limits and a matcher', { minDate: mehr(6), disabled: (day) => getWeekdayIndex(day) === 6 }, 'مهر ۱۴۰۳', '۷', '۳۰'],
  ['crossed limits', { minDate: mehr(10), maxDate: toGregorian(1403, 5, 9) }, 'مرداد ۱۴۰۳', undefined, undefined],
  ['five years ahead at most', { selected: toGregorian(1420, 1, 1) }, 'مهر ۱۴۰۸', '۱', '۱۵'],
  ['a hundred years back at most', { selected: toGregorian(1290, 5, 1) }, 'فروردین ۱۳۰۳', '۱', '۳۱'],
])('%s', (_, props, month, first, last) => {
  render(<PersianCalendar {...props} />)
  expect(screen.getByRole('grid').getAttribute('aria-label')).toBe(month)
  expect([pickableDays().at(0), pickableDays().at(-1)]).toEqual([first, last])
})

test('weeks start on Saturday, and today is Tehran’s', () => {
  render(<PersianCalendar />)
  expect([...document.querySelectorAll('th')].map((head) => head.textContent).join(' ')).toBe('ش ی د س چ پ ج')
  // A calendar going by UTC would call Saturday the 14th today and fail here.
  expect(screen.getByRole('button', { name: 'امروز، یک‌شنبه ۱۵ مهر ۱۴۰۳' }).textContent).toBe('۱۵')
})

test.each([
  [false, '1403-07-12'],
  [true, ''],
])('picking the selected day again, clearable %s, reports "%s"', (clearable, reported) => {
  const onSelect = vi.fn()
  render(<PersianCalendar selected={mehr(12)} clearable={clearable} onSelect={onSelect} />)
  fireEvent.click(screen.getByRole('button', { name: /، انتخاب شده$/ }))
  // Comparing the whole list of calls also proves that one click reports exactly once.
  expect(onSelect.mock.calls.map(([date]) => formatJalaliDate(date))).toEqual([reported])
})
