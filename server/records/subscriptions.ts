import type { BillingCycle, SubscriptionStatus } from '@/core/workspace/subscription'
import type { CreateSubscriptionResult } from '@/features/billing/subscription'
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
  /** Every cycle when absent. */
  allowedBillingCycles?: BillingCycle[]
}

export const plans = defineKind<Plan>('plan', { unique: ({ planNumber }) => String(planNumber) })

export const TRIAL_PLAN_NUMBER = 1

export interface SubscriptionTerm {
  workspaceId: string
  planNumber: number
  status: SubscriptionStatus
  billingCycle: BillingCycle
  /** Colleagues paid for; 0 is the owner alone. */
  userCount: number
  autoRenew: boolean
  startsAt: number
  endsAt: number
  paidAt: number | null
  totalAmount: number
  discountAmount: number
  /** The platform invoice that paid for it. */
  invoiceId?: string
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

export const reservedTermOf = (store: Store, workspaceId: string) =>
  store.list(subscriptionTerms, { workspaceId, status: 'reserved' })[0]

/** A percent discount for one purchase. The API calls it a credit. */
export interface Coupon {
  workspaceId: string
  title: string
  value: number
  planId: string | null
  billingCycle: BillingCycle | null
  isUsed: boolean
}

export const coupons = defineKind<Coupon>('coupon')

export type TermState = Pick<SubscriptionTerm, 'planNumber' | 'userCount' | 'status'>

/** One row of the subscription's history. */
export interface SubscriptionChange {
  workspaceId: string
  termId: string
  action: string
  before: TermState | null
  after: TermState
  /** The account that made the change; null when time or the platform did. */
  performerId: string | null
  amount: number | null
  notes: string | null
}

export const subscriptionChanges = defineKind<SubscriptionChange>('subscriptionChange')

/** What a purchase was answered, so that a repeat of its key gets the same. */
export const purchaseAnswers = defineKind<{ workspaceId: string; key: string; result: CreateSubscriptionResult }>(
  'purchaseAnswer',
  { unique: ({ key }) => key },
)
