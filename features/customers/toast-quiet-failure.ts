import { isAppError, isNetworkError } from '@/core/errors/app-error'
import { getErrorMessage } from '@/core/errors/error-message'
import { showErrorToast } from '@/core/toast'

/** Tells of a failed write that the global handler passes over: a lost network, or a 409 that the request silenced. */
export function toastQuietFailure(error: unknown) {
  const isSilencedConflict = isAppError(error) && error.silent && error.statusCode === 409
  if (isNetworkError(error) || isSilencedConflict) void showErrorToast(getErrorMessage(error), 'customer-write')
}
