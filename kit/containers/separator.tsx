/*
 * Draws a thin line, horizontal unless told otherwise, that assistive technology meets only when
 * `decorative` is false.
 */
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'

export interface SeparatorProps extends ComponentProps<'div'> {
  orientation?: 'horizontal' | 'vertical'
  decorative?: boolean
}

export function Separator({ orientation, decorative = true, className, ...props }: SeparatorProps) {
  const vertical = orientation === 'vertical'
  // A separator is horizontal by default in ARIA, so only the vertical one states its orientation.
  // A caller's own role still wins, as props are spread later.
  const semantics: ComponentProps<'div'> = decorative
    ? { role: 'none' }
    : { role: 'separator', 'aria-orientation': vertical ? 'vertical' : undefined }

  return (
    <div
      data-slot="separator"
      data-orientation={vertical ? 'vertical' : 'horizontal'}
      className={cn('shrink-0 bg-line', vertical ? 'w-px self-stretch' : 'h-px w-full', className)}
      {...semantics}
      {...props}
    />
  )
}
