/*
 * Listens on the window for a request, then loads the install guide through a dynamic import and
 * opens it. Nothing is drawn until there is an `Overlay`.
 */
import { useEffect, useEffectEvent } from 'react'
import { useOverlayOnDemand } from '@/shell/base/use-overlay-on-demand'
import { INSTALL_GUIDE_EVENT } from './install-guide-event'

const loadGuide = () => import('./install/install-guide').then((code) => code.InstallGuide)

/** Mounted once; fetches and opens the guide when somebody asks for it. */
export function InstallGuideDialog() {
  const { Overlay, overlayProps, triggerProps } = useOverlayOnDemand(loadGuide)
  // Reaches the latest `onClick`, so the listener can be added once without going stale.
  const show = useEffectEvent(triggerProps.onClick)

  useEffect(() => {
    const onAsked = () => show()
    window.addEventListener(INSTALL_GUIDE_EVENT, onAsked)
    return () => window.removeEventListener(INSTALL_GUIDE_EVENT, onAsked)
  }, [])

  return Overlay && <Overlay {...overlayProps} />
}
