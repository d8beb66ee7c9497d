import { defineKind, type Store } from '../platform/store'

/** Prices are whole toman for one term of the cycle. */
export interface Plan {
  planNumber: number
  name: string
  displayName: string
  /** The features, written as {"one","two"}. */
  description: string
  sortOrder: number
  isActive: boolean
  basePriceMonthly: number
  basePriceSixMonths: number
  basePriceYearly: number
  pricePerStaffMonthly: number
  pricePerStaffSixMonths: number
  pricePerStaffYearly: number
}

export const plans = defineKind<Plan>('plan', { unique: ({ planNumber }) => String(planNumber) })

export const TRIAL_PLAN_NUMBER = 1

export interface SubscriptionTerm {
  workspaceId: string
  planNumber: number
  status: 'active' | 'pending' | 'reserved' | 'suspended' | 'expired' | 'cancelled'
  billingCycle: 'monthly' | 'six_months' | 'yearly'
  /** Colleagues paid for; 0 is the owner alone. */
  userCount: number
  autoRenew: boolean
  startsAt: number
  endsAt: number
  paidAt: number | null
  totalAmount: number
  discountAmount: number
}

export const subscriptionTerms = defineKind<SubscriptionTerm>('subscriptionTerm')

/** The term in force, or the last one that was. */
export function currentTermOf(store: Store, workspaceId: string) {
  return store
    .list(subscriptionTerms, { workspaceId })
    .findLast(({ status }) => status === 'active' || status === 'suspended' || status === 'expired')
}

/** How many members the workspace may have beside its owner. */
export const allowedStaffCountOf = (store: Store, workspaceId: string) =>
  currentTermOf(store, workspaceId)?.userCount ?? 0
