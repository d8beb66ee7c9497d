import { type ComponentType, useState } from 'react'
import { flushSync } from 'react-dom'
import { loadOnTap } from '@/core/lazy-part'
import { usePath } from '@/core/router'
import { currentPlace } from '@/core/router/history'
import { pathOf } from '@/core/router/resolve-page'

export interface OverlayProps {
  open: boolean
  onOpenChange: (open: boolean) => void
}

/**
 * For a dialog or menu whose button is always on screen: its code is fetched when a pointer or the focus
 * reaches the button. Draw `Overlay` with `overlayProps` once it is there. A move to another path closes it.
 */
export function useOverlayOnDemand<Props extends OverlayProps>(load: () => Promise<ComponentType<Props>>) {
  usePath()
  // Not the path on screen: its button can be pressed while the next page is still on its way.
  const path = pathOf(currentPlace().address)
  const [Overlay, setOverlay] = useState<ComponentType<Props> | null>(null)
  const [openPath, setOpenPath] = useState<string | null>(null)
  // Forgotten, or the overlay would open by itself on the way back.
  if (openPath !== null && openPath !== path) setOpenPath(null)

  const open = openPath === path
  const onOpenChange = (next: boolean) => setOpenPath(next ? pathOf(currentPlace().address) : null)
  const prefetch = () => void load().catch(() => {})

  async function show() {
    const loaded = Overlay ?? (await loadOnTap(load))
    if (!loaded) return
    // Mounted closed first: what is born open skips its way in.
    if (!Overlay) flushSync(() => setOverlay(() => loaded))
    onOpenChange(true)
  }

  return {
    Overlay,
    overlayProps: { open, onOpenChange },
    triggerProps: { 'aria-expanded': open, onPointerEnter: prefetch, onFocus: prefetch, onClick: show },
  }
}
