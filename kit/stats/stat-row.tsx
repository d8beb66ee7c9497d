import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'

/** Figures side by side, one equal column for each `StatTile`. */
export function StatRow({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      data-slot="stat-row"
      className={cn(
        'grid auto-cols-fr grid-flow-col border-line border-y *:not-last:pe-2 *:not-first:border-line *:not-first:border-s *:not-first:ps-3',
        className,
      )}
      {...props}
    />
  )
}
