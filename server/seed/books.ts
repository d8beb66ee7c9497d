/*
 * Builds the salon's past sales, bills and credits by handing timed steps to `replay`. A step
 * pairs an instant with a function that acts on the books at that point, and some add who is
 * acting. Visits, bills and credits are planned separately and then joined. The joined list is not
 * in order of time, as a credit from day -14 stands after one from day -5, so read a step's
 * instant and not its place.
 */
import type { Act } from '../books/act'
import { expireCredits, issueCredit, type NewCredit, voidCredit } from '../books/credits'
import { giveVerdict } from '../books/gateway'
import { issueInvoice, voidInvoice } from '../books/invoices'
import { closeOrder, openSale } from '../books/orders'
import { createPayment, startPayment, takeInvoiceVerdict } from '../books/payments'
import { HOUR, MINUTE } from '../platform/clock'
import { credits } from '../records/credits'
import { customers } from '../records/customers'
import type { GatewayVerdict } from '../records/gateway-sessions'
import { orders } from '../records/orders'
import { paymentMethods } from '../records/payment-methods'
import type { Seed, SeedContext } from './context'
import { guest } from './customers'
import { BILLS, CATEGORIES, CREDITS, CUSTOMERS, PAYMENT_METHODS, SAMPLE, SERVICES, TEAM, VISITS } from './sample'
import { BY, replay, type Step } from './timeline'
import { linesOf, visitSteps } from './visit-plan'
import { pay } from './visit-stories'

const workspaceId = SAMPLE.businessA.id
const regular = CUSTOMERS.regular.id

type Bill = (typeof BILLS)['unpaid']

/**
 * The sale is opened, paid and then closed. The order is fetched again for the last step because
 * the one that `openSale` returned may be out of date once `pay` has run.
 */
function sellToWalkIn(act: Act) {
  const { orderId: id, invoiceId } = VISITS.walkIn
  const lines = linesOf(act.store, [[SERVICES.threading, TEAM.mahsa]])
  pay(act, openSale(act, { id, workspaceId, customerId: guest(1), lines, notes: 'بدون نوبت آمد.' }), invoiceId)
  closeOrder(act, act.store.linked(orders, id))
}

/**
 * With no discount and no tax, the subtotal and the total are the same amount.
 */
function bill(act: Act, { invoiceId: id }: Bill, customerId: string, totalAmount: number) {
  const amounts = { subtotalAmount: totalAmount, discountAmount: 0, taxAmount: 0, totalAmount }
  return issueInvoice(act, { id, workspaceId, customerId, ...amounts })
}

/** Without a verdict the bank has not answered yet. */
function billOnline(act: Act, ids: Bill, customerId: string, amount: number, verdict?: GatewayVerdict) {
  // Fetched by its id when the step runs, so the payment methods must have been stored by then.
  const gateway = act.store.linked(paymentMethods, PAYMENT_METHODS.gateway.id)
  const payment = createPayment(act, bill(act, ids, customerId, amount), gateway, amount, ids.paymentId)
  const { session } = startPayment(act, payment, { returnUrl: 'http://localhost/payment/return' })
  // A verdict needs a session to answer. `takeInvoiceVerdict` is handed over with it, to deal with
  // the result on the invoice's side.
  if (session && verdict) giveVerdict(act, session, verdict, takeInvoiceVerdict)
}

/**
 * Older bills are placed by working day, the last two by distance from `now`, so a fresh sample
 * has an unpaid bill two hours old and an online payment ten minutes old. On day -3 the same guest
 * is billed 9,500,000 by mistake; that is voided at 13:10 and billed again as 950,000 at 13:15.
 */
function billSteps({ now, instant, workingDay }: SeedContext): Step[] {
  const on = (nth: number, time: string) => instant(workingDay(nth), time)
  return [
    [on(-1, '19:20'), sellToWalkIn],
    [on(-3, '13:10'), (act) => voidInvoice(act, bill(act, BILLS.voided, guest(5), 9_500_000), 'مبلغ اشتباه بود')],
    [on(-3, '13:15'), (act) => billOnline(act, BILLS.paidOnline, guest(5), 950_000, 'paid')],
    [on(-2, '12:40'), (act) => billOnline(act, BILLS.refusedOnline, guest(18), 540_000, 'refused')],
    [now - 2 * HOUR, (act) => bill(act, BILLS.unpaid, regular, 800_000)],
    [now - 10 * MINUTE, (act) => billOnline(act, BILLS.processingOnline, guest(21), 1_200_000)],
  ]
}

/**
 * Steps that depend on each other are set apart by time. The credit from day -70 ends on day -40
 * at 23:59, and the expiry runs a minute later, at 00:00 on day -39. The voided one is issued at
 * 12:00 and withdrawn at 12:05, when its id can be found.
 */
function creditSteps({ instant }: SeedContext): Step[] {
  const until = (daysAhead: number) => instant(daysAhead, '23:59')
  // Takes days ago as a positive number: 9 becomes day -9 at noon. The customer is looked up
  // inside the step, not while the list is being built.
  const give = (daysAgo: number, customerId: string, credit: NewCredit): Step => [
    instant(-daysAgo, '12:00'),
    (act) => issueCredit(act, act.store.linked(customers, customerId), credit),
  ]
  // `as const` keeps the two words as literal types; as plain strings they would not fit
  // `NewCredit`.
  const percent = (percentage: number) => ({ kind: 'voucher', valueType: 'percentage', percentage }) as const
  // The regular customer's 20 percent voucher has both limits: the smallest order, 800,000, earns
  // 160,000, and the cap of 200,000 is reached at 1,000,000.
  return [
    give(70, regular, { ...CREDITS.expired, ...percent(10), expiresAt: until(-40) }),
    [instant(-39, '00:00'), (act) => expireCredits(act, workspaceId), BY.time],
    give(30, regular, { ...CREDITS.voided, kind: 'voucher', amount: 500_000 }),
    [instant(-30, '12:05'), (act) => voidCredit(act, act.store.linked(credits, CREDITS.voided.id))],
    give(25, regular, { ...CREDITS.wallet, kind: 'wallet', amount: 300_000 }),
    give(12, regular, {
      ...CREDITS.voucher,
      ...percent(20),
      maxDiscount: 200_000,
      minOrderAmount: 800_000,
      expiresAt: until(45),
    }),
    give(9, regular, { ...CREDITS.held, kind: 'voucher', amount: 100_000, title: 'هدیهٔ معرفی دوست' }),
    give(5, regular, {
      ...CREDITS.freeService,
      ...percent(100),
      applyTarget: 'service',
      applyServiceId: SERVICES.blowDry.id,
    }),
    give(14, guest(7), {
      ...percent(15),
      applyTarget: 'category',
      applyCategoryId: CATEGORIES.nails.id,
      allowedWeekdays: [0, 1],
    }),
    give(8, guest(13), { kind: 'wallet', amount: 450_000, expiresAt: until(80) }),
  ]
}

/** Two months of the salon's visits and money, made by the same actions as the real ones. */
export const seedBooks: Seed = (context) =>
  replay(context.store, context.now, [...visitSteps(context), ...billSteps(context), ...creditSteps(context)])
