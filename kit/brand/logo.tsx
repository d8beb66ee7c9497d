import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import { BRAND_CREAM, BRAND_DRAWINGS, BRAND_INK } from './brand-drawings'

const FILLS = { auto: 'currentColor', light: BRAND_CREAM, dark: BRAND_INK }

interface LogoProps extends ComponentProps<'svg'> {
  type: keyof typeof BRAND_DRAWINGS
  /** "auto" contrasts with the surface in either theme; the other two keep their colour. */
  variant?: keyof typeof FILLS
  surface?: 'default' | 'primary'
}

/** Drawn inline, so it shows with the first paint and without a network. Sized by the caller's classes. */
export function Logo({ type, variant = 'auto', surface = 'default', className, ...props }: LogoProps) {
  const { label, viewBox, path } = BRAND_DRAWINGS[type]
  return (
    <svg
      data-slot="logo"
      role="img"
      aria-label={label}
      viewBox={viewBox}
      className={cn('block max-w-full', surface === 'primary' ? 'text-on-action' : 'text-ink', className)}
      {...props}
    >
      <path d={path} fill={FILLS[variant]} />
    </svg>
  )
}
