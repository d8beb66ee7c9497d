/*
 * Builds a coloured message box from a container and optional title, description and action parts.
 * The container picks its colours by variant and publishes that variant as a data attribute, which
 * the description reads through the group class. Layout follows from what is inside: a direct svg
 * child opens an icon column, and an action reserves space at the end.
 */
import { cva, type VariantProps } from 'class-variance-authority'
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'

/**
 * With an svg as direct child, --text-column becomes 2, so the other children line up beside the
 * icon; otherwise it is auto and they share one column.
 */
const alertVariants = cva(
  [
    'group/alert icons-4 relative grid w-full grid-cols-1 gap-y-0.5 rounded-xl px-4 py-3 text-start text-body-sm has-data-[slot=alert-action]:pe-18',
    'has-[>svg]:grid-cols-[auto_minmax(0,1fr)] has-[>svg]:gap-x-2.5 [&>svg]:col-start-1 [&>svg]:mt-1',
    // Not a rule for "any sibling of an svg": with one in the sheet, Chromium restyles all that lies under the parent
    // of every element added anywhere, which was 598 elements for a turn of the calendar's day.
    '[--text-column:auto] *:col-start-(--text-column) has-[>svg]:[--text-column:2]',
  ],
  {
    variants: {
      variant: {
        default: 'bg-sunken text-ink',
        info: 'bg-info-soft text-ink [:where(&>svg)]:text-info',
        warning: 'bg-warning-soft text-ink [:where(&>svg)]:text-warning',
        destructive: 'bg-danger-soft text-danger',
      },
    },
  },
)

/**
 * Links carrying a data-slot are skipped, so components that render as links keep their own look.
 */
const LINKS =
  '[&_a:not([data-slot])]:underline [&_a:not([data-slot])]:underline-offset-4 [&_a:not([data-slot])]:hover:text-ink'

export interface AlertProps extends ComponentProps<'div'>, VariantProps<typeof alertVariants> {}

/**
 * Props are spread last, so a caller can replace the role, but overriding data-variant would
 * separate the description's colour from the box.
 */
export function Alert({ variant = 'default', className, ...props }: AlertProps) {
  return (
    <div
      data-slot="alert"
      data-variant={variant}
      role="alert"
      className={cn(alertVariants({ variant }), className)}
      {...props}
    />
  )
}

export function AlertTitle({ className, ...props }: ComponentProps<'div'>) {
  return <div data-slot="alert-title" className={cn('font-semibold', LINKS, className)} {...props} />
}

export function AlertDescription({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      data-slot="alert-description"
      className={cn(
        'text-pretty text-body-sm text-ink-2 group-data-[variant=destructive]/alert:text-danger',
        LINKS,
        className,
      )}
      {...props}
    />
  )
}

/**
 * Positioned absolutely, so it takes no grid cell; the container's extra end padding keeps text
 * from running under it.
 */
export function AlertAction({ className, ...props }: ComponentProps<'div'>) {
  return <div data-slot="alert-action" className={cn('absolute end-2.5 top-2.5', className)} {...props} />
}
