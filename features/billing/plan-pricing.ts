// List prices, for display. What is charged is always the server's quote.
import type { BillingCycle } from '@/core/workspace/subscription'
import { readAmount } from '@/kit/format/numbers'
import { type PurchaseIntent, resolvePurchaseUserCount } from './purchase-intent'
import type { SubscriptionPlan } from './subscription'

/**
 * Whatever is neither monthly nor six_months gets the yearly price. The amounts are unknown
 * because plans carry them as numbers or as text; readAmount makes numbers of both, and text such
 * as "abc" counts as 0.
 */
function priceFor(cycle: BillingCycle, monthly: unknown, sixMonths: unknown, yearly: unknown) {
  if (cycle === 'monthly') return readAmount(monthly)
  return readAmount(cycle === 'six_months' ? sixMonths : yearly)
}

export const getCycleBasePrice = (plan: SubscriptionPlan, cycle: BillingCycle) =>
  priceFor(cycle, plan.basePriceMonthly, plan.basePriceSixMonths, plan.basePriceYearly)

export const getCycleStaffPrice = (plan: SubscriptionPlan, cycle: BillingCycle) =>
  priceFor(cycle, plan.pricePerStaffMonthly, plan.pricePerStaffSixMonths, plan.pricePerStaffYearly)

export function getSubscriptionTotalPrice(plan: SubscriptionPlan, cycle: BillingCycle, staffCount: number) {
  // Only whole seats are charged: 2.7 becomes 2, while -1 and NaN become 0. With a base of 200 and
  // 50 a seat, 2.7 seats cost 300.
  const staff = Number.isFinite(staffCount) ? Math.max(0, Math.trunc(staffCount)) : 0
  return getCycleBasePrice(plan, cycle) + staff * getCycleStaffPrice(plan, cycle)
}

/**
 * A team is tested with one seat and a solo buyer with none, so a plan with a free base and paid
 * seats is free for the owner alone but not for a team.
 */
export const isPurchaseFree = (plan: SubscriptionPlan, cycle: BillingCycle, intent: PurchaseIntent) =>
  getSubscriptionTotalPrice(plan, cycle, resolvePurchaseUserCount(intent, 1)) === 0

/** What twelve single months cost, when the year is cheaper. */
export function getYearlyComparisonPrice(plan: SubscriptionPlan) {
  // A yearly price of 0 gives null, as does one that saves nothing. With 200 a month and 2000 a
  // year the result is 2400.
  const [year, months] = [getCycleBasePrice(plan, 'yearly'), 12 * getCycleBasePrice(plan, 'monthly')]
  return year > 0 && months > year ? months : null
}

/** A quote holds the tax, so the price struck through beside it does too. */
export const getTaxedListPrice = (plan: SubscriptionPlan, cycle: BillingCycle, staffCount: number) =>
  Math.round((getSubscriptionTotalPrice(plan, cycle, staffCount) * 11) / 10)

/**
 * The array is copied because sort works in place and would reorder the caller's list. Equal sort
 * orders, or ones that are missing on both sides and subtract to NaN, fall through to the plan
 * number.
 */
export const sortSubscriptionPlans = (plans: SubscriptionPlan[]) =>
  [...plans].sort((a, b) => a.sortOrder - b.sortOrder || a.planNumber - b.planNumber)
