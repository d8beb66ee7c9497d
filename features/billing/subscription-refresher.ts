import { useEffect } from 'react'
import { useConnectionStore } from '@/core/api/connection-store'
import { getApiErrorMessage } from '@/core/errors/error-message'
import { useAuthStore } from '@/core/session/auth-store'
import { useNewDay } from '@/core/use-now'
import { refreshSession, wantedWorkspaceId } from '@/core/workspace/session-loading'
import { selectedWorkspaceId, useWorkspaceStore } from '@/core/workspace/workspace-store'
import { useSubscriptionStore } from './subscription-store'

const REFRESH_COPY = { failed: 'اطلاعات اشتراک به‌روز نشد. اینترنت را بررسی کنید و دوباره امتحان کنید.' }

const DEBOUNCE_MS = 500
const SHORTEST_GAP_MS = 120_000
const LONGEST_GAP_MS = 900_000
const MANUAL_RETRY_GAP_MS = 3000
const WAKE_SLACK_MS = 50
const ATTEMPT_TIMEOUT_MS = 30_000

type Timer = ReturnType<typeof setTimeout>

// Shared by all refreshers, so that a change of layout does not start a second attempt inside the gap.
let lastAttemptAt = 0
let failureCount = 0

const store = useSubscriptionStore.getState
const isSignedIn = () => useAuthStore.getState().isAuthenticated
const setWorkspaceLoading = (isLoading: boolean) => useWorkspaceStore.getState().setLoading(isLoading)

const automaticGap = () => Math.min(SHORTEST_GAP_MS * 2 ** Math.max(failureCount - 1, 0), LONGEST_GAP_MS)

/** Calls `onChange` when something that bears on a refresh has changed. Returns the function that ends this. */
function watchStores(onChange: () => void) {
  const read = () => {
    const { isHydrated, isFetching, lastUpdated, refreshError, retryNonce } = store()
    return [isSignedIn(), selectedWorkspaceId(), isHydrated, isFetching, lastUpdated, refreshError, retryNonce]
  }
  let seen = read()
  const compare = () => {
    const before = seen
    seen = read()
    if (seen.some((value, index) => value !== before[index])) onChange()
  }
  const stops = [useAuthStore, useWorkspaceStore, useSubscriptionStore].map(({ subscribe }) => subscribe(compare))
  return () => {
    for (const stop of stops) stop()
  }
}

function startRefresher() {
  let handledRetryNonce = store().retryNonce
  let nextStep: Timer | undefined
  let awaited: { startedAt: number; timeout: Timer } | null = null

  function decide() {
    clearTimeout(nextStep)
    const { isHydrated, isFetching, refreshError, retryNonce, isStale } = store()
    if (!isSignedIn() || !isHydrated || isFetching || refreshError || !isStale()) return

    const gap = retryNonce === handledRetryNonce ? automaticGap() : MANUAL_RETRY_GAP_MS
    const restOfGap = lastAttemptAt === 0 ? 0 : lastAttemptAt + gap - Date.now()
    nextStep = restOfGap > 0 ? setTimeout(decide, restOfGap + WAKE_SLACK_MS) : setTimeout(refresh, DEBOUNCE_MS)
  }

  async function refresh() {
    const workspaceId = wantedWorkspaceId()
    if (!workspaceId) {
      store().setSubscription(null)
      setWorkspaceLoading(false)
      return
    }

    handledRetryNonce = store().retryNonce
    lastAttemptAt = Date.now()
    const attempt = { startedAt: lastAttemptAt, timeout: setTimeout(abandon, ATTEMPT_TIMEOUT_MS) }
    awaited = attempt
    store().beginFetch()
    setWorkspaceLoading(true)

    const failure = await refreshSession(workspaceId).then(
      () => null,
      (error) => getApiErrorMessage(error, REFRESH_COPY.failed),
    )
    if (awaited !== attempt) return
    failureCount = failure === null ? 0 : failureCount + 1
    if (failure !== null) store().setRefreshError(failure)
    stopWaiting()
  }

  function stopWaiting() {
    clearTimeout(awaited?.timeout)
    awaited = null
    store().endFetch()
    setWorkspaceLoading(false)
  }

  function abandon() {
    failureCount++
    stopWaiting()
  }

  function catchUp() {
    if (document.visibilityState !== 'visible') return
    // The timers of a hidden page may not have run.
    if (awaited && Date.now() - awaited.startedAt > ATTEMPT_TIMEOUT_MS) abandon()
    if (isSignedIn() && store().isStale()) store().markStale()
  }

  function onNewVersion() {
    // The version watch has marked the workspace as loading; with a fresh record no attempt would ever end that.
    if (!awaited) setWorkspaceLoading(false)
    decide()
  }

  store().setHydrated(true)
  const stopWatching = watchStores(decide)
  // Else the banner would go on saying that there is no network.
  const stopAwaitingLine = useConnectionStore.subscribe(({ status }, before) => {
    if (status === 'connected' && before.status !== status && store().refreshError) store().requestManualRetry()
  })
  window.addEventListener('app:version-changed', onNewVersion)
  document.addEventListener('visibilitychange', catchUp)
  // The version is checked at the start, so a new one may have been announced before any layout was drawn.
  onNewVersion()

  return () => {
    stopWatching()
    stopAwaitingLine()
    window.removeEventListener('app:version-changed', onNewVersion)
    document.removeEventListener('visibilitychange', catchUp)
    clearTimeout(nextStep)
    if (awaited) stopWaiting()
  }
}

/** Reads the selected workspace and its subscription again once the stored record is stale. Draws nothing. */
export function SubscriptionRefresher() {
  useEffect(startRefresher, [])
  // A term ends, and its days are counted, while the panel stays open.
  useNewDay(() => store().markStale())
  return null
}
