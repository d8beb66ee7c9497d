/*
 * Holds one subscription record with the time it was written, persists those two fields, and
 * answers questions such as whether the record is active or stale. At start the stored part is
 * merged over the initial state, and a plan under an older key fills in if no subscription was
 * stored. Nothing here fetches: callers report progress through the begin, end, set and error
 * actions. Every change also makes the workspace store write itself, and coming back to the tab
 * sets off both writes again.
 */
import { create } from 'zustand'
import { persist } from 'zustand/middleware'
import { DAY_MS } from '@/core/dates/jalali'
import { isRecord } from '@/core/is-record'
import { localStore, parseJson, parseStoredState } from '@/core/local-store'
import { sameJson } from '@/core/same-json'
import { accountState } from '@/core/session/auth-store'
import { onSignOut } from '@/core/session/sign-out'
import { LEGACY_PLAN_KEY, SUBSCRIPTION_STORAGE_KEY } from '@/core/session/storage-keys'
import { type Subscription, subscriptionFromFacts } from '@/core/workspace/subscription'
import { selectedWorkspaceId, useWorkspaceStore } from '@/core/workspace/workspace-store'

/**
 * 900,000 ms. The comparison in `isStale` is strict, so a record of exactly this age is still
 * fresh.
 */
const FRESH_FOR_MS = 15 * 60_000

interface SubscriptionState {
  subscription: Subscription | null
  /** Null makes the record stale at once. */
  lastUpdated: number | null
  isHydrated: boolean
  isFetching: boolean
  /** Why the last refresh failed, for the retry banner. */
  refreshError: string | null
  /** Rises with every manual retry. */
  retryNonce: number
  setSubscription(next: Subscription | null): void
  clear(): void
  beginFetch(): void
  endFetch(): void
  markStale(): void
  setRefreshError(text: string): void
  clearRefreshError(): void
  requestManualRetry(): void
  setHydrated(isHydrated: boolean): void
  isActive(): boolean
  daysRemaining(): number | null
  planName(): string | null
  isStale(): boolean
}

/** Removes the plan that an earlier version stored and returns it as a subscription. */
function takeLegacyPlan(): Subscription | null {
  // Read before the key is emptied, so the plan can be taken over only once. Text that doesn't
  // parse leaves the key alone.
  const text = localStore.get(LEGACY_PLAN_KEY)
  if (parseJson(text) === undefined) return null
  localStore.set(LEGACY_PLAN_KEY, null)

  const plan = parseStoredState<{ planInfo?: Partial<Subscription> }>(text)?.state.planInfo
  if (!isRecord(plan)) return null
  // Missing or non-numeric days become 0, which puts the end at this very moment. With 10 days
  // left on 26 December 2026 the end is 5 January 2027, at the same time of day.
  const daysRemaining = Number(plan.daysRemaining) || 0
  const endDate = new Date(Date.now() + daysRemaining * DAY_MS).toISOString()
  return subscriptionFromFacts({ ...plan, daysRemaining, endDate, isActive: plan.isActive === true })
}

function restore(stored: unknown, initial: SubscriptionState): SubscriptionState {
  // `isHydrated` comes last so that nothing stored can override it. Spreading undefined adds
  // nothing, so without a stored record the initial state stands.
  const restored = { ...initial, ...(stored as Partial<SubscriptionState> | undefined), isHydrated: true }
  const legacy = takeLegacyPlan()
  // The older plan was already removed above, even when the stored subscription wins here.
  return legacy && !restored.subscription ? { ...restored, subscription: legacy, lastUpdated: Date.now() } : restored
}

/** The selected workspace's subscription. Many write it and the last write wins. */
export const useSubscriptionStore = create<SubscriptionState>()(
  persist(
    (set, get) => ({
      subscription: null,
      lastUpdated: null,
      isHydrated: false,
      isFetching: false,
      refreshError: null,
      retryNonce: 0,

      // An equal record keeps the old object, so a component that compares by reference sees no
      // change. The time is renewed either way.
      setSubscription: (next) =>
        set(({ subscription }) => ({
          subscription: sameJson(subscription, next) ? subscription : next,
          lastUpdated: Date.now(),
          isFetching: false,
          isHydrated: true,
          refreshError: null,
        })),
      clear: () => set({ subscription: null, lastUpdated: null, isFetching: false, refreshError: null }),
      beginFetch: () => set({ isFetching: true }),
      endFetch: () => set({ isFetching: false }),
      markStale: () => set({ lastUpdated: null }),
      setRefreshError: (refreshError) => set({ refreshError, isFetching: false }),
      clearRefreshError: () => set({ refreshError: null }),
      // The counter differs after each call, so an effect that depends on it runs again even if
      // the other two fields were null already.
      requestManualRetry: () => set({ refreshError: null, lastUpdated: null, retryNonce: get().retryNonce + 1 }),
      setHydrated: (isHydrated) => set({ isHydrated }),

      isActive: () => get().subscription?.isActive === true,
      daysRemaining: () => get().subscription?.daysRemaining ?? null,
      // `||` rather than `??`, because a term without a plan is mapped to empty names.
      planName: () => get().subscription?.planDisplayName || get().subscription?.planName || null,
      isStale() {
        const { lastUpdated } = get()
        // The absolute value covers a clock that was set back: a record stamped a day ahead is
        // stale too, not fresh until that day has passed.
        return lastUpdated === null || Math.abs(Date.now() - lastUpdated) > FRESH_FOR_MS
      },
    }),
    {
      name: SUBSCRIPTION_STORAGE_KEY,
      storage: accountState(),
      // Fetching, errors and the retry counter start afresh with each page load.
      partialize: ({ subscription, lastUpdated }) => ({ subscription, lastUpdated }),
      merge: restore,
    },
  ),
)

onSignOut(() => useSubscriptionStore.getState().clear())

// All tabs write to one storage, from which a reload and a link in a new tab start. This record never lies there beside
// another business, and both are those of the tab in use.
useSubscriptionStore.subscribe(() => useWorkspaceStore.setState({}))

function storeOfTabInUse() {
  // An empty `setState` changes no value, but the persist middleware writes on each one, and the
  // subscription above then does the same for the workspace store.
  if (document.visibilityState === 'visible' && selectedWorkspaceId()) useSubscriptionStore.setState({})
}
window.addEventListener('focus', storeOfTabInUse)
document.addEventListener('visibilitychange', storeOfTabInUse)
