/*
 * Draws a card of placeholder rows, each a circle beside two text bars, while a list loads; the
 * label is what the status region is called.
 */
import { FEEDBACK_COPY } from './feedback-copy'
import { Skeleton } from './skeleton'

/**
 * Rows come from the indexes 0 to rows - 1, so the count must be a whole number, zero or more.
 */
export function ListSkeleton({ rows = 4, label = FEEDBACK_COPY.loading }: { rows?: number; label?: string }) {
  return (
    <div
      data-slot="list-skeleton"
      role="status"
      aria-label={label}
      className="flex flex-col overflow-hidden rounded-card bg-surface px-4 py-1 shadow-card"
    >
      {[...Array(rows).keys()].map((row) => (
        <div key={row} className="flex min-h-16 items-center gap-3 py-3">
          <Skeleton className="size-10 shrink-0 rounded-full" />
          <div className="flex flex-1 flex-col gap-2">
            <Skeleton className="h-4 w-2/5" />
            <Skeleton className="h-3 w-1/3" />
          </div>
        </div>
      ))}
    </div>
  )
}
