/*
 * Small status pieces shared by the receipt pages: a plain notice, a loading placeholder and the
 * outcome of a decision.
 */
import { Alert } from '@/kit/feedback/alert'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Skeleton } from '@/kit/feedback/skeleton'
import { bringIntoView } from '@/kit/foundation/bring-into-view'
import { REVIEW_COPY } from './review-copy'

export function ReviewNotice({ children }: { children: string }) {
  return <Alert role="status">{children}</Alert>
}

export function ReceiptSkeleton() {
  return <Skeleton role="status" aria-busy aria-label={FEEDBACK_COPY.loading} className="min-h-80 rounded-card" />
}

/** Why the last try failed, or else that there is nothing left to decide. */
export function DecisionNotice({ failure, reviewable }: { failure: string | null; reviewable: boolean }) {
  // A failure comes first, so a stale receipt shows the server's reason and not the general text.
  // With no failure and a decision still open, nothing is drawn.
  if (!failure) return !reviewable && <ReviewNotice>{REVIEW_COPY.decided}</ReviewNotice>
  // The ref is the same function on each render, so it runs when the alert appears, not on every
  // re-render.
  return (
    <Alert ref={bringIntoView} variant="destructive">
      {failure}
    </Alert>
  )
}
