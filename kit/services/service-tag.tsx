/*
 * Draws a service name as a pill tinted with the service's colour. `withTagColor` puts the colour
 * into `--tag`, and both the ground and the dot read it from there. A missing colour is therefore
 * replaced in one place, and the two cannot differ.
 */
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import { ServiceDot } from './service-dot'
import { withTagColor } from './tag-color'

interface ServiceTagProps extends Omit<ComponentProps<'span'>, 'color'> {
  color?: string | null
  /** Pales the colour and greys the name, which stays readable as it would not under opacity. */
  faded?: boolean
}

/**
 * `style` is merged after `--tag`, so a caller's own `--tag` wins over `color`.
 */
export function ServiceTag({ color, faded, className, style, children, ...props }: ServiceTagProps) {
  return (
    <span
      data-slot="service-tag"
      className={cn(
        'inline-flex min-h-6 max-w-full items-center gap-1.5 rounded-full px-2.5 font-semibold text-caption',
        faded
          ? 'bg-[color-mix(in_oklch,var(--tag)_9%,var(--color-surface))] text-ink-2'
          : 'bg-[color-mix(in_oklch,var(--tag)_15%,var(--color-surface))] text-ink',
        className,
      )}
      style={withTagColor(color, style)}
      {...props}
    >
      <ServiceDot color="var(--tag)" className={faded ? 'opacity-60' : undefined} />
      <span dir="auto" className="truncate">
        {children}
      </span>
    </span>
  )
}
