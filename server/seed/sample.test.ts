/*
 * Seeds a platform at several awkward moments and checks that the result holds together: visits
 * lie in opening hours, are done by members who perform the service and do not overlap for a
 * member. It also checks that the statuses and cancel reasons are covered, and that both customer
 * counts come out right. The store is read directly, without the API.
 */
import { expect, onTestFinished, test } from 'vitest'
import { getWeekdayIndex } from '@/core/dates/days'
import { instantToWireDay } from '@/core/dates/tehran'
import { readJalaliDateTime } from '@/core/dates/wire'
import { isMobileNumber } from '@/core/phone'
import { APPOINTMENT_STATUSES, CANCEL_REASONS } from '@/features/calendar/appointment-status'
import { appointments } from '../records/appointments'
import { customers } from '../records/customers'
import { orders } from '../records/orders'
import { staffServices } from '../records/services'
import { workingHours } from '../records/working-hours'
import { type PlatformOptions, startPlatform } from '../start-platform'
import { PINNED_NOW, SAMPLE } from './sample'

/**
 * Closing is registered before the store is handed over, so the platform also stops when an
 * expectation fails.
 */
async function seeded(options: PlatformOptions) {
  const { store, close } = await startPlatform(options)
  onTestFinished(close)
  return store
}

// The moments shift what the seeds count from: on a Friday the closed day becomes Saturday, and at
// the start of a year the days before today belong to the previous one.
test.each([
  ['the pinned day', PINNED_NOW],
  ['a Thursday, which has a break', '2026-11-12T08:00:00+03:30'],
  ['a Friday night', '2026-11-13T23:50:00+03:30'],
  ['the first minutes of a year', '2027-03-21T00:05:00+03:30'],
])('seeded on %s, the sample is a business that could exist', async (_, now) => {
  const store = await seeded({ now })
  const visits = store.list(appointments)
  // Holds for each member the end of their latest visit so far. This works because the loop takes
  // visits in order of their start.
  const busy = new Map<string, string>()

  for (const { workspaceId, orderId, startTime, endTime, status } of visits.toSorted((a, b) =>
    a.startTime.localeCompare(b.startTime),
  )) {
    const dayOfWeek = getWeekdayIndex(readJalaliDateTime(startTime)!)
    const ranges = store.list(workingHours, { workspaceId, format: 'allow', dayOfWeek, isActive: true })
    // One range has to hold the whole visit, so a visit that runs across a break fails. The slice
    // cuts `16:00` out of a wire date-time, and such times compare correctly as text.
    const fits = ranges.some(
      (range) => range.startTime <= startTime.slice(11, 16) && endTime.slice(11, 16) <= range.endTime,
    )
    expect(fits, `${startTime} lies in the opening hours`).toBe(true)

    const { items } = store.linked(orders, orderId)
    for (const { serviceId, staffId } of items)
      expect(store.findUnique(staffServices, `${serviceId}:${staffId}`, workspaceId)).toBeDefined()
    // A cancelled visit takes up nobody's time. The set keeps a member with two lines in one order
    // from being checked against the end of that same visit.
    for (const staffId of new Set(status === 'cancelled' ? [] : items.map((item) => item.staffId!))) {
      // Equal times pass: a visit may start the moment the previous one ends.
      expect((busy.get(staffId) ?? '') <= startTime, `the member is free at ${startTime}`).toBe(true)
      busy.set(staffId, endTime)
    }
  }

  // Compared as whole sets, so a status that no visit has fails the test, and so does an unknown
  // one.
  expect(new Set(visits.map(({ status }) => status))).toEqual(new Set(APPOINTMENT_STATUSES))
  // `null` stands for the visits without a cancel reason.
  expect(new Set(visits.map(({ cancelReason }) => cancelReason))).toEqual(new Set([null, ...CANCEL_REASONS]))
  expect(visits.some(({ startTime }) => startTime.startsWith(instantToWireDay(new Date(now))))).toBe(true)
})

// The 30 are the 26 listed people and four named customers; the deleted one and business B's are
// not counted.
test.each([
  [false, 30],
  [true, 3000],
])('manyCustomers %s gives %i customers with mobile numbers', async (manyCustomers, count) => {
  const store = await seeded({ manyCustomers })
  // Filtering by phone before counting makes an invalid number show up as a missing customer.
  expect(
    store.list(customers, { workspaceId: SAMPLE.businessA.id }).filter(({ phone }) => isMobileNumber(phone)),
  ).toHaveLength(count)
})
