import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Skeleton } from '@/kit/feedback/skeleton'

/** As high as the rows of days that will take its place, so that nothing under it jumps. */
export function RowsSkeleton({ rows, twoLines = false }: { rows: number; twoLines?: boolean }) {
  return (
    <div
      role="status"
      aria-busy
      aria-label={FEEDBACK_COPY.loading}
      className="flex flex-col divide-y rounded-card bg-surface px-4 py-1 shadow-card"
    >
      {[...Array(rows).keys()].map((row) => (
        <div key={row} className="box-content flex min-h-5 flex-col justify-center gap-1.5 py-4">
          <Skeleton className="h-4 w-24" />
          {twoLines && <Skeleton className="h-3 w-44" />}
        </div>
      ))}
    </div>
  )
}
