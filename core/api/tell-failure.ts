import { isAppError, isNetworkError, isRequestCanceled } from '../errors/app-error'
import { ERROR_COPY } from '../errors/error-copy'
import { getErrorMessage } from '../errors/error-message'
import { showErrorToast } from '../toast'
import { handleApiError, isSessionError, takeFailure } from './handle-api-error'
import { isIdempotencyInProgressError } from './idempotency'

/** What has not been done; the reason, if one is known, is told beside it. A function words both. */
export type FailureWords = string | ((error: unknown) => string)

/** The reason alone, and these words only where none is known. */
export const reasonOr = (fallback: string) => (error: unknown) => getErrorMessage(error, fallback)

/** What `handleApiError` says nothing about. */
const isPassedOver = (error: unknown) =>
  isNetworkError(error) ||
  isIdempotencyInProgressError(error) ||
  (isAppError(error) && (error.silent || error.context?.method === 'get'))

/**
 * For the `catch` of a write: the user is told exactly once, whatever went wrong. Words take the place of the general
 * toast; without them a refusal is left to that one, which has a text for each code. Under the id the next try's failure
 * takes the place of the last one's, which no longer holds. Returns the id of the toast, if it is this one's own.
 */
export function tellFailure(error: unknown, words?: FailureWords, toastId?: string) {
  if (isSessionError(error) || isRequestCanceled(error)) return
  if (!words && !isPassedOver(error)) {
    void handleApiError(error)
    return
  }
  takeFailure(error)
  const reason = getErrorMessage(error)
  const title = typeof words === 'function' ? words(error) : (words ?? reason)
  const what = typeof words === 'string' ? words : ''
  const hasReason = what !== '' && reason !== ERROR_COPY.unknown
  const id = toastId ?? `failed:${what}`
  void showErrorToast(title, id, hasReason ? reason : undefined)
  return id
}
