/*
 * Draws a decorative circle around an icon, coloured by its section and tone. `aria-hidden` comes
 * after the caller's props, so they cannot turn it off and any meaning has to be written beside
 * the circle.
 */
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import type { SectionKey } from './section-key'

const SIZES = { sm: 'icons-4 size-8', md: 'icons-5 size-10', lg: 'icons-5.5 size-11' }

export interface IconCircleProps extends ComponentProps<'span'> {
  section?: SectionKey
  size?: keyof typeof SIZES
  tone?: 'navy' | 'section'
}

function colorsOf({ section, tone }: IconCircleProps) {
  // Tested first, so this section keeps its own colours even with the tone 'section'.
  if (section === 'vorli') return 'bg-vorli-soft text-vorli-ink'
  if (tone === 'section') return 'bg-[var(--sec,var(--color-action))] text-on-action'
  return 'bg-identity-soft text-identity-ink'
}

export function IconCircle({ section, size = 'md', tone, className, ...props }: IconCircleProps) {
  return (
    <span
      data-slot="icon-circle"
      data-section={section}
      className={cn(
        'inline-flex shrink-0 items-center justify-center rounded-full',
        SIZES[size],
        colorsOf({ section, tone }),
        className,
      )}
      {...props}
      aria-hidden
    />
  )
}
