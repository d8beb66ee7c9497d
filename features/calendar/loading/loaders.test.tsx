/*
 * Tests the calendar's hooks and helpers from the outside: hooks are rendered against a fake
 * server, and requests are counted to show what was loaded again. A return to the screen is played
 * by moving the clock and dispatching a focus event, and a change elsewhere by noteChange. The
 * last two tables need no server and check how stored statuses and a member's working ranges are
 * read.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { noteChange } from '@/core/api/changes'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { useAppointmentsStore } from '../appointments-store'
import { useCalendarDay } from './use-calendar-day'
import { useCalendarPendingCount } from './use-calendar-pending-count'
import { memberOffRangesOf } from './use-member-off-ranges'
import { useVisibleStatuses } from './view-preferences'

const [APPOINTMENTS, HOURS] = ['GET /appointments', 'GET /working-hours']

test('the day reloads on a return after ten seconds, and its hours alone when they change', async () => {
  signInAs()
  const server = fakeServer()
  server.answer(APPOINTMENTS, [])
  server.answer(HOURS, { workingHours: [] })
  // Only Date is faked. The real timers must keep running, because waitFor polls with them.
  vi.useFakeTimers({ toFake: ['Date'] })
  const { result } = renderHook(() => useCalendarDay('1405-08-18'))
  const sent = () => [server.sent(APPOINTMENTS).length, server.sent(HOURS).length]
  await waitFor(() => expect(result.current.isCalendarLoading).toBe(false))

  // The returns come 9, 10 and 10 seconds after the first load. Just one of them may reload, hence
  // two appointment requests in the end, and the day must not fall back to loading meanwhile.
  for (const wait of [9000, 1000, 0]) {
    vi.setSystemTime(Date.now() + wait)
    act(() => void window.dispatchEvent(new Event('focus')))
    act(() => noteChange(['services']))
    expect(result.current.isCalendarLoading).toBe(false)
  }
  await waitFor(() => expect(sent()).toEqual([2, 13]))
  act(() => noteChange(['working-hours']))
  // The six added requests fit one read of open and one of closed hours for each of three days.
  // The appointments stay at two.
  await waitFor(() => expect(sent()).toEqual([2, 19]))
})

test('the grid shows what goes on after midnight; the list, what begins on the day', async () => {
  signInAs()
  const visit = (id: string, startTime: string, endTime: string) => ({ id, startTime, endTime, status: 'booked' })
  // The first visit ends exactly at midnight and so takes no part in the 18th. The second runs
  // until 01:30 and belongs to the grid alone, since it began the day before.
  const visits = [
    visit('evening', '1405-08-17T20:00:00', '1405-08-18T00:00:00'),
    visit('bride', '1405-08-17T22:30:00', '1405-08-18T01:30:00'),
    visit('morning', '1405-08-18T09:00:00', '1405-08-18T10:00:00'),
  ]
  fakeServer().answer(APPOINTMENTS, visits)
  fakeServer().answer(HOURS, { workingHours: [] })
  useAppointmentsStore.getState().setSelectedDate('1405-08-18')
  const { result } = renderHook(() => useCalendarDay('1405-08-18'))
  await waitFor(() => expect(result.current.gridAppointments.map(({ id }) => id)).toEqual(['bride', 'morning']))
  expect(result.current.filteredAppointments.map(({ id }) => id)).toEqual(['morning'])
})

test('the pending count follows a return, outlasts a failure, and leaves a business that refused alone', async () => {
  signInAs()
  vi.useFakeTimers({ toFake: ['Date'] })
  const server = fakeServer()
  // The count comes from the pagination total, 12, and not from the single row sent.
  server.answer(APPOINTMENTS, { data: [{ id: 'a' }], pagination: { total: 12, totalPages: 1 } })
  const { result } = renderHook(useCalendarPendingCount)
  await waitFor(() => expect(result.current.pendingCount).toBe(12))

  vi.setSystemTime(Date.now() + 10_000)
  act(() => void window.dispatchEvent(new Event('focus')))
  await waitFor(() => expect(server.sent(APPOINTMENTS)).toHaveLength(2))

  // The 500 and the first 403 each cost a request, which brings the two earlier ones to four. The
  // refresh after that 403 sends nothing, and the count keeps its last known value.
  for (const status of [500, 403, 403]) {
    server.refuse(APPOINTMENTS, status, 'REFUSED')
    await act(() => result.current.refreshPendingAppointments())
  }
  expect([result.current.pendingCount, server.sent(APPOINTMENTS).length]).toEqual([12, 4])
})

// An empty list is a valid choice of none. Pending and unknown statuses are dropped from a stored
// list, and unreadable text gives the defaults.
test.each([
  ['[]', []],
  ['["cancelled","pending","x"]', ['cancelled']],
  ['{', ['booked', 'in_progress', 'completed']],
])('the stored statuses %s show %j', (stored, shown) => {
  localStorage.setItem('calendar-visible-statuses', stored)
  expect(renderHook(useVisibleStatuses).result.current.visibleStatuses).toEqual(shown)
})

// The first date is the Gregorian form of 1405-08-18, and its ranges arrive unsorted; an end of
// 23:59 leaves no gap before midnight. A range that ends before it starts counts for nothing, so
// that day is wholly off. Overlapping ranges merge: 00:00-14:00 swallows 10:00-12:00.
test.each([
  ['2026-11-09', ['13:00-23:59', '09:00-12:00'], ['00:00-09:00', '12:00-13:00']],
  ['1405-08-18', ['10:00-09:00'], ['00:00-24:00']],
  ['unreadable, so taken by its weekday', ['00:00-14:00', '10:00-12:00'], ['14:00-24:00']],
])('a member who on %s works %j is off %j', (date, working, off) => {
  const ranges = working.map((range) => ({ startTime: range.slice(0, 5), endTime: range.slice(6) }))
  const other = { date: '', ranges: [{ startTime: '01:00', endTime: '02:00' }] }
  // The 18th is a Monday, the third day of a week that starts on Saturday, so an entry with an
  // unreadable date is found at index 2.
  const days = date.startsWith('unreadable') ? [other, other, { date, ranges }] : [{ date, ranges }, other, other]
  const found = memberOffRangesOf([{ userId: 'm1', days }], 'm1', '1405-08-18')
  expect(found?.map(({ startTime, endTime }) => `${startTime}-${endTime}`)).toEqual(off)
})
