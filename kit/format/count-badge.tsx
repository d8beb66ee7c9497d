/*
 * Shows a positive count in a pill, cut off above `max`: by default 99 reads as itself and 100 as
 * ۹۹+.
 */
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import { formatNumberFa } from './numbers'

export interface CountBadgeProps extends Omit<ComponentProps<'span'>, 'children'> {
  count?: number | null
  max?: number
}

export function CountBadge({ count, max = 99, className, ...props }: CountBadgeProps) {
  // `!count` covers null, undefined, 0 and NaN, so an empty pill is not drawn.
  if (!count || count < 0) return null
  return (
    <span
      data-slot="count-badge"
      className={cn(
        'nums-price inline-flex min-h-5 min-w-5 shrink-0 items-center justify-center rounded-full px-1.5',
        'bg-attention font-bold text-micro text-on-attention leading-none',
        className,
      )}
      {...props}
    >
      {count > max ? `${formatNumberFa(max)}+` : formatNumberFa(count)}
    </span>
  )
}
