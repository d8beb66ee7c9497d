/*
 * Stands in for the calendar while it loads: a status region labelled with the shared loading
 * text, holding eight rows of a short bar beside a tall block.
 */
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Skeleton } from '@/kit/feedback/skeleton'

const ROWS = [1, 2, 3, 4, 5, 6, 7, 8]

export function CalendarSkeleton() {
  return (
    <div
      data-slot="calendar-skeleton"
      role="status"
      aria-label={FEEDBACK_COPY.loading}
      className="flex flex-col gap-3 p-4"
    >
      {ROWS.map((row) => (
        <div key={row} className="flex gap-3">
          <Skeleton className="h-4 w-9" />
          <Skeleton className="h-16 flex-1" />
        </div>
      ))}
    </div>
  )
}
