/*
 * Draws a small disc with a label beside it. The tone sets the text colour, and the disc takes the
 * same colour through `bg-current`, so it needs no colour table of its own.
 */
import { cva } from 'class-variance-authority'
import type { ComponentProps, ReactNode } from 'react'
import { cn } from '@/kit/foundation/cn'
import type { StatusTone } from './status-tone'

export const statusDotVariants = cva('inline-flex items-center gap-1.5 whitespace-nowrap font-semibold text-xs', {
  variants: {
    tone: {
      success: 'text-success',
      warning: 'text-warning',
      info: 'text-info',
      neutral: 'text-neutral',
      danger: 'text-danger',
      brand: 'text-brand-ink',
    } satisfies Record<StatusTone, string>,
  },
  defaultVariants: { tone: 'neutral' },
})

export interface StatusDotProps extends Omit<ComponentProps<'span'>, 'children'> {
  tone?: StatusTone
  label: ReactNode
  /** Only screen readers get the label. */
  labelHidden?: boolean
}

export function StatusDisc() {
  return <span aria-hidden className="size-[7px] shrink-0 rounded-full bg-current" />
}

/**
 * A label for screen readers only is positioned absolutely, so the root becomes `relative` to hold
 * it; otherwise it would be placed against some ancestor further out.
 */
export function StatusDot({ tone, label, labelHidden, className, ...props }: StatusDotProps) {
  return (
    <span
      data-slot="status-dot"
      className={cn(statusDotVariants({ tone }), labelHidden && 'relative', className)}
      {...props}
    >
      <StatusDisc />
      <span className={labelHidden ? 'sr-only' : undefined}>{label}</span>
    </span>
  )
}
