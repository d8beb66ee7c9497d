/*
 * Prices a subscription choice and turns it into an invoice to pay or, when the total is zero,
 * into a term granted at once. A purchase looks at the queue first, then quotes, then withdraws
 * earlier open invoices, and only then grants or issues. In that order a choice refused by the
 * quote leaves the earlier invoice as it was.
 */
import { toPersianDigits } from '@/core/digits'
import { QUEUED_SUBSCRIPTION } from '@/core/shared-copy'
import { getBillingCycleLabel, isCycleAllowed } from '@/features/billing/billing-cycles'
import { isCreditEligible } from '@/features/billing/coupons'
import { getSubscriptionTotalPrice } from '@/features/billing/plan-pricing'
import type { CreateSubscriptionResult, SubscriptionQuoteRequest } from '@/features/billing/subscription'
import { isPlatformInvoicePayable } from '@/features/payments/invoice'
import { refuse } from '../platform/answers'
import type { Store } from '../platform/store'
import { type Price, platformInvoices, type TermOrder } from '../records/platform-invoices'
import { coupons, plans, reservedTermOf } from '../records/subscriptions'
import type { Act } from './act'
import { cancelPlatformInvoice, holdsMoney, issuePlatformInvoice } from './platform-invoices'
import { grantTerm, planNumbered } from './subscription-terms'

const TAX_PERCENT = 10

const PURCHASE_COPY = {
  noPlan: 'این اشتراک فعال نیست.',
  noCycle: 'این دورهٔ پرداخت برای این اشتراک فعال نیست.',
  noCoupon: 'کوپن پیدا نشد.',
  usedCoupon: 'این کوپن قبلاً استفاده شده است.',
  otherCoupon: 'این کوپن برای این خرید نیست.',
  halfPaid: 'پرداختِ فاکتور اشتراک قبلی هنوز کامل نشده است. آن را در تاریخچهٔ پرداخت ببینید.',
  seats: (count: number) => `${toPersianDigits(count)} همکار`,
}

function couponPercentOf(store: Store, { workspaceId, planId, billingCycle, creditId }: SubscriptionQuoteRequest) {
  if (creditId === null) return 0
  const coupon = store.get(coupons, creditId)
  // A coupon that does not exist and one of another workspace get the same 404, so the answer does
  // not tell that the id exists elsewhere.
  if (coupon?.workspaceId !== workspaceId) refuse(404, 'CREDIT_NOT_FOUND', PURCHASE_COPY.noCoupon)
  if (coupon.isUsed) refuse(409, 'CREDIT_ALREADY_USED', PURCHASE_COPY.usedCoupon)
  if (!isCreditEligible(coupon, planId, billingCycle)) refuse(422, 'CREDIT_NOT_ELIGIBLE', PURCHASE_COPY.otherCoupon)
  return coupon.value
}

/** The tax is on what remains after the coupon. */
export function priceOf(subtotalAmount: number, couponPercent = 0): Price {
  // A subtotal of 600,000 with a coupon of 15 percent gives a discount of 90,000, a tax of 51,000
  // on the remaining 510,000 and a total of 561,000. Both parts are rounded on their own, so a
  // whole subtotal gives a whole total. At 100 percent the tax is zero too, which leads to the
  // free path in `purchaseSubscription`.
  const discountAmount = Math.round((subtotalAmount * couponPercent) / 100)
  const taxAmount = Math.round(((subtotalAmount - discountAmount) * TAX_PERCENT) / 100)
  return { subtotalAmount, discountAmount, taxAmount, totalAmount: subtotalAmount - discountAmount + taxAmount }
}

export function quotePurchase(store: Store, choice: SubscriptionQuoteRequest) {
  const { planId, billingCycle, userCount } = choice
  const plan = store.get(plans, planId)
  if (!plan?.isActive) refuse(422, 'PLAN_NOT_FOUND', PURCHASE_COPY.noPlan)
  if (!isCycleAllowed(plan, billingCycle)) refuse(422, 'BILLING_CYCLE_NOT_ALLOWED', PURCHASE_COPY.noCycle)
  return {
    plan,
    price: priceOf(getSubscriptionTotalPrice(plan, billingCycle, userCount), couponPercentOf(store, choice)),
  }
}

/** The invoice line of a term. */
export function lineOf(store: Store, buys: TermOrder) {
  const { planNumber, billingCycle, userCount } = buys
  return {
    buys,
    title: `${planNumbered(store, planNumber)?.displayName} · ${getBillingCycleLabel(billingCycle)}`,
    description: userCount > 0 ? PURCHASE_COPY.seats(userCount) : null,
  }
}

/** One subscription invoice is open at most: two could both be paid, and spend one coupon or one place in the queue. */
function withdrawEarlierPurchase(act: Act, workspaceId: string) {
  for (const invoice of act.store.list(platformInvoices, { workspaceId })) {
    if (invoice.buys.itemType !== 'SUBSCRIPTION' || !isPlatformInvoicePayable(invoice.status)) continue
    // Cancelling an invoice that money has already gone into would strand that money, so the new
    // purchase is refused instead.
    if (holdsMoney(act.store, invoice)) refuse(409, 'SUBSCRIPTION_PAYMENT_OPEN', PURCHASE_COPY.halfPaid)
    cancelPlatformInvoice(act, invoice)
  }
}

export function purchaseSubscription(
  act: Act,
  choice: SubscriptionQuoteRequest,
  buyerId: string,
): CreateSubscriptionResult {
  const { store } = act
  const { workspaceId, billingCycle, userCount, creditId: couponId } = choice
  const queued = reservedTermOf(store, workspaceId)
  // A queued term with a total of zero does not block the purchase, because `grantTerm` cancels it
  // when the new one is granted. The figure compared is the one that `grantTerm` stored, which is
  // the price before the discount.
  if (queued && queued.totalAmount > 0) refuse(409, 'SUBSCRIPTION_LIMIT_EXCEEDED', QUEUED_SUBSCRIPTION)
  const { plan, price } = quotePurchase(store, choice)
  withdrawEarlierPurchase(act, workspaceId)

  const { planNumber } = plan
  const order: TermOrder = { itemType: 'SUBSCRIPTION', planNumber, billingCycle, userCount, couponId, buyerId }
  // There is nothing to pay, so no invoice is made, and `grantTerm` spends the coupon right away.
  // On the other path the coupon is not marked here; its id travels inside the order on the
  // invoice line.
  if (price.totalAmount === 0) {
    grantTerm(act, workspaceId, order, price)
    return { settled: false, autoActivated: true, invoiceId: null }
  }
  const invoice = issuePlatformInvoice(act, { workspaceId, ...price, ...lineOf(store, order) })
  return { settled: false, autoActivated: false, invoiceId: invoice.id }
}
