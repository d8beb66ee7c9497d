/*
 * Wraps Base UI's popover in styled parts and lets the panel be placed against an element other
 * than its trigger. The root keeps that element in state and shares it through a context. The
 * anchor part writes itself there when it mounts, and the content reads it and hands it to the
 * positioner. Anchor and content therefore have to sit inside the same root to find each other.
 */
import { Popover as Primitive } from '@base-ui/react/popover'
import { type ComponentProps, createContext, use, useState } from 'react'
import { cn } from '@/kit/foundation/cn'
import { Slot } from '@/kit/foundation/slot'
import { FLOATING_PANEL_CLASSES } from './overlay-classes'
import { type AsChildProps, type PartProps, withAsChild } from './part-props'

/**
 * Shaped like the pair that useState returns, so the root can pass its state on as it is. The
 * default setter does nothing: an anchor outside a popover is drawn as usual and moves no panel.
 */
const AnchorContext = createContext<[HTMLElement | null, (anchor: HTMLElement | null) => void]>([null, () => {}])

export function Popover(props: Primitive.Root.Props) {
  // State and not a ref, because the element exists only after mounting and the content must then
  // be drawn again with it.
  const anchor = useState<HTMLElement | null>(null)
  return (
    <AnchorContext value={anchor}>
      <Primitive.Root {...props} />
    </AnchorContext>
  )
}

export function PopoverTrigger(props: AsChildProps<typeof Primitive.Trigger>) {
  return <Primitive.Trigger data-slot="popover-trigger" {...withAsChild(props)} />
}

/** Places the content against this element instead of the trigger. */
export function PopoverAnchor({ asChild, ...props }: Omit<ComponentProps<'div'>, 'ref'> & { asChild?: boolean }) {
  const [, setAnchor] = use(AnchorContext)
  const Root = asChild ? Slot : 'div'
  // React calls the setter with the element on mounting and with null on unmounting, so a removed
  // anchor gives the placement back to the trigger.
  return <Root data-slot="popover-anchor" ref={setAnchor} {...props} />
}

type PopoverContentProps = PartProps<typeof Primitive.Popup> &
  Pick<Primitive.Positioner.Props, 'align' | 'alignOffset' | 'side' | 'sideOffset' | 'collisionPadding'>

export function PopoverContent({
  align = 'center',
  alignOffset,
  side,
  sideOffset = 4,
  collisionPadding = 8,
  className,
  ...props
}: PopoverContentProps) {
  const [anchor] = use(AnchorContext)
  const placement = { align, alignOffset, side, sideOffset, collisionPadding, anchor: anchor ?? undefined }
  return (
    <Primitive.Portal>
      <Primitive.Positioner className="z-50" {...placement}>
        <Primitive.Popup
          data-slot="popover-content"
          className={cn(FLOATING_PANEL_CLASSES, 'flex w-72 flex-col gap-3 p-4', className)}
          {...props}
        />
      </Primitive.Positioner>
    </Primitive.Portal>
  )
}

export function PopoverHeader({ className, ...props }: ComponentProps<'div'>) {
  return <div data-slot="popover-header" className={cn('flex flex-col gap-1', className)} {...props} />
}

export function PopoverTitle({ className, ...props }: PartProps<typeof Primitive.Title>) {
  return (
    <Primitive.Title
      data-slot="popover-title"
      render={<div />}
      className={cn('text-base font-medium', className)}
      {...props}
    />
  )
}

export function PopoverDescription({ className, ...props }: PartProps<typeof Primitive.Description>) {
  return <Primitive.Description data-slot="popover-description" className={cn('text-ink-2', className)} {...props} />
}
