/*
 * Works out where a waitlist entry stands and writes to those who wait when a visit gives up its
 * time. The standing is computed on reading, from the entry, the customer's visits and the clock;
 * "booked" and "expired" are returned here but not stored. offerFreedTime goes through the waiting
 * entries of the freed day, asks waitingStatusOf about each, and stores "notified" once a message
 * has gone out.
 */
import { instantToWire, instantToWireDay } from '@/core/dates/tehran'
import type { WaitlistStatus } from '@/features/booking-rules/booking-rules'
import { formatJalaliDay } from '@/kit/format/day-and-time'
import type { Store, Stored } from '../platform/store'
import { type Appointment, appointments } from '../records/appointments'
import { customers } from '../records/customers'
import { type WaitlistEntry, waitlistEntries } from '../records/waitlist'
import type { Act } from './act'
import { writeTo } from './automations'
import { isFreeAgain, overlaps, spanOn } from './availability'

const WAITLIST_COPY = {
  title: 'وقت خالی برای فهرست انتظار',
  text: (day: string) => `برای ${day} وقتی خالی شد. اگر هنوز می‌خواهید، نوبت بگیرید.`,
}

/** Whoever has been given a visit on that day since she joined no longer waits, until that visit is cancelled. */
export function waitingStatusOf(store: Store, entry: Stored<WaitlistEntry>, now: number): WaitlistStatus {
  const { customerId, day, status, createdAt } = entry
  if (status !== 'waiting' && status !== 'notified') return status
  // A wire instant begins with its day, so a prefix picks the visits of that day. A pending visit
  // does not end the wait.
  const hasVisit = store
    .list(appointments, { customerId })
    .some(
      (visit) =>
        visit.startTime.startsWith(day) &&
        visit.createdAt > createdAt &&
        visit.status !== 'pending' &&
        visit.status !== 'cancelled',
    )
  if (hasVisit) return 'booked'
  // Days compare as text, so an entry lasts through its own day and expires on the next.
  return day < instantToWireDay(now) ? 'expired' : status
}

/** Tells those who wait for a time that `left`, a visit as it was before, no longer takes. Only a paid message counts. */
export function offerFreedTime(act: Act, left: Appointment) {
  const { store, now, isQuiet } = act
  const { workspaceId, customerId: leaver, startTime } = left
  if (isQuiet || startTime < instantToWire(now) || !isFreeAgain(store, left, now)) return
  const day = startTime.slice(0, 10)
  // The stored status is a first sieve: an entry kept as "waiting" may be booked or expired by
  // now, hence the second check below.
  for (const entry of store.list(waitlistEntries, { workspaceId, day, status: 'waiting' })) {
    const { customerId, fromMinute, toMinute } = entry
    const customer = store.linked(customers, customerId)
    if (customerId === leaver || customer.deletedAt) continue
    if (!overlaps(left, spanOn(day, fromMinute, toMinute)) || waitingStatusOf(store, entry, now) !== 'waiting') continue
    const text = WAITLIST_COPY.text(formatJalaliDay(startTime, { now, relative: false }))
    // Without a sent message the entry stays "waiting", so a later freed time can still be
    // offered.
    if (writeTo(act, customer, WAITLIST_COPY.title, text)) store.put(waitlistEntries, { ...entry, status: 'notified' })
  }
}
