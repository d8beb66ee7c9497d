/*
 * Splits the Persian calendar into a chunk of its own, with a skeleton while it loads and a retry
 * when loading fails.
 */
import { lazyPart } from '@/core/lazy-part'
import { ErrorState } from '@/kit/feedback/error-state'
import { Skeleton } from '@/kit/feedback/skeleton'
import { cn } from '@/kit/foundation/cn'

const LAZY_CALENDAR_COPY = { loadFailed: 'تقویم بارگذاری نشد' }

/** The month grid, fetched when first shown. */
export const LazyPersianCalendar = lazyPart(() => import('./persian-calendar').then((code) => code.PersianCalendar), {
  // Padding, gap and width follow the real calendar, which limits the jump when it arrives.
  Waiting: ({ className }) => (
    <div aria-busy className={cn('flex flex-col gap-4 p-3 [--cell-size:2rem]', className)}>
      <Skeleton className="h-(--cell-size) rounded-full" />
      <Skeleton className="h-70 w-full md:w-77" />
    </div>
  ),
  Failed: ({ onRetry }) => <ErrorState title={LAZY_CALENDAR_COPY.loadFailed} onRetry={onRetry} />,
})
