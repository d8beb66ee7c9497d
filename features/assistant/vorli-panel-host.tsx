import { useEffect } from 'react'
import { usePath, useRouter } from '@/core/router'
import { useMinBreakpoint } from '@/kit/foundation/breakpoints'
import { requestLeave } from '@/shell/base/leave-guards'
import { isAssistantPage } from './is-assistant-page'
import { useVorliPanelStore } from './vorli-panel-store'

function toggleOnShortcut(event: KeyboardEvent) {
  if (!(event.metaKey || event.ctrlKey) || event.altKey || event.shiftKey) return
  // On a Persian keyboard the same key types another letter.
  if (event.code !== 'KeyK' && event.key?.toLowerCase() !== 'k') return
  event.preventDefault()
  useVorliPanelStore.getState().togglePanel()
}

/** Answers the requests to open the assistant by handing them over to its page. */
export function VorliPanelHost() {
  const router = useRouter()
  const open = useVorliPanelStore((state) => state.open)
  const path = usePath()
  const hasShortcut = useMinBreakpoint('expanded') && !isAssistantPage(path)

  useEffect(() => {
    if (!hasShortcut) return
    window.addEventListener('keydown', toggleOnShortcut)
    return () => window.removeEventListener('keydown', toggleOnShortcut)
  }, [hasShortcut])

  useEffect(() => {
    const panel = useVorliPanelStore.getState()
    if (!open || !panel.open) return
    panel.closePanel()
    requestLeave(() => router.push(panel.sessionId ? `/assistant/${panel.sessionId}` : '/assistant'))
  }, [open, router])

  return null
}
