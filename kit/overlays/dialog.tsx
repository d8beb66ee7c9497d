/*
 * Builds the kit's modal dialog out of Base UI's parts, adding classes and a `data-slot` to the
 * drawn ones. The root hands its properties to `useModalRoot`, and the content brings its own
 * portal and backdrop, so a caller nests only the content and its parts under the root. Where a
 * part merges classes, `className` is taken out of the properties first; the rest is spread after
 * the defaults, so a caller's value wins.
 */
import { Dialog as Primitive } from '@base-ui/react/dialog'
import type { ComponentProps } from 'react'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import { CloseButton } from './close-button'
import { keepSubmitInside } from './keep-submit-inside'
import { BACKDROP_CLASSES, DESCRIPTION_CLASSES, MAIN_BUTTON_FIRST_CLASSES, TITLE_CLASSES } from './overlay-classes'
import { OVERLAY_COPY } from './overlay-copy'
import { type AsChildProps, type PartProps, withAsChild } from './part-props'
import { type ModalRootProps, useModalRoot } from './use-modal-root'
import { usePopupFocus } from './use-popup-focus'

export function Dialog(props: ModalRootProps) {
  return <Primitive.Root {...useModalRoot(props)} />
}

/**
 * With `asChild` there must be exactly one child element, since `Children.only` throws on none or
 * several.
 */
export function DialogTrigger(props: AsChildProps<typeof Primitive.Trigger>) {
  return <Primitive.Trigger data-slot="dialog-trigger" {...withAsChild(props)} />
}

export function DialogPortal(props: PartProps<typeof Primitive.Portal>) {
  return <Primitive.Portal data-slot="dialog-portal" {...props} />
}

export function DialogClose(props: AsChildProps<typeof Primitive.Close>) {
  return <Primitive.Close data-slot="dialog-close" {...withAsChild(props)} />
}

/**
 * `forceRender` draws the backdrop for a nested dialog too, where Base UI would leave it out.
 */
export function DialogOverlay({ className, ...props }: PartProps<typeof Primitive.Backdrop>) {
  return (
    <Primitive.Backdrop data-slot="dialog-overlay" forceRender className={cn(BACKDROP_CLASSES, className)} {...props} />
  )
}

export type DialogContentProps = PartProps<typeof Primitive.Popup> & { showCloseButton?: boolean }

export function DialogContent({ showCloseButton = true, className, children, ref, ...props }: DialogContentProps) {
  // `ref` goes through the hook instead of staying in `props`, whose later spread could replace
  // what the hook returns.
  const focus = usePopupFocus(ref)
  // `start-1/2` counts from the right in RTL, so the horizontal shift turns round there while the
  // vertical one stays. Only opacity and scale are animated, which leaves the centring alone.
  // `pe-12` keeps a long title clear of the close button, but reaches only a header that is a
  // direct child. An `onSubmit` from the caller replaces `keepSubmitInside`.
  return (
    <DialogPortal>
      <DialogOverlay />
      <Primitive.Popup
        data-slot="dialog-content"
        {...focus}
        onSubmit={keepSubmitInside}
        className={cn(
          'fixed start-1/2 top-1/2 z-50 flex max-h-[calc(100dvh-2rem)] w-[calc(100%-2rem)] -translate-1/2 flex-col gap-5 overflow-y-auto p-6 sm:max-w-md rtl:translate-x-1/2',
          'rounded-sheet bg-canvas text-body text-ink shadow-overlay outline-none',
          'transition-[opacity,scale] duration-base',
          'data-ending-style:scale-95 data-ending-style:opacity-0 data-starting-style:scale-95 data-starting-style:opacity-0',
          showCloseButton && '*:data-[slot=dialog-header]:pe-12',
          className,
        )}
        {...props}
      >
        {children}
        {showCloseButton && (
          <DialogClose asChild>
            <CloseButton className="absolute end-5 top-5" />
          </DialogClose>
        )}
      </Primitive.Popup>
    </DialogPortal>
  )
}

export function DialogHeader({ className, ...props }: ComponentProps<'div'>) {
  return <div data-slot="dialog-header" className={cn('flex flex-col gap-1', className)} {...props} />
}

/**
 * Unlike the content's, this close button is off unless asked for.
 */
export function DialogFooter({
  showCloseButton = false,
  className,
  children,
  ...props
}: ComponentProps<'div'> & { showCloseButton?: boolean }) {
  return (
    <div
      data-slot="dialog-footer"
      className={cn('flex flex-col gap-2 sm:flex-row', MAIN_BUTTON_FIRST_CLASSES, className)}
      {...props}
    >
      {children}
      {showCloseButton && (
        <DialogClose asChild>
          <Button variant="neutral">{OVERLAY_COPY.close}</Button>
        </DialogClose>
      )}
    </div>
  )
}

export function DialogTitle({ className, ...props }: PartProps<typeof Primitive.Title>) {
  return <Primitive.Title data-slot="dialog-title" className={cn(TITLE_CLASSES, className)} {...props} />
}

/**
 * The link classes reach anchors at any depth.
 */
export function DialogDescription({ className, ...props }: AsChildProps<typeof Primitive.Description>) {
  return (
    <Primitive.Description
      data-slot="dialog-description"
      className={cn(DESCRIPTION_CLASSES, '[&_a]:underline [&_a]:underline-offset-4 [&_a]:hover:text-ink', className)}
      {...withAsChild(props)}
    />
  )
}
