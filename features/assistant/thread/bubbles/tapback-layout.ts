/**
 * Freezes where a bubble stands and works out from that where the overlay's pieces go. The pill is
 * clamped first, the copy hangs below it and the menu below the copy, so a shift at the top edge
 * carries down.
 */
export interface OverlayAnchor {
  rect: Pick<DOMRect, 'top' | 'bottom' | 'left' | 'right' | 'width' | 'height'>
  /** Gets the focus back when the overlay closes. */
  returnFocus: HTMLElement | null
}

export function anchorSnapshot(element: HTMLElement | null, returnFocus: HTMLElement | null): OverlayAnchor | null {
  if (!element) return null
  // Copied field by field, since a DOMRect's values are prototype getters that a spread would
  // miss.
  const { top, bottom, left, right, width, height } = element.getBoundingClientRect()
  return { rect: { top, bottom, left, right, width, height }, returnFocus }
}

const PILL = { width: 236, height: 52 }
const GAP = 8
const MARGIN = 12
const MENU_ROOM = 56
const MIN_COPY_HEIGHT = 80

/** Where the reactions, the answer's copy and its menu stand in the window, one under the other. */
export function tapbackLayout(bubble: OverlayAnchor['rect'], view: { width: number; height: number }) {
  const pillTop = Math.max(MARGIN, bubble.top - PILL.height - GAP)
  const copyTop = pillTop + PILL.height + GAP
  // With copyTop at 760 in a window of 800 the room is -28, so 80 is used.
  const maxHeight = Math.max(MIN_COPY_HEIGHT, view.height - copyTop - MENU_ROOM - MARGIN)
  const left = Math.max(MARGIN, bubble.left)
  return {
    pill: { ...PILL, top: pillTop, left: Math.min(left, Math.max(MARGIN, view.width - PILL.width - MARGIN)) },
    copy: { top: copyTop, left: bubble.left, width: bubble.width, maxHeight },
    menu: { top: Math.min(copyTop + Math.min(bubble.height, maxHeight) + GAP, view.height - MENU_ROOM - GAP), left },
  }
}
