/*
 * Checks the rules behind the day on the home screen: which visits are listed and count as
 * started, what adds to the sales, how the time left is worded, where the present moment is marked
 * and how the greeting changes. The rule tests call the functions directly, those on visits with a
 * fixed NOW of 10:30 in Tehran. The last two tests render useHomeToday against a fake server, to
 * cover paging and visits that run past midnight.
 */
import { renderHook, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { readInstant, tehranToday } from '@/core/dates/tehran'
import type { Appointment } from '@/features/calendar/appointment'
import { fakeServer } from '@/testing/fake-server'
import { greetingAt } from '../screen/greeting'
import { asBooked, nowMarkerIndex, timeLeftLabel, todayEntries, todaySales } from './today'
import { useHomeToday } from './use-home-today'

const at = (time: string) => `1405-08-18T${time}`
const NOW = readInstant(at('10:30')) ?? 0

/**
 * The start doubles as the id, and without prices the visit has no services. The cast is needed
 * because just a few fields of an Appointment are filled in.
 */
const visit = (status: string, start: string, end: string, ...prices: number[]) =>
  ({
    id: start,
    status,
    startTime: at(start),
    endTime: at(end),
    services: prices.map((price) => ({ price })),
  }) as Appointment

// undefined means that the visit is not listed. At 10:30 a visit from 09:00 is 90 minutes old: it
// is gone if it ended at 09:45 and stays if it lasts until 11:00. One from 09:30 is exactly an
// hour old, and the limit is more than an hour, so it stays. A visit in progress counts as started
// even before its time.
test.each([
  ['booked', '09:00', '09:45', undefined],
  ['booked', '09:00', '11:00', true],
  ['booked', '09:30', '09:45', true],
  ['booked', '11:00', '12:00', false],
  ['in_progress', '11:00', '12:00', true],
  ['completed', '11:00', '12:00', undefined],
  ['pending', '11:00', '12:00', undefined],
])('at 10:30 in Tehran a %s visit from %s to %s has started: %s', (status, start, end, started) => {
  expect(todayEntries([visit(status, start, end)], NOW)[0]?.started).toBe(started)
})

test('a booking that waits for the network counts as booked, and a request does not', () => {
  // The two differ in orderId alone. asBooked turns the one without an order into a booking and
  // leaves the other pending, so one entry and 100 in sales remain, not 2 and 200.
  const [booking, request] = ['', 'o1'].map((orderId) => ({ ...visit('pending', '11:00', '12:00', 100), orderId }))
  const rows = [booking, request].flatMap((one) => (one ? asBooked(one) : []))
  expect([todayEntries(rows, NOW).length, todaySales(rows)]).toEqual([1, 100])
})

test('sales count what is booked, running or done, and only real prices', () => {
  const rows = [
    visit('booked', '12:00', '13:00', 100, Number.NaN, -40),
    visit('in_progress', '10:00', '11:00', 20),
    visit('completed', '08:00', '09:00', 3),
    visit('pending', '12:00', '13:00', 5000),
    visit('cancelled', '12:00', '13:00', 5000),
  ]
  // 100 + 20 + 3. NaN and -40 are skipped, and neither 5000 has a status that counts as sold.
  expect(todaySales(rows)).toBe(123)
  const three = { ...visit('booked', '12:00', '13:00'), services: [{ price: 100, quantity: 3 }] } as Appointment
  // The quantity multiplies the price, so 3 × 100 is added to 123; a service without a quantity
  // counts once.
  expect(todaySales([...rows, three])).toBe(423)
})

// Minutes are rounded but hours are cut down: 20 seconds round to 0 minutes and read as "right
// now", while 175 minutes are almost 3 hours and read as 2.
test.each([
  [20, 'همین حالا'],
  [59 * 60, '۵۹ دقیقهٔ دیگر'],
  [61 * 60, '۱ ساعت دیگر'],
  [175 * 60, '۲ ساعت دیگر'],
])('%i seconds ahead reads %s', (seconds, label) => expect(timeLeftLabel(NOW + seconds * 1000, NOW)).toBe(label))

test.each([
  [[true, true, false], 2],
  [[true, true], 2],
  [[false, true], 0],
  [[false, false], null],
])('with %j started, now is marked at %s', (flags, index) => {
  expect(nowMarkerIndex(flags.map((started) => ({ started })))).toBe(index)
})

// The blank name checks that the greeting then stands alone, with nothing trailing it.
test('the greeting turns at 5, 12, 17 and 20, and needs no name', () => {
  expect([4, 5, 12, 17, 20].map((hour) => greetingAt(hour, ' '))).toEqual([
    'شب‌بخیر',
    'صبح‌بخیر',
    'ظهربخیر',
    'عصربخیر',
    'شب‌بخیر',
  ])
})

test('a day of more than 100 visits is counted to its end', async () => {
  // Each page answers with one visit that carries the page number in its id, so the expected list
  // proves that all four pages were read and kept in order.
  fakeServer().answer('GET /appointments', ({ query }) => ({
    data: [{ id: `a${query.page}`, startTime: `${tehranToday()}T20:00:00` }],
    pagination: { totalPages: 4 },
  }))
  const { result } = renderHook(() => useHomeToday('w1'))
  await waitFor(() => expect(result.current.rows.map(({ id }) => id)).toEqual(['a1', 'a2', 'a3', 'a4']))
})

test.each([
  ['00:10', ['late', 'early']],
  ['00:30', ['early']],
])('at %s the list holds %j: a visit that began before midnight stays until it has ended', async (time, ids) => {
  // Puts the clock just after midnight in Tehran, which makes the first list of visits
  // yesterday's. 'late' ends at 00:30, so it is listed at 00:10 and gone at 00:30 sharp. 'over'
  // ended at midnight and is expected in neither case, though it began no more than an hour
  // before.
  vi.setSystemTime(`2026-11-10T${time}:00+03:30`)
  const visits: Record<string, object[]> = {
    '1405-08-18': [
      { id: 'late', status: 'booked', startTime: '1405-08-18T23:00:00', endTime: '1405-08-19T00:30:00' },
      { id: 'over', status: 'booked', startTime: '1405-08-18T23:30:00', endTime: '1405-08-19T00:00:00' },
    ],
    '1405-08-19': [{ id: 'early', status: 'booked', startTime: '1405-08-19T09:00:00', endTime: '1405-08-19T10:00:00' }],
  }
  fakeServer().answer('GET /appointments', ({ query }) => ({ data: visits[query.startDate ?? ''] }))
  // Each case reads under a workspace id of its own, so neither can pick up what was read for the
  // other.
  const { result } = renderHook(() => useHomeToday(`of ${time}`))
  await waitFor(() => expect(result.current.entries.map(({ item }) => item.id)).toEqual(ids))
  // rows holds today's visits alone, so one carried over from yesterday is listed but adds nothing
  // to today's sales.
  expect(result.current.rows.map(({ id }) => id)).toEqual(['early'])
})
