/*
 * Lays out a heading with an optional action at its end and an optional description below. The row
 * has a minimum height, so a short title takes the same room with or without a small action.
 */
import type { ComponentProps, ElementType, ReactNode } from 'react'
import { cn } from '@/kit/foundation/cn'

export interface PageTitleProps extends Omit<ComponentProps<'div'>, 'title' | 'children'> {
  title: ReactNode
  description?: ReactNode
  action?: ReactNode
  /**
   * Another level suits a title that is not the page's main heading.
   */
  as?: ElementType
}

/**
 * `as` is renamed with a capital because JSX takes a lower-case tag for an HTML element.
 */
export function PageTitle({ title, description, action, as: Heading = 'h1', className, ...props }: PageTitleProps) {
  return (
    <div data-slot="page-title" className={cn('flex flex-col gap-1', className)} {...props}>
      <div className="flex min-h-10 items-center justify-between gap-3 large-text:flex-wrap">
        <Heading className="min-w-0 text-ink text-title-1">{title}</Heading>
        {action && (
          <div className="flex shrink-0 items-center gap-2 large-text:shrink large-text:flex-wrap">{action}</div>
        )}
      </div>
      {description && <p className="text-body-sm text-ink-2">{description}</p>}
    </div>
  )
}
