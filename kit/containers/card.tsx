/*
 * Provides a card and the parts to fill it, all plain elements with styles. `Card` sets
 * `--card-padding` according to its size, and header, content and footer read it for their sides,
 * so one prop changes the spacing of the whole card. These parts therefore belong inside a `Card`,
 * which is where the variable gets its value.
 */
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'

export interface CardProps extends ComponentProps<'div'> {
  /**
   * "sm" pads by 4 spacing units and parts the children by 3, in place of 5 and 4. With Tailwind's
   * usual unit of 0.25rem the padding is 1rem instead of 1.25rem.
   */
  size?: 'default' | 'sm'
}

/** The card pads its top and bottom, its parts their sides: a picture or table can run from edge to edge. */
export function Card({ size = 'default', className, ...props }: CardProps) {
  return (
    <div
      data-slot="card"
      data-size={size}
      className={cn(
        'flex flex-col overflow-hidden rounded-card bg-surface py-(--card-padding) text-body text-ink shadow-card',
        'has-[>img:first-child]:pt-0 [&>img:first-child]:rounded-t-card [&>img:last-child]:rounded-b-card',
        size === 'sm' ? 'gap-3 [--card-padding:--spacing(4)]' : 'gap-4 [--card-padding:--spacing(5)]',
        className,
      )}
      {...props}
    />
  )
}

/**
 * The column for an action and the explicit second row appear only when a `CardAction` or
 * `CardDescription` is inside. Both are found by `data-slot`, so overriding that attribute on them
 * breaks the layout.
 */
export function CardHeader({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      data-slot="card-header"
      className={cn(
        '@container/card-header grid auto-rows-min grid-cols-1 items-start gap-x-3 gap-y-0.5 rounded-t-card px-(--card-padding)',
        'has-data-[slot=card-action]:grid-cols-[minmax(0,1fr)_auto] has-data-[slot=card-description]:grid-rows-[auto_auto]',
        className,
      )}
      {...props}
    />
  )
}

export function CardTitle({ className, ...props }: ComponentProps<'div'>) {
  return <div data-slot="card-title" className={cn('text-headline', className)} {...props} />
}

export function CardDescription({ className, ...props }: ComponentProps<'div'>) {
  return <div data-slot="card-description" className={cn('text-body-sm text-ink-2', className)} {...props} />
}

/**
 * Placed by the grid of `CardHeader`, so it has no effect on the layout elsewhere. It spans two
 * rows to stand beside both title and description.
 */
export function CardAction({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      data-slot="card-action"
      className={cn('col-start-2 row-span-2 row-start-1 self-start justify-self-end', className)}
      {...props}
    />
  )
}

/**
 * Adds side padding only; the space above and below comes from the card's gap and padding.
 */
export function CardContent({ className, ...props }: ComponentProps<'div'>) {
  return <div data-slot="card-content" className={cn('px-(--card-padding)', className)} {...props} />
}

export function CardFooter({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      data-slot="card-footer"
      className={cn('flex items-center gap-2 rounded-b-card px-(--card-padding)', className)}
      {...props}
    />
  )
}
