import type { ReactNode } from 'react'
import { cn } from '@/kit/foundation/cn'

/** Leads a `ListRow` of size "avatar" with the divider inset "time". */
export function TimeBlock({
  time,
  duration,
  className,
}: {
  time: ReactNode
  duration?: ReactNode
  className?: string
}) {
  return (
    <span data-slot="time-block" className={cn('nums-tabular flex w-14 shrink-0 flex-col', className)}>
      <span className="whitespace-nowrap font-extrabold text-headline/tight text-ink">{time}</span>
      {duration && <span className="text-ink-3 text-micro">{duration}</span>}
    </span>
  )
}
