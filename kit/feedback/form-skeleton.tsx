/*
 * Draws placeholder label and input pairs while a form loads, announced as one status by its
 * label.
 */
import { FEEDBACK_COPY } from './feedback-copy'
import { Skeleton } from './skeleton'

/**
 * The spread turns a count of 3 into the keys 0, 1 and 2; zero draws no pairs.
 */
export function FormSkeleton({ fields = 3, label = FEEDBACK_COPY.loading }: { fields?: number; label?: string }) {
  return (
    <div data-slot="form-skeleton" role="status" aria-label={label} className="flex flex-col gap-6 py-2">
      {[...Array(fields).keys()].map((field) => (
        <div key={field} className="flex flex-col gap-2">
          <Skeleton className="h-4 w-24" />
          <Skeleton className="h-12 w-full" />
        </div>
      ))}
    </div>
  )
}
