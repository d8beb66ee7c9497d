/*
 * Tells the reader that something could not be loaded and offers to try again. The caller names
 * what failed and owns the retry; nothing is refetched here.
 */
import { Button } from '@/kit/actions/button'
import { Alert, AlertDescription, AlertTitle } from '@/kit/feedback/alert'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'

const LOAD_ERROR_COPY = {
  // The name comes first in the sentence, so it must read well as its opening words.
  title: (what: string) => `${what} دریافت نشد`,
  advice: 'اینترنت را بررسی کنید و دوباره امتحان کنید.',
}

/**
 * onRetry is called without the click event, so a caller may pass a function whose optional
 * parameters mean something else.
 */
export function SurveysLoadError({ what, onRetry }: { what: string; onRetry: () => void }) {
  return (
    <Alert variant="destructive">
      <AlertTitle>{LOAD_ERROR_COPY.title(what)}</AlertTitle>
      <AlertDescription className="flex flex-col items-start gap-3 pb-1">
        <p>{LOAD_ERROR_COPY.advice}</p>
        <Button type="button" variant="neutral" size="sm" className="bg-surface" onClick={() => onRetry()}>
          {FEEDBACK_COPY.retry}
        </Button>
      </AlertDescription>
    </Alert>
  )
}
