/*
 * Draws a button that stays pressed or not, on Base UI's toggle, which marks the state with
 * data-pressed for the styles. A click reaches the caller first and then the primitive, which
 * flips the state and reports the new one.
 */
import { Toggle as Primitive } from '@base-ui/react/toggle'
import { cva, type VariantProps } from 'class-variance-authority'
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'

/**
 * Under large-text each fixed height gives way to the same figure as a minimum, such as h-11 to
 * min-h-11, so that a wrapped label can make the button taller.
 */
export const toggleVariants = cva(
  [
    'icons-4 inline-flex select-none items-center justify-center gap-1.5 whitespace-nowrap rounded-full border font-medium text-ink text-sm',
    'large-text:h-auto large-text:whitespace-normal large-text:py-1 large-text:text-balance',
    'transition hover:bg-sunken data-pressed:border-ink data-pressed:bg-ink data-pressed:text-on-ink',
    'focus-visible:border-ring focus-visible:outline-hidden focus-visible:ring-3 focus-visible:ring-ink/30',
    'aria-invalid:border-danger aria-invalid:focus-visible:ring-danger/20 dark:aria-invalid:focus-visible:ring-danger/40',
    'disabled:pointer-events-none disabled:opacity-50',
  ],
  {
    variants: {
      variant: { default: 'border-transparent bg-transparent', outline: 'border-line-control bg-transparent' },
      size: {
        default: 'h-11 min-w-9 px-4 large-text:min-h-11',
        sm: 'h-9 min-w-8 px-3 large-text:min-h-9',
        lg: 'h-10 min-w-10 px-3 large-text:min-h-10',
      },
    },
    defaultVariants: { variant: 'default', size: 'default' },
  },
)

export interface ToggleProps extends Omit<ComponentProps<'button'>, 'value'>, VariantProps<typeof toggleVariants> {
  value?: string
  pressed?: boolean
  defaultPressed?: boolean
  /**
   * Gets the new state alone, without the primitive's event details.
   */
  onPressedChange?: (pressed: boolean) => void
}

/** A click handler that prevents the default keeps the toggle as it is. */
export function Toggle({ variant, size, onPressedChange, onClick, className, ...props }: ToggleProps) {
  return (
    <Primitive
      data-slot="toggle"
      onClick={(event) => {
        // Runs first, since only afterwards is it known whether the caller prevented the default.
        onClick?.(event)
        if (event.defaultPrevented) event.preventBaseUIHandler()
      }}
      onPressedChange={(pressed) => onPressedChange?.(pressed)}
      className={cn(toggleVariants({ variant, size }), className)}
      {...props}
    />
  )
}
