import { isAppError, isNetworkError, isRequestCanceled } from '../errors/app-error'
import { getErrorMessage } from '../errors/error-message'
import { showErrorToast } from '../toast'
import { handleApiError, isSessionError } from './handle-api-error'

/** The reason of a new try takes the place of the last one's, which no longer holds. */
const TOAST_ID = 'failed-write'

/**
 * For the `catch` of a write: the user is told exactly once, whatever went wrong. The global handler tells of a
 * refusal; what it passes over (a lost network, a silent request, a read on the way) is told here, as
 * `getErrorMessage` words it.
 */
export function toastQuietFailure(error: unknown, fallback?: string) {
  if (isSessionError(error) || isRequestCanceled(error)) return
  const isPassedOver = isNetworkError(error) || (isAppError(error) && (error.silent || error.context?.method === 'get'))
  void (isPassedOver ? showErrorToast(getErrorMessage(error, fallback), TOAST_ID) : handleApiError(error))
}
