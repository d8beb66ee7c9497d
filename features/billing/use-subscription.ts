/*
 * Gathers the store's fields and computed answers into one plain object for components; unknown
 * days count as neither expired nor near expiry.
 */
import { useSubscriptionStore } from './subscription-store'

const NEAR_EXPIRY_DAYS = 7

export function useSubscription() {
  // Without a selector, any change in the store renders the caller again.
  const store = useSubscriptionStore()
  const daysRemaining = store.daysRemaining()
  return {
    subscription: store.subscription,
    hasActiveSubscription: store.isActive(),
    daysRemaining,
    isExpired: daysRemaining !== null && daysRemaining <= 0,
    /** Also true once it has expired. */
    isNearExpiry: daysRemaining !== null && daysRemaining <= NEAR_EXPIRY_DAYS,
    isHydrated: store.isHydrated,
    isFetching: store.isFetching,
    shouldRefresh: store.isStale(),
  }
}
