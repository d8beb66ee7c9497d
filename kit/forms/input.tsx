/*
 * Puts a native `input` in the shared field box; props are spread last, so a caller can replace
 * any default but the classes, which are combined.
 */
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import { FIELD_BOX } from './control-styles'

export function Input({ className, ...props }: ComponentProps<'input'>) {
  return (
    <input
      data-slot="input"
      className={cn(
        FIELD_BOX,
        'h-12 px-3.5 py-1 disabled:pointer-events-none',
        'file:me-3 file:mt-1.5 file:inline-flex file:h-7 file:border-0 file:bg-transparent file:font-medium file:text-ink file:text-sm',
        className,
      )}
      {...props}
    />
  )
}
