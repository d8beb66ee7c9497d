import { type ComponentType, useEffect, useState } from 'react'
import { ErrorState } from '@/kit/feedback/error-state'
import { Skeleton } from '@/kit/feedback/skeleton'
import { cn } from '@/kit/foundation/cn'
import type { PersianCalendarProps } from './persian-calendar'

const LAZY_CALENDAR_COPY = { loadFailed: 'تقویم بارگذاری نشد' }

let loadedCalendar: ComponentType<PersianCalendarProps> | undefined

/** Fetches the month grid when first shown. A failed fetch stays in here: thrown, it would take a filled form along. */
export function LazyPersianCalendar(props: PersianCalendarProps) {
  const [Grid, setGrid] = useState(() => loadedCalendar)
  const [hasFailed, setHasFailed] = useState(false)

  useEffect(() => {
    if (Grid || hasFailed) return
    import('./persian-calendar').then(
      ({ PersianCalendar }) => {
        loadedCalendar = PersianCalendar
        setGrid(() => PersianCalendar)
      },
      () => setHasFailed(true),
    )
  }, [Grid, hasFailed])

  if (Grid) return <Grid {...props} />
  if (hasFailed) return <ErrorState title={LAZY_CALENDAR_COPY.loadFailed} onRetry={() => setHasFailed(false)} />
  return (
    <div aria-busy className={cn('flex flex-col gap-4 p-3 [--cell-size:2rem]', props.className)}>
      <Skeleton className="h-(--cell-size) rounded-full" />
      <Skeleton className="h-70 w-full md:w-77" />
    </div>
  )
}
