/*
 * Draws a row of media, text and actions, with thin wrappers around one element each. Item is the
 * anchor: it names itself the `item` group and writes its size to `data-size`, and ItemMedia reads
 * that size, and the presence of a description, through group selectors. No React context is
 * involved, so this styling depends on the parts standing inside an Item and keeping their
 * `data-slot` names. The caller's props are spread after a part's own attributes and can replace
 * them, while className is joined through cn.
 */
import { cva, type VariantProps } from 'class-variance-authority'
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import { type AsChildProps, Slot } from '@/kit/foundation/slot'
import { Separator, type SeparatorProps } from './separator'

/**
 * No defaultVariants are set here: Item fills the defaults in, so the classes and the data
 * attributes get the same values. An explicit null skips those defaults and gives no classes for
 * that choice. The `[a&]` hover needs the root to be an anchor, which asChild makes possible.
 */
const itemVariants = cva(
  'group/item flex w-full flex-wrap items-center border border-transparent text-start text-body transition-colors focus-visible:field-focus [a&]:hover:bg-sunken',
  {
    variants: {
      variant: { default: '', outline: 'bg-surface shadow-card', muted: 'bg-sunken/50' },
      size: {
        default: 'gap-3 rounded-xl px-4 py-3.5',
        sm: 'gap-3 rounded-xl px-3.5 py-2.5',
        xs: 'gap-2 rounded-lg px-3 py-1.5',
      },
    },
  },
)

export interface ItemProps extends ComponentProps<'div'>, VariantProps<typeof itemVariants>, AsChildProps {}

export function Item({ variant = 'default', size = 'default', asChild, className, ...props }: ItemProps) {
  const Root = asChild ? Slot : 'div'
  return (
    <Root
      data-slot="item"
      data-variant={variant}
      data-size={size}
      className={cn(itemVariants({ variant, size }), className)}
      {...props}
    />
  )
}

/** A list for screen readers: give each item, or the element around a link item, the role "listitem". */
export function ItemGroup({ className, ...props }: ComponentProps<'div'>) {
  // biome-ignore lint/a11y/useSemanticElements: items are also drawn outside lists, so they are no li elements
  return <div data-slot="item-group" role="list" className={cn('flex w-full flex-col gap-2', className)} {...props} />
}

/**
 * Separator spreads its props after its own `data-slot`, so the name given here replaces
 * "separator".
 */
export function ItemSeparator(props: Omit<SeparatorProps, 'orientation'>) {
  return <Separator data-slot="item-separator" {...props} />
}

/**
 * The image box follows the size of the surrounding Item: 2.5rem by default, 2rem for "sm" and
 * 1.5rem for "xs".
 */
const MEDIA_VARIANTS = {
  default: '',
  icon: 'icons-4',
  image:
    'size-10 overflow-hidden rounded-md group-data-[size=sm]/item:size-8 group-data-[size=xs]/item:size-6 [&_img]:size-full [&_img]:object-cover',
}

export interface ItemMediaProps extends ComponentProps<'div'> {
  variant?: keyof typeof MEDIA_VARIANTS
}

/**
 * Item centres its children; once it contains an ItemDescription, the media moves to the top.
 */
export function ItemMedia({ variant = 'default', className, ...props }: ItemMediaProps) {
  return (
    <div
      data-slot="item-media"
      data-variant={variant}
      className={cn(
        'flex min-h-6 shrink-0 items-center justify-center gap-2 group-has-data-[slot=item-description]/item:self-start',
        MEDIA_VARIANTS[variant],
        className,
      )}
      {...props}
    />
  )
}

/**
 * A second ItemContent directly after a first one stops growing, so the first takes the free
 * width.
 */
export function ItemContent({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      data-slot="item-content"
      className={cn('flex min-w-0 flex-1 flex-col [&+[data-slot=item-content]]:flex-none', className)}
      {...props}
    />
  )
}

export function ItemTitle({ className, ...props }: ComponentProps<'div'>) {
  return <div data-slot="item-title" className={cn('truncate font-medium text-sm', className)} {...props} />
}

export function ItemDescription({ className, ...props }: ComponentProps<'p'>) {
  return (
    <p
      data-slot="item-description"
      className={cn(
        'line-clamp-2 text-start text-ink-2 text-sm [&_a]:underline [&_a]:underline-offset-4 [&_a]:hover:text-palette-orange',
        className,
      )}
      {...props}
    />
  )
}

export function ItemActions({ className, ...props }: ComponentProps<'div'>) {
  return <div data-slot="item-actions" className={cn('flex shrink-0 items-center gap-2', className)} {...props} />
}

/**
 * The full basis works together with Item's `flex-wrap`: header and footer each push the other
 * parts onto another line.
 */
const OWN_LINE = 'flex basis-full items-center justify-between gap-2'

export function ItemHeader({ className, ...props }: ComponentProps<'div'>) {
  return <div data-slot="item-header" className={cn(OWN_LINE, className)} {...props} />
}

export function ItemFooter({ className, ...props }: ComponentProps<'div'>) {
  return <div data-slot="item-footer" className={cn(OWN_LINE, className)} {...props} />
}
