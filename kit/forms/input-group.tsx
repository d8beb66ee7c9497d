/*
 * Draws one box around a control and its add-ons so that they look like a single field. The
 * control gives up its own border and ring, and the group draws them instead, watching the
 * control's slot name for focus and its `aria-invalid` for errors. Add-ons state their side in
 * `data-align`, from which the group decides between a row and a column.
 */
import { cva, type VariantProps } from 'class-variance-authority'
import type { ComponentProps, MouseEvent } from 'react'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import { Input } from './input'
import { Textarea } from './textarea'

/**
 * The height is fixed until a block add-on or a textarea is a direct child; then it follows the
 * content. Wrapping either in another element would stop these selectors from matching. Inside a
 * combobox popup the group shows no border or ring.
 */
export function InputGroup({ className, ...props }: ComponentProps<'div'>) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: one field with its add-ons is not a set of fields
    <div
      role="group"
      data-slot="input-group"
      className={cn(
        'group/input-group relative flex h-12 w-full min-w-0 items-center rounded-lg border border-line-field bg-surface',
        'transition-[border-color,box-shadow]',
        'has-[[data-slot=input-group-control]:focus-visible]:border-ring has-[[data-slot=input-group-control]:focus-visible]:ring-3 has-[[data-slot=input-group-control]:focus-visible]:ring-ink/30',
        'has-[[data-slot][aria-invalid=true]]:border-danger! has-[[data-slot][aria-invalid=true]]:ring-3 has-[[data-slot][aria-invalid=true]]:ring-danger/20! dark:has-[[data-slot][aria-invalid=true]]:ring-danger/40!',
        'has-[>[data-align^=block]]:h-auto has-[>textarea]:h-auto has-[>[data-align^=block]]:flex-col',
        'has-[>[data-align=block-end]]:[&>input]:pt-3 has-[>[data-align=block-start]]:[&>input]:pb-3',
        'has-[>[data-align=inline-end]]:[&>input]:pe-1.5 has-[>[data-align=inline-start]]:[&>input]:ps-1.5',
        'in-data-[slot=combobox-content]:border-transparent! in-data-[slot=combobox-content]:ring-0!',
        className,
      )}
      {...props}
    />
  )
}

/**
 * `order-first` and `order-last` place an add-on whatever its position in the markup, but the Tab
 * key still follows the markup. The negative margins draw a button or key hint closer to the edge.
 */
const inputGroupAddonVariants = cva(
  [
    'flex h-auto cursor-text select-none items-center justify-center gap-2 py-2 font-medium text-ink-2 text-sm',
    'group-data-[disabled=true]/input-group:opacity-50 icons-4',
    '**:data-[slot=kbd]:rounded-sm **:data-[slot=kbd]:bg-ink-2/10 **:data-[slot=kbd]:px-1.5',
  ],
  {
    variants: {
      align: {
        'inline-start': 'order-first ps-3 has-[>[data-slot=kbd]]:-ms-1 has-[>button]:-ms-1',
        'inline-end': 'order-last pe-3 has-[>[data-slot=kbd]]:-me-1 has-[>button]:-me-1',
        'block-start':
          'order-first w-full justify-start px-3 pt-3 group-has-[>input]/input-group:pt-3.5 [.border-b]:pb-3.5',
        'block-end':
          'order-last w-full justify-start px-3 pb-3 group-has-[>input]/input-group:pb-3.5 [.border-t]:pt-3.5',
      },
    },
  },
)

function focusGroupInput({ target, currentTarget }: MouseEvent<HTMLDivElement>) {
  // `closest` also catches a press on an icon within a button, which keeps its own action and
  // focus.
  if (target instanceof Element && target.closest('button')) return
  // Searches the add-on's parent, so the add-on has to sit directly in the group. Nothing happens
  // when no input is found.
  currentTarget.parentElement?.querySelector('input')?.focus()
}

type InputGroupAddonProps = ComponentProps<'div'> & VariantProps<typeof inputGroupAddonVariants>

/**
 * An `onClick` from the caller replaces the focusing, because the props are spread after it.
 */
export function InputGroupAddon({ align = 'inline-start', className, ...props }: InputGroupAddonProps) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: an add-on is not a set of fields
    // biome-ignore lint/a11y/useKeyWithClickEvents: the click only widens the field's target; the keyboard reaches the field itself
    <div
      role="group"
      data-slot="input-group-addon"
      data-align={align}
      className={cn(inputGroupAddonVariants({ align }), className)}
      onClick={focusGroupInput}
      {...props}
    />
  )
}

// The small sizes take touches over 44 px of height, although they are drawn lower.
const inputGroupButtonVariants = cva('relative flex items-center text-sm shadow-none', {
  variants: {
    size: {
      xs: 'h-6 gap-1 rounded-xl px-2 after:absolute after:inset-x-0 after:-inset-y-2.5 icons-3.5',
      sm: '',
      'icon-xs': 'size-6 rounded-xl p-0 after:absolute after:-inset-x-1 after:-inset-y-2.5 icons-4',
      'icon-sm': 'size-8 p-0 after:absolute after:-inset-x-1 after:-inset-y-1.5',
    },
  },
})

type InputGroupButtonProps = Omit<ComponentProps<typeof Button>, 'size'> & VariantProps<typeof inputGroupButtonVariants>

/**
 * `type="button"` keeps a press from submitting the form around it. `size` is not handed to
 * `Button` but turned into classes here. For `xs`, 24 px of drawn height and 10 px more above and
 * below make 44 px to touch; for `icon-sm` it is 32 and twice 6.
 */
export function InputGroupButton({ size = 'xs', className, ...props }: InputGroupButtonProps) {
  return (
    <Button
      type="button"
      variant="ghost"
      data-size={size}
      className={cn(inputGroupButtonVariants({ size }), className)}
      {...props}
    />
  )
}

export function InputGroupText({ className, ...props }: ComponentProps<'span'>) {
  return <span className={cn('flex items-center gap-2 text-ink-2 text-sm icons-4', className)} {...props} />
}

/**
 * Takes away the looks that the group draws itself; otherwise a focused or invalid field would
 * show two outlines.
 */
const BARE_CONTROL =
  'flex-1 rounded-none border-0 bg-transparent shadow-none focus-visible:outline-hidden! aria-invalid:ring-0'

/**
 * The slot name is what ties the control to the group's focus ring, so a caller that passes
 * another `data-slot` loses the ring.
 */
export function InputGroupInput({ className, ...props }: ComponentProps<typeof Input>) {
  return <Input data-slot="input-group-control" className={cn(BARE_CONTROL, 'h-full', className)} {...props} />
}

/**
 * Has no `h-full`, since the group's height follows a textarea instead of setting it.
 */
export function InputGroupTextarea({ className, ...props }: ComponentProps<typeof Textarea>) {
  return <Textarea data-slot="input-group-control" className={cn(BARE_CONTROL, 'py-2.5', className)} {...props} />
}
