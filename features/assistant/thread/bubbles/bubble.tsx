/*
 * Provides the coloured frame of a message and the padded body inside it. The frame's variant sets
 * --bubble-bg and --bubble-hover as CSS variables, and the body and the tail read them, so a new
 * variant has to set both. Some variants and the tail's corner style the body through its
 * data-slot, which works only while BubbleContent is a direct child of Bubble.
 */
import { cva, type VariantProps } from 'class-variance-authority'
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import { type AsChildProps, Slot } from '@/kit/foundation/slot'
import type { MessageAlign } from './message'

/** Body and tail both take their colour from --bubble-bg. */
export const bubbleVariants = cva(
  'group/bubble relative flex w-fit min-w-0 max-w-[80%] flex-col data-[align=end]:self-end group-data-[align=end]/message:self-end',
  {
    variants: {
      variant: {
        default:
          'text-on-ink [--bubble-bg:var(--color-ink)] [--bubble-hover:color-mix(in_oklab,var(--color-ink)_80%,transparent)]',
        secondary:
          'text-identity-ink [--bubble-bg:var(--color-identity-soft)] [--bubble-hover:color-mix(in_oklab,var(--bubble-bg),var(--color-identity)_10%)]',
        muted:
          'text-ink [--bubble-bg:var(--color-sunken)] [--bubble-hover:color-mix(in_oklab,var(--bubble-bg),var(--color-ink)_6%)]',
        tinted:
          'text-ink [--bubble-bg:var(--color-vorli-soft)] [--bubble-hover:color-mix(in_oklab,var(--bubble-bg),var(--color-vorli)_14%)]',
        outline:
          '[--bubble-bg:transparent] [--bubble-hover:var(--color-sunken)] *:data-[slot=bubble-content]:border-line',
        ghost:
          'max-w-full [--bubble-bg:transparent] [--bubble-hover:var(--color-sunken)] *:data-[slot=bubble-content]:rounded-none *:data-[slot=bubble-content]:p-0',
        destructive:
          'text-danger [--bubble-bg:var(--color-danger-soft)] [--bubble-hover:color-mix(in_oklab,var(--bubble-bg),var(--color-danger)_12%)]',
      },
    },
    defaultVariants: { variant: 'default' },
  },
)

// The tail is drawn pointing right; it overlaps the body by 4 px, which fills the small corner.
const TAILS = {
  start: { corner: '*:data-[slot=bubble-content]:rounded-es-xs', place: '-start-1.5 ltr:-scale-x-100' },
  end: { corner: '*:data-[slot=bubble-content]:rounded-ee-xs', place: '-end-1.5 rtl:-scale-x-100' },
}

interface BubbleProps extends ComponentProps<'div'>, VariantProps<typeof bubbleVariants> {
  /**
   * Picks the side of the tail as well. A surrounding Message with align "end" moves the bubble to
   * the end but does not reach this prop, so both need the same value for the tail to sit on the
   * right side.
   */
  align?: MessageAlign
  tail?: boolean
}

export function Bubble({ variant = 'default', align = 'start', tail, className, children, ...props }: BubbleProps) {
  // A ghost bubble has a transparent background and no padding, so there is no body for a tail to
  // grow from. For the others the drawing is mirrored by side and direction: left to right, an
  // "end" tail is used as drawn and a "start" tail is flipped; right to left it is the other way
  // round.
  const hasTail = tail === true && variant !== 'ghost'
  return (
    <div
      data-slot="bubble"
      data-variant={variant}
      data-align={align}
      data-tail={hasTail || undefined}
      className={cn(bubbleVariants({ variant }), hasTail && TAILS[align].corner, className)}
      {...props}
    >
      {children}
      {hasTail && (
        <svg
          aria-hidden="true"
          viewBox="0 0 10 16"
          className={cn('pointer-events-none absolute bottom-0 h-4 w-2.5 fill-(--bubble-bg)', TAILS[align].place)}
        >
          <path d="M0 0h4c0 7 1.6 11.5 5.6 14.6.7.6.3 1.4-.6 1.4H0Z" />
        </svg>
      )}
    </div>
  )
}

/**
 * With asChild the look goes onto the caller's own element. The hover colour and the transition
 * apply only if that element is a link or a button, so a plain body does not react to the mouse.
 */
export function BubbleContent({ asChild, className, ...props }: ComponentProps<'div'> & AsChildProps) {
  const Root = asChild ? Slot : 'div'
  return (
    <Root
      data-slot="bubble-content"
      className={cn(
        'wrap-anywhere min-w-0 rounded-card border border-transparent bg-(--bubble-bg) px-3.5 py-2 text-body leading-6',
        '[&:is(a,button)]:text-start [&:is(a,button)]:transition-colors [&:is(a,button)]:hover:bg-(--bubble-hover)',
        className,
      )}
      {...props}
    />
  )
}
