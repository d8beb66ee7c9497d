/*
 * Draws a modal panel along one edge of the screen. Root, trigger, overlay and texts are the
 * dialog's parts under slot names of their own, so opening and dismissal work as they do there.
 * The content is built here on Base UI's popup: it takes its position and slide from the chosen
 * side, holds the focus, keeps submit events from forms around it and can add a close button.
 */
import { Dialog as Primitive } from '@base-ui/react/dialog'
import { cva } from 'class-variance-authority'
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import { CloseButton } from './close-button'
import {
  Dialog,
  DialogClose,
  type DialogContentProps,
  DialogDescription,
  DialogOverlay,
  DialogPortal,
  DialogTitle,
  DialogTrigger,
} from './dialog'
import { keepSubmitInside } from './keep-submit-inside'
import { usePopupFocus } from './use-popup-focus'

/**
 * Each side sets only its place and the offset `--away-x` or `--away-y`; the shared classes use
 * that offset for both sliding in and out. Start and end follow the writing direction, so in
 * right-to-left text `left` lies at the right edge and its offset turns from -2.5rem to 2.5rem,
 * still pointing off the screen.
 */
const sheetVariants = cva(
  [
    'fixed z-50 flex flex-col overflow-y-auto border-line bg-canvas text-body text-ink shadow-overlay outline-none',
    'transition-[opacity,translate] duration-slow motion-reduce:transition-none',
    'data-ending-style:translate-x-(--away-x) data-ending-style:translate-y-(--away-y) data-ending-style:opacity-0',
    'data-starting-style:translate-x-(--away-x) data-starting-style:translate-y-(--away-y) data-starting-style:opacity-0',
  ],
  {
    variants: {
      side: {
        left: 'inset-y-0 start-0 w-3/4 border-e [--away-x:-2.5rem] [--away-y:0px] sm:max-w-sm rtl:[--away-x:2.5rem]',
        right: 'inset-y-0 end-0 w-3/4 border-s [--away-x:2.5rem] [--away-y:0px] sm:max-w-sm rtl:[--away-x:-2.5rem]',
        top: 'inset-x-0 top-0 max-h-dvh border-b [--away-x:0px] [--away-y:-2.5rem]',
        bottom: 'inset-x-0 bottom-0 max-h-dvh border-t [--away-x:0px] [--away-y:2.5rem]',
      },
    },
  },
)

export const Sheet = Dialog

export function SheetTrigger(props: ComponentProps<typeof DialogTrigger>) {
  return <DialogTrigger data-slot="sheet-trigger" {...props} />
}

export function SheetClose(props: ComponentProps<typeof DialogClose>) {
  return <DialogClose data-slot="sheet-close" {...props} />
}

export function SheetContent({
  side = 'right',
  showCloseButton = true,
  className,
  children,
  ref,
  ...props
}: DialogContentProps & { side?: 'left' | 'right' | 'top' | 'bottom' }) {
  // The caller's ref is taken out of the props and merged here. Left among them, it would replace
  // the merged ref, and the panel would no longer hold the focus.
  const focus = usePopupFocus(ref)
  // With a close button, a header that is a direct child gets extra room at its end, so a long
  // title does not run beneath the button.
  return (
    <DialogPortal data-slot="sheet-portal">
      <DialogOverlay data-slot="sheet-overlay" />
      <Primitive.Popup
        data-slot="sheet-content"
        data-side={side}
        {...focus}
        onSubmit={keepSubmitInside}
        className={cn(sheetVariants({ side }), showCloseButton && '*:data-[slot=sheet-header]:pe-16', className)}
        {...props}
      >
        {children}
        {showCloseButton && (
          <SheetClose asChild>
            <CloseButton className="absolute end-5 top-5" />
          </SheetClose>
        )}
      </Primitive.Popup>
    </DialogPortal>
  )
}

export function SheetHeader({ className, ...props }: ComponentProps<'div'>) {
  return <div data-slot="sheet-header" className={cn('flex flex-col gap-1 p-5', className)} {...props} />
}

/**
 * The automatic margin pushes it to the bottom of a panel taller than its content. Below the
 * buttons it leaves 1rem, or the device's safe area where that is larger.
 */
export function SheetFooter({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      data-slot="sheet-footer"
      className={cn('mt-auto flex flex-col gap-2 p-5 pb-[max(1rem,env(safe-area-inset-bottom))]', className)}
      {...props}
    />
  )
}

export function SheetTitle(props: ComponentProps<typeof DialogTitle>) {
  return <DialogTitle data-slot="sheet-title" {...props} />
}

export function SheetDescription(props: ComponentProps<typeof DialogDescription>) {
  return <DialogDescription data-slot="sheet-description" {...props} />
}
