/*
 * Draws a placeholder in the rough shape of the loaded page, one tall card and two groups of rows,
 * and announces it to screen readers as loading.
 */
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Skeleton } from '@/kit/feedback/skeleton'

/**
 * The counts double as React keys, so they must differ.
 */
const ROWS_PER_GROUP = [3, 2]

export function NotificationSettingsSkeleton() {
  return (
    <div role="status" aria-busy aria-label={FEEDBACK_COPY.loading} className="flex flex-col gap-6">
      <Skeleton className="h-36 rounded-card" />
      {ROWS_PER_GROUP.map((rows) => (
        <div key={rows} className="flex flex-col gap-2">
          <Skeleton className="my-1.5 h-4 w-20" />
          <div className="flex flex-col gap-4 rounded-card bg-surface p-4 shadow-card">
            {[...Array(rows).keys()].map((row) => (
              <Skeleton key={row} className="h-20" />
            ))}
          </div>
        </div>
      ))}
    </div>
  )
}
