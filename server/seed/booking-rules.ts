/*
 * Gives business A its own booking rules and one waitlist entry for each row of `WISHES`. A row
 * supplies the day, the hours and the status, while its place in the list picks the customer and
 * the time of joining.
 */
import { MINUTE } from '../platform/clock'
import { changeBookingRules, RECOMMENDED_CHANGES } from '../records/booking-rules'
import { type WaitlistEntry, waitlistEntries } from '../records/waitlist'
import type { Seed } from './context'
import { VISITING_CUSTOMER_IDS } from './customers'
import { CUSTOMERS, SAMPLE } from './sample'

type Wish = [nthWorkingDay: number, fromHour: number, toHour: number, status: WaitlistEntry['status']]

/**
 * Hours become minutes: 16 to 19 is stored as 960 to 1140, and 0 to 24 as 0 to 1440. The last row
 * still waits on a day that has passed.
 */
const WISHES: Wish[] = [
  [1, 16, 19, 'waiting'],
  [1, 0, 24, 'notified'],
  [1, 9, 12, 'booked'],
  [2, 0, 24, 'waiting'],
  [2, 14, 17, 'cancelled'],
  [-1, 17, 20, 'waiting'],
]

/** Business A has rules of its own and a waiting list; business B still has the default rules. */
export const seedBookingRules: Seed = ({ store, day, instant, workingDay }) => {
  const workspaceId = SAMPLE.businessA.id
  changeBookingRules(store, workspaceId, {
    ...RECOMMENDED_CHANGES,
    policyNote: 'لطفاً ده دقیقه زودتر بیایید. جای پارک در کوچهٔ کناری هست.',
  })

  // Six wishes need six ids, so at least five visiting customers must follow the regular one.
  const customerIds = [CUSTOMERS.regular.id, ...VISITING_CUSTOMER_IDS]
  for (const [index, [nth, fromHour, toHour, status]] of WISHES.entries()) {
    store.put(waitlistEntries, {
      workspaceId,
      customerId: customerIds[index] as string,
      day: day(workingDay(nth)),
      fromMinute: fromHour * 60,
      toMinute: toHour * 60,
      status,
      createdAt: instant(-3, '18:00') + index * 25 * MINUTE,
    })
  }
}
