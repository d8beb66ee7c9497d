/*
 * Draws a heading row with room for a count and, at its far end, an action, and puts a description
 * below. `size` switches the height and the text styles together, while `as` changes only the
 * element, so the heading level can fit the page outline without altering the look.
 */
import type { ComponentProps, ElementType, ReactNode } from 'react'
import { CountBadge } from '@/kit/format/count-badge'
import { cn } from '@/kit/foundation/cn'

export interface SectionHeading {
  title: ReactNode
  /**
   * Zero shows no badge, the same as leaving it out.
   */
  count?: number
  action?: ReactNode
  description?: ReactNode
  as?: ElementType
  size?: 'sm' | 'lg'
}

/**
 * The native `title` is a string attribute, so it is taken out to let the heading be any node.
 */
export interface SectionHeaderProps extends SectionHeading, Omit<ComponentProps<'div'>, 'title' | 'children'> {
  headingId?: string
}

export function SectionHeader({
  title,
  count,
  action,
  description,
  as: Heading = 'h2',
  headingId,
  size = 'sm',
  className,
  ...props
}: SectionHeaderProps) {
  const large = size === 'lg'
  return (
    <div
      data-slot="section-header"
      data-size={size}
      className={cn('flex flex-col gap-0.5', large && 'pb-1', className)}
      {...props}
    >
      <div className={cn('flex items-center gap-2 large-text:flex-wrap', large ? 'min-h-8' : 'min-h-7')}>
        <Heading
          id={headingId}
          className={cn('min-w-0', large ? 'text-headline text-ink' : 'font-semibold text-caption text-ink-2')}
        >
          {title}
        </Heading>
        {count ? <CountBadge count={count} /> : null}
        {action && (
          <div className="relative ms-auto flex shrink-0 items-center gap-2 font-semibold text-caption text-ink large-text:max-w-full large-text:flex-wrap [&_a:not([data-slot])]:underline-offset-4 [&_a:not([data-slot])]:hover:underline">
            {action}
          </div>
        )}
      </div>
      {description && <p className="text-body-sm text-ink-2">{description}</p>}
    </div>
  )
}
