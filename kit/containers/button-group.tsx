/*
 * Joins buttons, inputs and selects into one strip by styling the direct children from their
 * parent. The first child keeps its rounded start and the last its rounded end, inner corners are
 * squared, and each child after the first loses the border towards its neighbour, which would
 * otherwise double the line. The children need no props for this, but a wrapper around several of
 * them would count as one child.
 */
import { cva } from 'class-variance-authority'
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import { type AsChildProps, Slot } from '@/kit/foundation/slot'
import { Separator, type SeparatorProps } from './separator'

// The end is found by `data-slot`, because a select leaves a hidden form control behind its trigger.
export const buttonGroupVariants = cva(
  [
    'flex w-fit items-stretch *:focus-within:relative *:focus-within:z-10 has-[>[data-slot=button-group]]:gap-2',
    '[&>[data-slot=select-trigger]:not([class*=w-]:not(.w-full))]:w-fit [&>input]:min-w-0 [&>input]:flex-1',
    '[&:has(>[data-variant=outline])>:is(input,[data-slot=input-group],[data-slot=select-trigger]):not(:focus-within,[aria-invalid=true])]:border-line-control',
  ],
  {
    variants: {
      orientation: {
        horizontal: [
          '[&:has(>input[data-slot],>[data-slot=input-group],>[data-slot=select-trigger])>[data-slot=button]]:h-auto',
          '[&>:first-child]:rounded-s-full [&>:not(:first-child)]:rounded-s-none [&>:not(:first-child)]:border-s-0',
          '[&>:has(~:is([data-slot],div))]:rounded-e-none [&>:not(:has(~:is([data-slot],div)))]:rounded-e-full',
        ],
        vertical: [
          'flex-col',
          '[&>:first-child]:rounded-t-card [&>:not(:first-child)]:rounded-t-none [&>:not(:first-child)]:border-t-0',
          '[&>:has(~:is([data-slot],div))]:rounded-b-none [&>:not(:has(~:is([data-slot],div)))]:rounded-b-card',
        ],
      },
    },
    defaultVariants: { orientation: 'horizontal' },
  },
)

export interface ButtonGroupProps extends ComponentProps<'div'> {
  /**
   * When it is left out, the styles fall back to horizontal, but `data-orientation` is not set.
   */
  orientation?: 'horizontal' | 'vertical'
}

/**
 * Of three buttons in a row, the first is rounded at the start only, the second not at all and the
 * third at the end only. The child that holds the focus is raised, or its neighbours could cover
 * part of its ring.
 */
export function ButtonGroup({ orientation, className, ...props }: ButtonGroupProps) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset would announce a row of buttons as part of a form
    <div
      data-slot="button-group"
      data-orientation={orientation}
      role="group"
      className={cn(buttonGroupVariants({ orientation }), className)}
      {...props}
    />
  )
}

/**
 * As a `div` it counts as a sibling when the group looks for its end. With `asChild` on another
 * element, pass a `data-slot` for the same effect.
 */
export function ButtonGroupText({ asChild, className, ...props }: ComponentProps<'div'> & AsChildProps) {
  const Root = asChild ? Slot : 'div'
  return (
    <Root
      className={cn(
        'icons-4 flex items-center gap-2 rounded-full border border-line-control bg-sunken px-4 font-medium text-sm',
        className,
      )}
      {...props}
    />
  )
}

/**
 * Vertical by default, because the line stands across a horizontal group; a vertical group needs
 * "horizontal".
 */
export function ButtonGroupSeparator({ orientation = 'vertical', className, ...props }: SeparatorProps) {
  return (
    <Separator
      data-slot="button-group-separator"
      orientation={orientation}
      className={cn('bg-line-strong', className)}
      {...props}
    />
  )
}
