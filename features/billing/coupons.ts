/*
 * Decides which coupons are still unused, whether one fits a plan and a cycle, and where choosing
 * one leads. A coupon that names no plan or no cycle is not limited in that respect, and its label
 * is then null.
 */
import type { BillingCycle } from '@/core/workspace/subscription'
import { getBillingCycleLabel, getDefaultCycle, isCycleAllowed } from './billing-cycles'
import type { SubscriptionCoupon, SubscriptionPlan } from './subscription'

/**
 * Only an explicit false passes; a coupon that comes without isUsed is left out.
 */
export const filterUnusedCredits = (coupons: SubscriptionCoupon[]) => coupons.filter(({ isUsed }) => isUsed === false)

export const isCreditEligible = (coupon: SubscriptionCoupon, planId: string, cycle: BillingCycle) =>
  (!coupon.planId || coupon.planId === planId) && (!coupon.billingCycle || coupon.billingCycle === cycle)

/** The plan and the cycle that choosing a coupon leads to. */
export function resolveCreditSelection(
  coupon: SubscriptionCoupon,
  plans: SubscriptionPlan[],
  preferredPlanId: string | null | undefined,
  currentCycle: BillingCycle,
) {
  // The coupon's own plan wins over the preferred one, and the first of the list is the last
  // resort.
  const planId = coupon.planId || preferredPlanId || plans[0]?.id
  const plan = plans.find(({ id }) => id === planId)
  // A named plan that is not in the list gives null; no other plan is tried in its stead.
  if (!plan) return null
  const cycle = coupon.billingCycle || currentCycle
  // The coupon's cycle is tested too: if the plan does not allow it, the plan's default is taken.
  return { planId: plan.id, billingCycle: isCycleAllowed(plan, cycle) ? cycle : getDefaultCycle(plan) }
}

export const getCreditPlanLabel = ({ planId }: SubscriptionCoupon, plans: SubscriptionPlan[]) =>
  plans.find(({ id }) => id === planId)?.displayName ?? null

export const getCreditBillingCycleLabel = ({ billingCycle }: SubscriptionCoupon) =>
  billingCycle ? getBillingCycleLabel(billingCycle) : null
