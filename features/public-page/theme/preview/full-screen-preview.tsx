/*
 * Shows a preview over the whole screen as a modal layer that stays mounted while closed. `open`
 * drives everything: the classes slide the layer in and out, and an effect locks the page's
 * scrolling, holds the focus inside and listens for Escape. Closing is always asked of the parent
 * through `onClose`, and the effect's cleanup then undoes what opening did.
 */
import { X } from 'lucide-react'
import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react'
import { createPortal } from 'react-dom'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import { useDrawerBackHandler } from '@/kit/overlays/use-drawer-back-handler'
import { PREVIEW_COPY } from '../theme-copy'

interface FullScreenPreviewProps {
  open: boolean
  onClose: () => void
  actions: ReactNode
  /**
   * Stands below the children and keeps its own height, if it does not shrink, while they take the
   * space that remains.
   */
  tray?: ReactNode
  children: ReactNode
}

/** Not one of the kit's overlays: they unmount what they hold, and the frame would load its page at every opening. */
export function FullScreenPreview({ open, onClose, actions, tray, children }: FullScreenPreviewProps) {
  const layerRef = useRef<HTMLDivElement>(null)
  const closeRef = useRef<HTMLButtonElement>(null)
  // Gives the Escape listener the latest `onClose` without making it a dependency. Otherwise a new
  // function from the parent would run the effect again and move the focus while the layer is
  // open.
  const close = useEffectEvent(onClose)
  useDrawerBackHandler({ open, onOpenChange: onClose })

  useEffect(() => {
    if (!open) return
    const { style } = document.documentElement
    // The earlier inline value is kept, so that closing restores it rather than clearing it.
    const { overflow } = style
    // Has to be read before `takeFocus` runs, or the close button would be remembered as the
    // opener.
    const opener = document.activeElement
    const takeFocus = () => closeRef.current?.focus({ preventScroll: true })
    const closeOnEscape = ({ key }: KeyboardEvent) => key === 'Escape' && close()
    // Focus that lands outside the layer is sent to the close button. Toasts are exempt, since
    // they are drawn outside the layer and their buttons must stay usable.
    const keepFocus = ({ target }: FocusEvent) => {
      if (!(target instanceof Element) || target.closest('[data-sonner-toaster]')) return
      if (!layerRef.current?.contains(target)) takeFocus()
    }

    style.overflow = 'hidden'
    takeFocus()
    document.addEventListener('keydown', closeOnEscape)
    document.addEventListener('focusin', keepFocus)
    // Runs on closing and also when the layer is unmounted while open. The `focusin` listener must
    // go before the opener gets the focus back, or it would pull the focus into the layer again.
    return () => {
      document.removeEventListener('keydown', closeOnEscape)
      document.removeEventListener('focusin', keepFocus)
      style.overflow = overflow
      if (opener instanceof HTMLElement) opener.focus({ preventScroll: true })
    }
  }, [open])

  // While closed, the layer is still in the document, so `inert` and `aria-hidden` keep it from
  // the keyboard and from screen readers. `visibility` is part of the closing transition, which
  // keeps the layer in sight until it has slid out.
  return createPortal(
    <div
      ref={layerRef}
      role="dialog"
      aria-modal={open}
      aria-label={PREVIEW_COPY.title}
      aria-hidden={!open}
      inert={!open}
      data-slot="full-screen-preview"
      className={cn(
        'fixed inset-0 z-50 flex flex-col bg-canvas pt-[env(safe-area-inset-top)]',
        'duration-420 ease-[cubic-bezier(0.32,0.72,0,1)] motion-reduce:duration-200',
        // Visible from the first frame when opening, or the close button could not take the focus.
        open
          ? 'transition-[translate,opacity]'
          : 'invisible transition-[translate,visibility] motion-safe:translate-y-full motion-reduce:opacity-0 motion-reduce:transition-[opacity,visibility]!',
      )}
    >
      <div className="flex h-12 shrink-0 items-center gap-2 border-b ps-4 pe-1">
        <h2 className="min-w-0 flex-1 truncate text-headline">{PREVIEW_COPY.title}</h2>
        {actions}
        <Button ref={closeRef} variant="ghost" size="icon" aria-label={PREVIEW_COPY.close} onClick={onClose}>
          <X />
        </Button>
      </div>
      <div className="flex min-h-0 flex-1 flex-col">{children}</div>
      {tray}
    </div>,
    document.body,
  )
}
