/*
 * Checks which date the new-appointment form is opened with, by selecting a day under a fixed
 * clock and reading the resulting query.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { currentPlace } from '@/core/router/history'
import { openNewAppointmentPage, setSelectedDate } from './day-navigation'

beforeEach(() => void vi.setSystemTime('2026-11-09T08:00:00Z'))
afterEach(() => void vi.useRealTimers())

// The week view compares Saturdays: 20 belongs to the week of 16, which is not after 18, while 23
// starts a later week.
test.each([
  ['day', '1405-08-17', ''],
  ['day', '1405-08-18', ''],
  ['day', '1405-08-19', '?date=1405-08-19'],
  ['week', '1405-08-09', ''],
  // The arrows come back to this week's Saturday.
  ['week', '1405-08-16', ''],
  ['week', '1405-08-20', ''],
  ['week', '1405-08-23', '?date=1405-08-23'],
] as const)('on 18 Aban, from the %s view with %s selected, the form is asked for "%s"', (span, selected, query) => {
  setSelectedDate(selected)
  openNewAppointmentPage(span)
  expect(new URL(currentPlace().address, location.href).search).toBe(query)
})
