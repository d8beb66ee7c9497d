import { failureEnvelopeOf, isAppError, isNetworkError, isRequestCanceled, statusOf } from '../errors/app-error'
import { ERROR_COPY } from '../errors/error-copy'
import { getErrorMessage } from '../errors/error-message'
import { isRecord } from '../is-record'
import { showErrorToast } from '../toast'
import { type Subscription, subscriptionFromFacts } from '../workspace/subscription'
import { updateSubscription } from '../workspace/update-subscription'
import { selectedWorkspaceId } from '../workspace/workspace-store'
import type { ApiFailure } from './envelope'

const SESSION_CODES: unknown[] = ['TOKEN_EXPIRED', 'INVALID_REFRESH_TOKEN', 'TOKEN_REVOKED']
const RATE_LIMIT_CODES = ['RATE_LIMITED', 'RATE_LIMIT_EXCEEDED']
const RATE_LIMIT_TOAST_GAP_MS = 5000

/** Each failure waits for the general toast, unless a caller tells of it first. */
const failures = new WeakMap<object, 'waiting' | 'told'>()
let lastRateLimitToastAt = 0

/** Call in the `catch` that tells the user: the general toast is then left out. `tellFailure` and `useSave` do. */
export function takeFailure(error: unknown) {
  if (isRecord(error)) failures.set(error, 'told')
}

/** The opposite, for whoever has taken a failure while it was not clear yet whether it is one. */
export function giveBackFailure(error: unknown) {
  if (isRecord(error)) failures.delete(error)
  void handleApiError(error)
}

/** A failure that ends the sign-in: it leads to the sign-in page, not to a toast. */
export function isSessionError(error: unknown): boolean {
  const code = failureEnvelopeOf(error)?.error?.code ?? (isRecord(error) ? error.code : undefined)
  return statusOf(error) === 401 || SESSION_CODES.includes(code)
}

function toastGenerally(error: object, code = '') {
  if (code === 'IDEMPOTENCY_IN_PROGRESS' || failures.get(error) === 'told') return
  takeFailure(error)
  if (!RATE_LIMIT_CODES.includes(code)) {
    // The server words its own refusals: "try again" would send the user in circles.
    const text = import('../errors/error-code-copy').then(({ ERROR_CODE_COPY }) => ERROR_CODE_COPY[code])
    void text.catch(() => undefined).then((known) => showErrorToast(known ?? getErrorMessage(error)))
  } else if (Date.now() - lastRateLimitToastAt >= RATE_LIMIT_TOAST_GAP_MS) {
    lastRateLimitToastAt = Date.now()
    void showErrorToast(ERROR_COPY.rateLimited)
  }
}

function withFailureFacts(stored: Subscription, failure: ApiFailure): Subscription {
  const daysRemaining = failure.daysRemaining ?? stored.daysRemaining
  const hasEnded = daysRemaining <= 0
  return {
    ...stored,
    planName: failure.planName || stored.planName,
    planNumber: failure.planNumber || stored.planNumber,
    daysRemaining,
    isActive: !hasEnded && stored.isActive,
    status: hasEnded ? 'expired' : stored.status,
    endDate: failure.expiryDate || stored.endDate,
  }
}

async function takeSubscriptionFacts(failure: ApiFailure, askedIn = selectedWorkspaceId()) {
  const { code, planName, planNumber, daysRemaining, expiryDate } = failure
  if (!planName && !planNumber && daysRemaining === undefined) return

  await updateSubscription(askedIn, ({ subscription, setSubscription }) => {
    if (subscription) {
      setSubscription(withFailureFacts(subscription, failure))
    } else if (code === 'NO_SUBSCRIPTION') {
      setSubscription(null)
    } else if (typeof daysRemaining === 'number') {
      const endDate = expiryDate || new Date().toISOString()
      setSubscription(
        subscriptionFromFacts({ planNumber, planName, daysRemaining, endDate, isActive: daysRemaining > 0 }),
      )
    }
  })
}

/** The one global reaction to a failed request: at most one toast, never for a read, nor for what a caller tells. */
export async function handleApiError(error: unknown): Promise<void> {
  const { silent, context } = isAppError(error) ? error : {}
  if (silent || isSessionError(error) || isRequestCanceled(error) || isNetworkError(error)) return
  if (isRecord(error)) {
    // It comes twice, from its resource client and as "api:error".
    if (failures.has(error)) return
    failures.set(error, 'waiting')
  }

  const failure = failureEnvelopeOf(error)?.error
  if (failure) await takeSubscriptionFacts(failure, context?.selectedWorkspaceId)
  // Later, because the caller's `catch` comes first: it may have better words.
  if (context?.method !== 'get') setTimeout(toastGenerally, 0, error, failure?.code)
}
