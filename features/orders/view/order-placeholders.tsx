/*
 * Stands in for an order that cannot be shown: grey shapes while it loads, a message when it
 * failed or was not found.
 */
import { useRouter } from '@/core/router'
import { Button } from '@/kit/actions/button'
import { ErrorState } from '@/kit/feedback/error-state'
import { Skeleton } from '@/kit/feedback/skeleton'
import { VIEW_COPY } from './order-view-copy'

/**
 * The shapes follow the loaded header (avatar, name, meta line, round actions) and a card below,
 * so little jumps when the data arrives. Having no text, they need the label for screen readers.
 */
export function OrderSkeleton() {
  return (
    <div role="status" aria-label={VIEW_COPY.loading} className="flex flex-col items-center gap-3 pt-2">
      <Skeleton className="size-16 rounded-full" />
      <Skeleton className="h-7 w-40" />
      <Skeleton className="h-5 w-60" />
      <div className="flex gap-7 pt-3 pb-10">
        {[1, 2, 3, 4].map((action) => (
          <Skeleton key={action} className="size-13 rounded-full" />
        ))}
      </div>
      <Skeleton className="h-52 w-full rounded-card" />
    </div>
  )
}

/**
 * A text in `error` becomes the reason under the failure title; null means not found and shows the
 * hint. Both offer a retry.
 */
export function OrderNotFound({ error, onRetry }: { error: string | null; onRetry: () => void }) {
  const router = useRouter()
  return (
    <div className="flex flex-col items-center">
      <ErrorState
        title={error ? VIEW_COPY.failed : VIEW_COPY.notFound}
        body={error ?? VIEW_COPY.notFoundHint}
        onRetry={() => onRetry()}
        className="pb-2 md:pb-2"
      />
      <Button type="button" variant="text" onClick={() => router.back()}>
        {VIEW_COPY.back}
      </Button>
    </div>
  )
}
