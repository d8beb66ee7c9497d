import { Button } from '@/kit/actions/button'
import { Alert } from './alert'
import { FEEDBACK_COPY } from './feedback-copy'

/** Stands in for one section of a page that could not be read; a whole page has `ErrorState`. */
export function InlineRetryAlert({ message, onRetry }: { message: string; onRetry: () => void }) {
  return (
    <Alert variant="destructive" className="flex flex-wrap items-center justify-between gap-x-4 gap-y-2">
      <p>{message}</p>
      <Button type="button" variant="neutral" size="sm" className="bg-surface" onClick={() => onRetry()}>
        {FEEDBACK_COPY.retry}
      </Button>
    </Alert>
  )
}
