import type { Drawer } from '@base-ui/react/drawer'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { useOpenSheet } from './open-sheets'

export type Dismissal = Pick<Drawer.Root.ChangeEventDetails, 'reason' | 'event' | 'cancel' | 'allowPropagation'>

export interface ModalRootProps {
  open?: boolean
  defaultOpen?: boolean
  onOpenChange?: (open: boolean) => void
  /** Called when the opening or closing animation has ended. */
  onOpenChangeComplete?: (open: boolean) => void
  /** Asked when the user tries to get rid of the overlay without one of its buttons; false keeps it open. */
  mayDismiss?: (dismissal: Dismissal) => boolean
  modal?: boolean
  children?: ReactNode
}

const DISMISSALS = new Set(['outside-press', 'escape-key', 'swipe', 'close-watcher', 'focus-out'])

/** The owner's open state, or the overlay's own when it has no owner. */
export function useOpenState({ open, defaultOpen = false, onOpenChange }: ModalRootProps) {
  const [ownOpen, setOwnOpen] = useState(defaultOpen)
  const setOpen = (next: boolean) => {
    if (open === undefined) setOwnOpen(next)
    onOpenChange?.(next)
  }
  return [open ?? ownOpen, setOpen] as const
}

const OPEN_PANEL =
  '[data-open]:is([data-slot=combobox-content],[data-slot=popover-content],[data-slot=dropdown-menu-content])'

/** A press beside an open list or popover is meant for that alone, and has closed it by the time the sheet hears. */
function usePressBeganOverPanel(open: boolean) {
  const began = useRef(false)
  useEffect(() => {
    if (!open) return
    const note = () => {
      began.current = document.querySelector(OPEN_PANEL) !== null
    }
    window.addEventListener('pointerdown', note, true)
    return () => window.removeEventListener('pointerdown', note, true)
  }, [open])
  return began
}

/** People who tap everything twice would shut each sheet with the second tap, which lands beside it. */
const SECOND_TAP_MS = 500

function useOpenedAt(open: boolean) {
  const openedAt = useRef(0)
  useEffect(() => {
    if (open) openedAt.current = performance.now()
  }, [open])
  return openedAt
}

/**
 * The properties for a dialog's or drawer's root. Base UI knows only of overlays nested in each other;
 * of two that stand side by side in the tree, both would answer one Escape.
 */
export function useModalRoot({ open: ownerOpen, defaultOpen, onOpenChange, mayDismiss, ...props }: ModalRootProps) {
  const [open, setOpen] = useOpenState({ open: ownerOpen, defaultOpen, onOpenChange })
  const isNewest = useOpenSheet(open)
  const pressBeganOverPanel = usePressBeganOverPanel(open)
  const openedAt = useOpenedAt(open)

  const refuses = (dismissal: Dismissal) => {
    const isAnswered =
      (dismissal.reason === 'escape-key' && dismissal.event.defaultPrevented) ||
      (dismissal.reason === 'outside-press' &&
        (pressBeganOverPanel.current || dismissal.event.timeStamp - openedAt.current < SECOND_TAP_MS))
    if (isNewest() && !isAnswered) return mayDismiss?.(dismissal) === false
    dismissal.allowPropagation()
    return true
  }

  return {
    ...props,
    open,
    onOpenChange: (next: boolean, details: Dismissal) => {
      if (!next && DISMISSALS.has(details.reason) && refuses(details)) details.cancel()
      else setOpen(next)
    },
  }
}
