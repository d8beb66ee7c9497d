// The large sample is written as finished records: acting out 20,000 visits would take minutes.

import { instantToWire } from '@/core/dates/tehran'
import { minutesToTime } from '@/core/dates/time-of-day'
import { invoiceAmountsOf } from '../books/invoices'
import { itemOf } from '../books/order-items'
import { DAY, MINUTE } from '../platform/clock'
import { newId } from '../platform/ids'
import { appointments } from '../records/appointments'
import { customers } from '../records/customers'
import { invoices, nextInvoiceNumber } from '../records/invoices'
import { nextOrderNumber, orders } from '../records/orders'
import { payments } from '../records/payments'
import { type Seed, type SeedContext, seededPicker } from './context'
import { CUSTOMERS, PAYMENT_METHODS, SAMPLE } from './sample'
import { linesOf, minutesOf, USUAL_WORK, type Work } from './visit-plan'

/**
 * Includes the visits that other seeds have already stored.
 */
const ALL_VISITS = 20_000
const PAST_DAYS = 730
/**
 * For this week and the next, from Saturday to Friday.
 */
const FULL_WEEK = 500
/**
 * For today and the next working day. Both count towards the 500 of their week.
 */
const FULL_DAY = 70

const workspaceId = SAMPLE.businessA.id

/** Shares `total` out over the days as evenly as whole numbers allow. */
const spread = (days: number[], total: number) =>
  days.map((day, index): [number, number] => [day, Math.floor((total + index) / days.length)])

const daysFrom = (first: number, count: number) => Array.from({ length: count }, (_, index) => first + index)

/** How many visits each day lacks, as days ahead of today. */
function visitsToAdd({ store, day, weekday, closedWeekday, workingDay }: SeedContext) {
  // Read before anything is added, because the targets below are totals and these visits are
  // subtracted from them.
  const existing = store.list(appointments, { workspaceId })
  const open = (days: number[]) => days.filter((ahead) => weekday(ahead) !== closedWeekday)
  // Zero or negative: on a Monday `weekday(0)` is 2, so the week began at -2.
  const saturday = -weekday(0)

  const fullWeeks = [saturday, saturday + 7].flatMap((first) => {
    const week = open(daysFrom(first, 7))
    // Looked up per week, since the next working day can fall in the second one: on a Thursday it
    // is Saturday, two days ahead.
    const fullDays = week.filter((ahead) => ahead === 0 || ahead === workingDay(1))
    const others = week.filter((ahead) => !fullDays.includes(ahead))
    // In the pinned week today and tomorrow take 140, and the other four open days share 360, 90
    // each. A week without a full day spreads 500 over six days as 83, 83, 83, 83, 84, 84.
    return [...spread(fullDays, fullDays.length * FULL_DAY), ...spread(others, FULL_WEEK - fullDays.length * FULL_DAY)]
  })
  const lacking = fullWeeks.map(([ahead, count]): [number, number] => {
    const date = day(ahead)
    return [ahead, count - existing.filter(({ startTime }) => startTime.startsWith(date)).length]
  })
  // What is left of the 20,000 once the stored visits and the two full weeks are taken off.
  const rest = ALL_VISITS - existing.length - lacking.reduce((sum, [, count]) => sum + count, 0)
  // The past stretch ends on the day before this week's Saturday, so it never overlaps the full
  // weeks.
  return [...spread(open(daysFrom(saturday - PAST_DAYS, PAST_DAYS)), rest), ...lacking]
}

/**
 * Writes one visit straight into the store: an appointment and its order that point at each other,
 * and for a finished visit also a paid invoice with its payment.
 */
function putVisit({ store, now }: SeedContext, customerId: string, work: Work[], start: number) {
  const lines = linesOf(store, work)
  const end = start + minutesOf(lines) * MINUTE
  // With now at 11:20, a visit of 50 minutes from 10:30 is completed, one from 10:45 is in
  // progress and one from 11:30 is booked.
  const isOver = end <= now
  const status = isOver ? 'completed' : start <= now ? 'in_progress' : 'booked'
  const [appointmentId, orderId] = [newId(), newId()]
  // Two days before the start, or before now for a later visit, so that no record is made in the
  // future.
  const made = { workspaceId, customerId, notes: '', createdAt: Math.min(start, now) - 2 * DAY }
  const span = { startTime: instantToWire(start), endTime: instantToWire(end) }
  store.put(appointments, { ...made, ...span, id: appointmentId, orderId, status, cancelReason: null })
  const order = store.put(orders, {
    ...made,
    id: orderId,
    orderNumber: nextOrderNumber(store, workspaceId),
    appointmentId,
    orderStatus: status,
    isOpen: !isOver,
    items: lines.map(itemOf),
  })
  // A visit that is running or still to come keeps an open order, without invoice or payment.
  if (!isOver) return

  const amounts = invoiceAmountsOf(order)
  const paid = { workspaceId, paidAt: end, createdAt: end }
  // The payment below takes its invoice id and amount from the stored invoice, so the two agree.
  const { id: invoiceId, paidAmount } = store.put(invoices, {
    ...paid,
    ...amounts,
    invoiceNumber: nextInvoiceNumber(store, workspaceId),
    status: 'PAID',
    kind: 'sale',
    issuedFor: 'sale',
    orderId,
    customerId,
    paidAmount: amounts.totalAmount,
    voidAt: null,
    voidReason: null,
  })
  store.put(payments, {
    ...paid,
    invoiceId,
    paymentMethodId: PAYMENT_METHODS.terminal.id,
    amount: paidAmount,
    status: 'SUCCESS',
    note: null,
    failedReason: null,
    transactions: [],
  })
}

/**
 * Has to run after the customers and the other visits are seeded: it draws its visitors from the
 * first and counts the second.
 */
export const seedLargeSample: Seed = (context) => {
  if (!context.largeSample) return
  const pick = seededPicker(20)
  // The named customers get none of these visits, so the one without visits stays that way.
  const named = new Set(Object.values(CUSTOMERS).map(({ id }) => id))
  const visitors = context.store.list(customers, { workspaceId }).filter(({ id }) => !named.has(id))
  const singleServices = USUAL_WORK.filter((work) => work.length === 1)

  for (const [ahead, count] of visitsToAdd(context)) {
    // A count of zero adds nothing. On a day of 70, the last index gives floor(69 / 70 * 39) = 38
    // quarters after 09:00, which is 18:30.
    for (let index = 0; index < count; index++) {
      // Evenly over the quarters from 09:00 to 18:30, with the work going round the team.
      const time = minutesToTime(9 * 60 + Math.floor((index / count) * 39) * 15)
      putVisit(
        context,
        pick(visitors).id,
        singleServices[index % singleServices.length] ?? [],
        context.instant(ahead, time),
      )
    }
  }
}
