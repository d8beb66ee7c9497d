/*
 * Draws a progress bar whose fill is a percentage, while assistive technology hears it on the
 * scale of max.
 */
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'

export interface ProgressProps extends Omit<ComponentProps<'div'>, 'children'> {
  /** The fill, in percent. */
  value?: number | null
  /** The scale that screen readers are told; the fill stays a percentage. */
  max?: number
}

export function Progress({ value, max = 100, className, ...props }: ProgressProps) {
  // Null, undefined and NaN count as 0, and 150 is cut to 100. For the announced value, 50 percent
  // with a max of 8 gives 400 / 100, so 4, kept to two decimals.
  const percent = Math.min(100, Math.max(0, value || 0))
  return (
    <div
      data-slot="progress"
      role="progressbar"
      aria-valuemin={0}
      aria-valuemax={max}
      aria-valuenow={Math.round(percent * max) / 100}
      className={cn('h-3 w-full overflow-hidden rounded-full bg-sunken', className)}
      {...props}
    >
      <div
        data-slot="progress-indicator"
        className="h-full rounded-full bg-brand transition-[width] duration-slow"
        style={{ width: `${percent}%` }}
      />
    </div>
  )
}
