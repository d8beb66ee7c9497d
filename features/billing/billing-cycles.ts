/*
 * Defines the billing cycles and decides which of them a plan is sold for. The default choices are
 * built on that same check, with the order of the options settling which cycle comes first.
 */
import type { BillingCycle } from '@/core/workspace/subscription'
import type { SubscriptionPlan } from './subscription'

export interface BillingCycleOption {
  value: BillingCycle
  label: string
  hint?: string
}

/**
 * Kept apart because it is also the label for a cycle that is not among the options.
 */
const YEARLY = { value: 'yearly', label: 'سالانه', hint: 'دو ماه رایگان' } as const

/**
 * The order matters: defaults take the first cycle that is sold, so the shortest one wins.
 */
export const BILLING_CYCLE_OPTIONS: BillingCycleOption[] = [
  { value: 'monthly', label: 'ماهانه' },
  { value: 'six_months', label: '۶ ماهه' },
  YEARLY,
]

export const BILLING_CYCLES = BILLING_CYCLE_OPTIONS.map(({ value }) => value)

export const CYCLE_LENGTH_DAYS = { monthly: 30, six_months: 180, yearly: 365 } satisfies Record<BillingCycle, number>

export const getBillingCycleLabel = (cycle: string) =>
  (BILLING_CYCLE_OPTIONS.find(({ value }) => value === cycle) ?? YEARLY).label

/**
 * An availability entry for the cycle outranks the plain list. Without an entry, a missing or
 * empty list allows every cycle.
 */
export function isCycleAllowed(plan: SubscriptionPlan, cycle: BillingCycle): boolean {
  const availability = plan.billingCycleAvailability?.[cycle]
  if (availability) return availability.allowed === true
  return !plan.allowedBillingCycles?.length || plan.allowedBillingCycles.includes(cycle)
}

/** The cycles for which at least one of the plans is sold. */
export const getUnionBillingCycles = (plans: SubscriptionPlan[]) =>
  BILLING_CYCLE_OPTIONS.filter(({ value }) => plans.some((plan) => isCycleAllowed(plan, value)))

export const getDefaultCycle = (plan: SubscriptionPlan) => getUnionBillingCycles([plan])[0]?.value ?? 'monthly'

/**
 * Prefers the current plan's own default. If that plan sells six months and yearly while another
 * sells monthly, the result is `six_months`; without a current plan it is `monthly`.
 */
export function getDefaultBillingCycleForPlans(plans: SubscriptionPlan[], currentPlanId?: string | null): BillingCycle {
  const sold = getUnionBillingCycles(plans).map(({ value }) => value)
  const current = plans.find(({ id }) => id === currentPlanId)
  return sold.find((cycle) => current && cycle === getDefaultCycle(current)) ?? sold[0] ?? 'monthly'
}
