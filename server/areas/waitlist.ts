/*
 * Answers a member's request for the waitlist of a workspace. The route splits the stored entries
 * at today's Jalali day into coming and recently past ones, and joins the two lists again in the
 * order of the answer. answerOf then adds the customer and a status worked out for the same
 * moment, and nothing is written.
 */
import { instantToWireDay } from '@/core/dates/tehran'
import { addDaysToJalaliString } from '@/core/dates/wire'
import type { WaitlistEntry as WaitlistAnswer } from '@/features/booking-rules/booking-rules'
import { waitingStatusOf } from '../books/waitlist'
import { ok } from '../platform/answers'
import { type Area, route } from '../platform/route'
import { isDeleted, type Store, type Stored } from '../platform/store'
import { fullNameOf } from '../records/accounts'
import { customers } from '../records/customers'
import { type WaitlistEntry, waitlistEntries } from '../records/waitlist'

const PAST_DAYS_SHOWN = 7

function answerOf(store: Store, entry: Stored<WaitlistEntry>, now: number): WaitlistAnswer {
  const { id, day, fromMinute, toMinute } = entry
  // An entry outlives its customer: once the customer is deleted, the answer has null in that
  // place.
  const customer = store.linked(customers, entry.customerId)
  return {
    id,
    day,
    fromMinute,
    toMinute,
    status: waitingStatusOf(store, entry, now),
    customer: isDeleted(customer) ? null : { id: customer.id, name: fullNameOf(customer) },
  }
}

export const waitlistArea: Area = {
  routes: [
    // The days to come, nearest first, then the last week backwards; within a day, in the order of joining.
    route('GET /workspace/:workspaceId/waitlist', { need: 'member' }, ({ store, now, workspace }) => {
      const today = instantToWireDay(now)
      // With today at 1405-08-18 the oldest day shown is 1405-08-11; entries before it drop out of
      // the answer.
      const oldestDay = addDaysToJalaliString(today, -PAST_DAYS_SHOWN)
      const entries = store.list(waitlistEntries, { workspaceId: workspace.id })
      // Days are year-first text with padded numbers, so comparing text compares dates. The sort
      // is stable, which keeps the store's order within a day.
      const coming = entries.filter(({ day }) => day >= today).sort((a, b) => a.day.localeCompare(b.day))
      const past = entries
        .filter(({ day }) => day >= oldestDay && day < today)
        .sort((a, b) => b.day.localeCompare(a.day))
      return ok({ items: [...coming, ...past].map((entry) => answerOf(store, entry, now)) })
    }),
  ],
}
