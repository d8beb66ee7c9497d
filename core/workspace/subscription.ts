export type BillingCycle = 'monthly' | 'six_months' | 'yearly'

/** "pending" waits for its payment; "reserved" was bought ahead and starts when the current term ends. */
export type SubscriptionStatus = 'active' | 'pending' | 'reserved' | 'suspended' | 'expired' | 'cancelled'

/** The panel's summary of the workspace's subscription to the platform. */
export interface Subscription {
  planNumber: number
  planName: string
  planDisplayName: string
  status: SubscriptionStatus
  billingCycle: BillingCycle
  daysRemaining: number
  endDate: string | null
  isActive: boolean
  userCount: number
  /** Renewed, it is bought for colleagues again. */
  isTeam?: boolean
  /** Another term waits to follow it. */
  isRenewed?: boolean
}

const SUBSCRIPTION_COPY = { unknownPlan: 'نامشخص' }

/** A whole record made of the few facts that a refusal or an old version's storage holds. */
export function subscriptionFromFacts(
  facts: Pick<Subscription, 'daysRemaining' | 'endDate' | 'isActive'> &
    Partial<Pick<Subscription, 'planNumber' | 'planName' | 'planDisplayName'>>,
): Subscription {
  return {
    planNumber: facts.planNumber || 0,
    planName: facts.planName || 'unknown',
    planDisplayName: facts.planDisplayName || facts.planName || SUBSCRIPTION_COPY.unknownPlan,
    status: facts.isActive ? 'active' : 'expired',
    billingCycle: 'monthly',
    daysRemaining: facts.daysRemaining,
    endDate: facts.endDate,
    isActive: facts.isActive,
    userCount: 1,
  }
}
