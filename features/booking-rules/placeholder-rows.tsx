/*
 * Draws the requested number of skeleton bars inside one loading status, so the wait is announced
 * once, not per bar.
 */
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Skeleton } from '@/kit/feedback/skeleton'

export function PlaceholderRows({ rows }: { rows: number }) {
  return (
    <div role="status" aria-busy aria-label={FEEDBACK_COPY.loading} className="flex flex-col gap-2">
      {[...Array(rows).keys()].map((row) => (
        <Skeleton key={row} className="h-12 w-full" />
      ))}
    </div>
  )
}
