import { toastQuietFailure } from '@/core/api/toast-quiet-failure'
import { isAppError } from '@/core/errors/app-error'
import { getErrorMessage } from '@/core/errors/error-message'
import { toast } from '@/kit/feedback/toast'

/** Tells of a failed write once: the client has toasted a refusal already, but not a lost network or its own words. */
export function showEditorError(error: unknown, fallback: string) {
  if (isAppError(error)) toastQuietFailure(error, fallback)
  else toast.error(getErrorMessage(error, fallback))
}
