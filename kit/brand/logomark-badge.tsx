/*
 * Centres the logomark in a small rounded tile of the primary colour. `surface="primary"` gives
 * the mark the text colour for that ground, and `logoClassName` reaches the mark, not the tile.
 */
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import { Logo } from './logo'

interface LogomarkBadgeProps extends ComponentProps<'span'> {
  logoClassName?: string
}

export function LogomarkBadge({ className, logoClassName, ...props }: LogomarkBadgeProps) {
  return (
    <span
      data-slot="logomark-badge"
      className={cn('grid size-8 shrink-0 place-items-center overflow-hidden rounded-md bg-primary', className)}
      {...props}
    >
      <Logo type="logomark" surface="primary" className={cn('size-5', logoClassName)} />
    </span>
  )
}
