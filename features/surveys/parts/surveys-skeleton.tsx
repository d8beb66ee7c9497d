/*
 * Draws placeholder blocks as one labelled loading status; the third block appears unless the
 * caller asks for two.
 */
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Skeleton } from '@/kit/feedback/skeleton'

export function SurveysSkeleton({ blocks = 3 }: { blocks?: 2 | 3 }) {
  return (
    <div role="status" aria-label={FEEDBACK_COPY.loading} className="flex flex-col gap-4">
      <Skeleton className="h-20 rounded-2xl" />
      <Skeleton className="h-36 rounded-2xl" />
      {blocks === 3 && <Skeleton className="h-36 rounded-2xl" />}
    </div>
  )
}
