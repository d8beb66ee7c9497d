/*
 * Draws a button, or with `asChild` gives its looks and behaviour to the child element.
 * `buttonVariants` turns a variant and a size into classes, and is exported for elements that need
 * the looks alone. While `busy` is set, `Button` adds three things on top: dimming classes, props
 * that override the caller's, and a spinner before the children.
 */
import { cva, type VariantProps } from 'class-variance-authority'
import type { ComponentProps, MouseEvent } from 'react'
import { Spinner } from '@/kit/feedback/spinner'
import { cn } from '@/kit/foundation/cn'
import { type AsChildProps, Slot } from '@/kit/foundation/slot'

const TONAL =
  'bg-identity-soft text-identity-ink hover:bg-[color-mix(in_oklch,var(--color-identity-soft),var(--color-identity)_10%)] aria-expanded:bg-identity-soft'
/**
 * `outline` adds just a border colour to this. The base classes already give each button a
 * transparent 1 px border, so showing it does not change the size.
 */
const TEXT = 'text-ink hover:bg-sunken aria-expanded:bg-sunken'

/**
 * With enlarged text the fixed heights become minimum heights, so a wrapped label makes the button
 * grow instead of spilling out. `icon-sm` is 36 px wide at the default scale: 34 px inside its
 * border, plus 5 px on either side, gives a 44 px touch area, the same as the default `icon` size.
 * `section` falls back to the ink colour where `--sec-ink` is not set.
 */
export const buttonVariants = cva(
  [
    'pressable inline-flex shrink-0 select-none items-center justify-center whitespace-nowrap rounded-full',
    'large-text:max-w-full large-text:whitespace-normal large-text:text-balance large-text:text-center',
    'border border-transparent bg-clip-padding font-semibold [--press-scale:0.97] aria-[haspopup]:[--press-scale:1]',
    'disabled:pointer-events-none disabled:opacity-45',
    'aria-invalid:border-danger aria-invalid:ring-2 aria-invalid:ring-danger/30',
  ],
  {
    variants: {
      // Sizes come first, so that `link` can take their height and padding away again.
      size: {
        default:
          'icons-5 h-11 gap-2 px-5 text-control large-text:h-auto large-text:min-h-11 large-text:py-1 has-data-[icon=inline-start]:ps-4 has-data-[icon=inline-end]:pe-4',
        xs: 'touch-target icons-3.5 h-7 gap-1 px-3 text-xs large-text:h-auto large-text:min-h-7 large-text:py-1 has-data-[icon=inline-start]:ps-2 has-data-[icon=inline-end]:pe-2',
        sm: 'touch-target icons-4 h-9 gap-1.5 px-4 text-sm large-text:h-auto large-text:min-h-9 large-text:py-1 has-data-[icon=inline-start]:ps-3 has-data-[icon=inline-end]:pe-3',
        lg: 'icons-5 h-13 gap-2 px-7 text-base large-text:h-auto large-text:min-h-13 large-text:py-1 has-data-[icon=inline-start]:ps-6 has-data-[icon=inline-end]:pe-6',
        icon: 'icons-5 size-11',
        'icon-xs': 'icons-3.5 size-7',
        // The touch area is measured from inside the 1 px border.
        'icon-sm': 'icons-5 relative size-9 after:absolute after:-inset-[5px] after:rounded-full',
        'icon-lg': 'icons-6 size-13',
      },
      variant: {
        default: 'bg-action text-on-action hover:bg-action-press active:bg-action-press',
        tonal: TONAL,
        secondary: TONAL,
        neutral:
          'bg-sunken text-ink hover:bg-[color-mix(in_oklab,var(--color-sunken),var(--color-ink)_6%)] aria-expanded:bg-sunken',
        outline: [TEXT, 'border-line-control'],
        text: TEXT,
        ghost: TEXT,
        photo: 'bg-surface bg-clip-border text-ink shadow-overlay active:bg-sunken',
        section:
          'bg-[var(--sec-ink,var(--color-ink))] text-on-ink hover:bg-[color-mix(in_oklch,var(--sec-ink,var(--color-ink)),var(--color-ink)_12%)]',
        destructive:
          'bg-danger-soft text-danger hover:bg-[color-mix(in_oklch,var(--color-danger-soft),var(--color-danger)_12%)] focus-visible:outline-danger',
        link: 'h-auto px-0 text-ink underline underline-offset-4 [--press-scale:1] has-data-[icon=inline-start]:ps-0 has-data-[icon=inline-end]:pe-0',
      },
    },
    defaultVariants: { variant: 'default', size: 'default' },
  },
)

export interface ButtonProps extends ComponentProps<'button'>, VariantProps<typeof buttonVariants>, AsChildProps {
  /** Its action is under way: a spinner stands in place of its icon, and it takes no press. Outranks `disabled`. */
  busy?: boolean
}

// Not `disabled`, which would drop the focus. Preventing the click also stops a submit by Enter in a field.
const BUSY_PROPS = {
  disabled: undefined,
  'aria-busy': true,
  'aria-disabled': true,
  // Takes the place of the caller's `onClick`, which is therefore not called. The event still
  // bubbles, so a click handler on an ancestor does run.
  onClick: (click: MouseEvent) => click.preventDefault(),
}
/**
 * Hides icons that are direct children, except the first child and a trailing icon. With spinner,
 * start icon, label and end icon, the start icon goes and the spinner takes its place.
 */
const BUSY = 'cursor-default opacity-45 [--press-scale:1] [&>svg:not(:first-child,[data-icon=inline-end])]:hidden'

/**
 * The order of the spreads matters: the caller's props can replace the data attributes, and
 * `BUSY_PROPS` comes last so that it wins over `disabled` and `onClick`. No `type` is set, so
 * inside a form the button submits unless the caller passes `type="button"`.
 */
export function Button({
  variant = 'default',
  size = 'default',
  busy,
  asChild,
  className,
  children,
  ...props
}: ButtonProps) {
  // With `asChild` the child is passed on alone, without the spinner, because `Slot` needs a
  // single element to merge into.
  const Root = asChild ? Slot : 'button'
  return (
    <Root
      data-slot="button"
      data-variant={variant}
      data-size={size}
      className={cn(buttonVariants({ variant, size }), busy && BUSY, className)}
      {...props}
      {...(busy && BUSY_PROPS)}
    >
      {asChild ? (
        children
      ) : (
        <>
          {busy && <Spinner size="sm" data-icon="inline-start" aria-hidden />}
          {children}
        </>
      )}
    </Root>
  )
}
