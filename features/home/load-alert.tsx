/*
 * Turns a failed load into an alert with a retry button. The text comes from the error when it has
 * one, else from the fallback.
 */
import { getErrorMessage } from '@/core/errors/error-message'
import { Button } from '@/kit/actions/button'
import { Alert, AlertDescription, AlertTitle } from '@/kit/feedback/alert'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'

interface LoadAlertProps {
  title: string
  error: unknown
  /** Said when the error has no words of its own. */
  fallback: string
  /**
   * Shows the button as busy while the caller reads again.
   */
  isRetrying: boolean
  /**
   * May return a promise; the result is ignored, and the click event is not passed on.
   */
  onRetry: () => unknown
}

export function LoadAlert({ title, error, fallback, isRetrying, onRetry }: LoadAlertProps) {
  return (
    <Alert variant="destructive">
      <AlertTitle>{title}</AlertTitle>
      <AlertDescription>{getErrorMessage(error, fallback)}</AlertDescription>
      <Button
        type="button"
        variant="neutral"
        size="sm"
        busy={isRetrying}
        onClick={() => onRetry()}
        className="mt-2 w-fit bg-surface"
      >
        {FEEDBACK_COPY.retry}
      </Button>
    </Alert>
  )
}
