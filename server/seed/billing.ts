/*
 * Stocks what the platform sells and writes the bills that businesses have already had from it.
 * `putOffers` stores plans, coupons and payment methods. The seed then bills each paid
 * subscription term through `putPastBill` and notes the term's creation, and ends with one paid
 * and one refused wallet top-up for business A. `putPastBill` issues a real invoice but writes the
 * outcome of the payment directly, without going through the steps that would deliver what was
 * bought.
 */
import { PLATFORM_INVOICE_ITEM_TYPE_LABELS } from '@/features/payments/invoice-labels'
import { systemAct } from '../books/act'
import { newPayment, PAYMENTS_COPY } from '../books/payments'
import { issuePlatformInvoice, untaxed } from '../books/platform-invoices'
import { lineOf, priceOf } from '../books/subscription-purchase'
import { noteChange } from '../books/subscription-terms'
import { newId, newReferenceNumber } from '../platform/ids'
import type { Store } from '../platform/store'
import { platformInvoices, platformMethods, platformPayments } from '../records/platform-invoices'
import { coupons, subscriptionTerms } from '../records/subscriptions'
import type { Seed } from './context'
import { COUPONS, PLANS, PLATFORM_BILLS, PLATFORM_METHODS, SAMPLE } from './sample'
import { putPlan } from './subscriptions'

const workspaceId = SAMPLE.businessA.id

/**
 * Adds the plans below and above the professional one, which the first coupon refers to but which
 * is not stored here.
 */
function putOffers(store: Store) {
  putPlan(store, {
    planNumber: 4,
    sortOrder: 1,
    name: 'starter',
    displayName: PLANS.starter.name,
    base: 0,
    perStaff: 40_000,
    features: ['تقویم و نوبت‌ها', 'پروندهٔ مشتری‌ها'],
    allowedBillingCycles: ['monthly'],
  })
  putPlan(store, {
    planNumber: 5,
    name: 'premium',
    displayName: PLANS.premium.name,
    base: 990_000,
    perStaff: 120_000,
    features: ['همهٔ امکانات حرفه‌ای', 'راهنمای هوشمند', 'پشتیبانی در اولویت'],
    allowedBillingCycles: ['six_months', 'yearly'],
  })

  // Starts as an unused coupon for any plan and any cycle. The calls below spread it first and
  // then override, since the nulls set here would otherwise win.
  const coupon = ({ id, name }: { id: string; name: string }, value: number) =>
    ({ id, workspaceId, title: name, value, planId: null, billingCycle: null, isUsed: false }) as const
  store.put(coupons, { ...coupon(COUPONS.bound, 30), planId: PLANS.professional.id, billingCycle: 'six_months' })
  store.put(coupons, coupon(COUPONS.any, 20))
  store.put(coupons, { ...coupon(COUPONS.used, 50), isUsed: true })

  // What the two gateways have in common. The bank transfer is written out by itself because it
  // has another type and no provider.
  const gateway = { type: 'ONLINE_GATEWAY', state: 'on' } as const
  store.put(platformMethods, { ...PLATFORM_METHODS.bank, ...gateway, provider: 'zarinpal' })
  store.put(platformMethods, { ...PLATFORM_METHODS.instalments, ...gateway, provider: 'digipay' })
  store.put(platformMethods, { ...PLATFORM_METHODS.transfer, type: 'BANK_TRANSFER', provider: null, state: 'on' })
}

/**
 * Taken from the issuing function's own parameter, so a field that becomes required there is
 * required here too. The two ids are for bills that the sample knows by name.
 */
type PastBill = Parameters<typeof issuePlatformInvoice>[1] & { invoiceId?: string; paymentId?: string }

/** Written as it ended: the terms and balances that these invoices bought are in the sample already. */
function putPastBill(store: Store, at: number, { invoiceId: id, paymentId, ...fields }: PastBill, isPaid = true) {
  const act = systemAct(store, at)
  const invoice = issuePlatformInvoice(act, { ...fields, id })
  const paidAmount = invoice.totalAmount
  const payment = { ...newPayment(act, invoice, PLATFORM_METHODS.bank.id, paidAmount), id: paymentId }
  // A refused bill ends here: the failed payment is stored with its reason, and the invoice stays
  // as it was issued, with nothing paid.
  if (!isPaid)
    return void store.put(platformPayments, { ...payment, status: 'FAILED', failedReason: PAYMENTS_COPY.refusedByBank })
  const transactions = [{ id: newId(), referenceNumber: newReferenceNumber(), authority: null }]
  store.put(platformPayments, { ...payment, status: 'SUCCESS', paidAt: at, transactions })
  // The invoice is settled in full and at the same moment as its payment, so the two records agree
  // on amount and time.
  store.put(platformInvoices, { ...invoice, status: 'SETTLED', paidAmount, paidAt: at, settledAt: at })
}

export const seedBilling: Seed = ({ store, instant }) => {
  putOffers(store)

  const buyerId = SAMPLE.owner.accountId
  // `paidAt` serves only to leave out terms that nobody paid for. The invoice and the note are
  // both dated by `startsAt`.
  for (const term of store.list(subscriptionTerms).filter(({ paidAt }) => paidAt !== null)) {
    const { planNumber, billingCycle, userCount, startsAt } = term
    const price = priceOf(term.totalAmount)
    // The fixed ids go to business A alone: for another workspace the condition is false, and
    // spreading false adds nothing. This counts on A having a single paid term, as a second would
    // take the same ids.
    putPastBill(store, startsAt, {
      ...(term.workspaceId === workspaceId && PLATFORM_BILLS.subscription),
      workspaceId: term.workspaceId,
      ...price,
      ...lineOf(store, { itemType: 'SUBSCRIPTION', planNumber, billingCycle, userCount, couponId: null, buyerId }),
    })
    noteChange(store, undefined, term, {
      action: 'created',
      performerId: buyerId,
      amount: price.totalAmount,
      createdAt: startsAt,
    })
  }

  const title = PLATFORM_INVOICE_ITEM_TYPE_LABELS.WALLET_TOP_UP
  const topUp = { workspaceId, buys: { itemType: 'WALLET_TOP_UP' }, title, description: null } as const
  putPastBill(store, instant(-40, '18:20'), { ...PLATFORM_BILLS.paidTopUp, ...topUp, ...untaxed(500_000) })
  // The last argument takes the refused path, so this top-up keeps an open invoice beside a failed
  // payment.
  putPastBill(store, instant(-2, '12:05'), { ...PLATFORM_BILLS.unpaidTopUp, ...topUp, ...untaxed(200_000) }, false)
}
