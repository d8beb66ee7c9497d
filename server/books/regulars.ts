/*
 * Counts each customer's completed visits and picks out regulars who have not been seen for a
 * while.
 */
import { instantToWire } from '@/core/dates/tehran'
import { DAY } from '../platform/clock'
import type { Store } from '../platform/store'
import { appointments, byStart } from '../records/appointments'
import { customers } from '../records/customers'

const REGULAR_FROM_VISITS = 3
const LAPSED_AFTER = 45 * DAY

/** The customers with their completed visits, the most frequent first. `lastSeen` counts a visit still to come. */
export function customersByVisits(store: Store, workspaceId: string) {
  const seen = new Map<string, { id: string; visits: number; lastSeen: string }>()
  // Sorted by start, so the last visit written gives `lastSeen`.
  for (const { customerId: id, status, startTime } of store.list(appointments, { workspaceId }).toSorted(byStart)) {
    const visits = (seen.get(id)?.visits ?? 0) + Number(status === 'completed')
    // A cancelled visit changes nothing, not even `lastSeen`.
    if (status !== 'cancelled') seen.set(id, { id, visits, lastSeen: startTime })
  }
  return [...seen.values()]
    .filter(({ id, visits }) => visits > 0 && store.linked(customers, id).deletedAt === null)
    .sort((a, b) => b.visits - a.visits)
}

export function lapsedRegularsOf(store: Store, workspaceId: string, now: number) {
  // Compared as text with `lastSeen`. A customer with a visit still to come has a later
  // `lastSeen`, so she is not lapsed.
  const since = instantToWire(now - LAPSED_AFTER)
  return customersByVisits(store, workspaceId).filter(
    ({ visits, lastSeen }) => visits >= REGULAR_FROM_VISITS && lastSeen < since,
  )
}
