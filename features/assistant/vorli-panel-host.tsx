import { useEffect, useState } from 'react'
import { lazyPart } from '@/core/lazy-part'
import { usePath } from '@/core/router'
import { push } from '@/core/router/history'
import { useMinBreakpoint } from '@/kit/foundation/breakpoints'
import { requestLeave } from '@/shell/base/leave-guards'
import { isAssistantPage } from './is-assistant-page'
import { vorliAssistantHref } from './vorli-href'
import { useVorliPanelStore } from './vorli-panel-store'

const SidePanel = lazyPart(() => import('./side-panel/side-panel').then((code) => code.SidePanel))

/** Outlives the host, so that a request from a screen without one is still answered. */
let seenNonce = 0

function toggleOnShortcut(event: KeyboardEvent) {
  if (!(event.metaKey || event.ctrlKey) || event.altKey || event.shiftKey) return
  // On a Persian keyboard the same key types another letter.
  if (event.code !== 'KeyK' && event.key?.toLowerCase() !== 'k') return
  event.preventDefault()
  useVorliPanelStore.getState().togglePanel()
}

function handOverToPage() {
  const { sessionId, takeDraft, takePendingSend } = useVorliPanelStore.getState()
  const address = vorliAssistantHref({ sessionId, draft: takeDraft() })
  // Held back meanwhile: if the user stays with her unsaved input, the message must not leave at some later opening.
  const pendingSend = takePendingSend()
  requestLeave(() => {
    useVorliPanelStore.setState({ pendingSend })
    push(address)
  })
}

/** Opens the assistant beside the page where there is room, and on its own page elsewhere. */
export function VorliPanelHost() {
  const path = usePath()
  const isWide = useMinBreakpoint('expanded')
  const open = useVorliPanelStore((state) => state.open)
  const openNonce = useVorliPanelStore((state) => state.openNonce)
  const isOnItsPage = isAssistantPage(path)
  const hasRoom = isWide && !isOnItsPage
  const isShown = open && hasRoom

  // From its first opening on the panel stays mounted, to slide shut.
  const [wasShown, setWasShown] = useState(false)
  if (isShown && !wasShown) setWasShown(true)

  useEffect(() => {
    if (!hasRoom) return
    window.addEventListener('keydown', toggleOnShortcut)
    return () => window.removeEventListener('keydown', toggleOnShortcut)
  }, [hasRoom])

  useEffect(() => {
    const isNewRequest = seenNonce !== openNonce
    seenNonce = openNonce
    if (hasRoom || !open) return
    useVorliPanelStore.getState().closePanel()
    if (isNewRequest) handOverToPage()
  }, [hasRoom, open, openNonce])

  useEffect(() => {
    if (!isOnItsPage) useVorliPanelStore.getState().setLastPagePath(path)
  }, [isOnItsPage, path])

  return hasRoom && wasShown && <SidePanel isShown={isShown} />
}
