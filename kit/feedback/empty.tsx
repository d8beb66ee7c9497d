/*
 * Supplies the styled building blocks of a centred placeholder: an outer box, a header holding
 * media and text, and a content area for actions. The parts share no state and work in whatever
 * combination the caller nests them. Each spreads its props after its own attributes, so a caller
 * can replace even data-slot, as ErrorState does.
 */
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'

/**
 * Grows to fill a flex parent; the dashed style stays invisible until a caller adds a border
 * width.
 */
export function Empty({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      data-slot="empty"
      className={cn(
        'flex w-full min-w-0 flex-1 flex-col items-center justify-center gap-5 text-balance rounded-xl border-dashed px-6 py-10 text-center',
        className,
      )}
      {...props}
    />
  )
}

/**
 * Breaks long unbroken text anywhere, so it cannot push past the narrow column.
 */
export function EmptyHeader({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      data-slot="empty-header"
      className={cn('wrap-anywhere flex max-w-sm flex-col items-center gap-1', className)}
      {...props}
    />
  )
}

export interface EmptyMediaProps extends ComponentProps<'div'> {
  variant?: 'default' | 'icon'
}

/**
 * The icon variant adds a 12-unit circle with a muted icon colour; default leaves the media at its
 * own size.
 */
export function EmptyMedia({ variant = 'default', className, ...props }: EmptyMediaProps) {
  return (
    <div
      data-slot="empty-icon"
      data-variant={variant}
      className={cn(
        'mb-3 flex shrink-0 items-center justify-center',
        variant === 'icon' && 'icons-6 size-12 rounded-full bg-sunken text-ink-2',
        className,
      )}
      {...props}
    />
  )
}

export function EmptyTitle({ className, ...props }: ComponentProps<'div'>) {
  return <div data-slot="empty-title" className={cn('text-headline', className)} {...props} />
}

export function EmptyDescription({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      data-slot="empty-description"
      className={cn('text-body-sm text-ink-2 [&_a]:text-ink [&_a]:underline [&_a]:underline-offset-4', className)}
      {...props}
    />
  )
}

export function EmptyContent({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      data-slot="empty-content"
      className={cn('flex w-full min-w-0 max-w-sm flex-col items-center gap-3 text-balance text-sm', className)}
      {...props}
    />
  )
}
