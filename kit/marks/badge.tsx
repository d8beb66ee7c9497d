/*
 * Draws a small pill whose colours come from one named variant. The status variants borrow the
 * shared soft tones, so a change to a tone reaches them too. With `asChild` the classes and data
 * attributes are handed to `Slot` instead of a span.
 */
import { cva, type VariantProps } from 'class-variance-authority'
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import { type AsChildProps, Slot } from '@/kit/foundation/slot'
import { SOFT_TONE_CLASSES } from './status-tone'

const TONAL = 'bg-identity-soft text-identity-ink'

/**
 * The `[a&]:hover` classes work only when the badge itself is a link, so a plain span does not
 * react to the pointer; `ghost` reacts on any element.
 */
export const badgeVariants = cva(
  [
    'icons-3.5 inline-flex min-h-6 w-fit shrink-0 items-center justify-center gap-1 overflow-hidden whitespace-nowrap rounded-full',
    'large-text:max-w-full large-text:whitespace-normal',
    'border border-transparent px-2.5 font-semibold text-xs transition-colors aria-invalid:border-danger [&>svg]:size-3.5',
  ],
  {
    variants: {
      variant: {
        default: 'bg-sunken text-ink [a&]:hover:bg-line',
        secondary: TONAL,
        tonal: TONAL,
        brand: SOFT_TONE_CLASSES.brand,
        neutral: 'bg-sunken text-ink-2',
        success: SOFT_TONE_CLASSES.success,
        warning: SOFT_TONE_CLASSES.warning,
        info: SOFT_TONE_CLASSES.info,
        destructive: SOFT_TONE_CLASSES.danger,
        outline: 'border-line-control text-ink [a&]:hover:bg-sunken',
        ghost: 'text-ink-2 hover:bg-sunken',
        link: 'text-ink underline underline-offset-4',
        'status-pending': SOFT_TONE_CLASSES.warning,
        'status-booked': SOFT_TONE_CLASSES.success,
        'status-in-progress': SOFT_TONE_CLASSES.info,
        'status-completed': SOFT_TONE_CLASSES.neutral,
        'status-cancelled': SOFT_TONE_CLASSES.danger,
        'status-draft': SOFT_TONE_CLASSES.neutral,
      },
    },
    defaultVariants: { variant: 'default' },
  },
)

/**
 * `VariantProps` also admits null and undefined, which are removed here.
 */
export type BadgeVariant = NonNullable<VariantProps<typeof badgeVariants>['variant']>

export interface BadgeProps extends ComponentProps<'span'>, AsChildProps {
  variant?: BadgeVariant
}

/**
 * The default is repeated here because `data-variant` needs the name as well, and `cva` applies
 * its own default only to the classes.
 */
export function Badge({ variant = 'default', asChild, className, ...props }: BadgeProps) {
  const Root = asChild ? Slot : 'span'
  return (
    <Root data-slot="badge" data-variant={variant} className={cn(badgeVariants({ variant }), className)} {...props} />
  )
}
