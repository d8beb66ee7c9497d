/*
 * Draws a 56 px circle in the action colours around the caller's icon, or gives that look to the
 * child element with `asChild`.
 */
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import { type AsChildProps, Slot } from '@/kit/foundation/slot'

/** The round add button. The caller places it and gives it an `aria-label`. */
export function Fab({ asChild, className, ...props }: ComponentProps<'button'> & AsChildProps) {
  const Root = asChild ? Slot : 'button'
  // The remaining props are spread last, so a caller can replace even `data-slot`.
  return (
    <Root
      data-slot="fab"
      className={cn(
        'pressable icons-6 inline-flex size-14 shrink-0 select-none items-center justify-center rounded-full [--press-scale:0.94]',
        'bg-action text-on-action shadow-fab hover:bg-action-press disabled:pointer-events-none disabled:opacity-45',
        className,
      )}
      {...props}
    />
  )
}
