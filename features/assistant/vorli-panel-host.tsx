import { useEffect } from 'react'
import { useRouter } from '@/core/router'
import { requestLeave } from '@/shell/base/leave-guards'
import { useVorliPanelStore } from './vorli-panel-store'

/** Answers the requests to open the assistant by handing them over to its page. */
export function VorliPanelHost() {
  const router = useRouter()
  const open = useVorliPanelStore((state) => state.open)

  useEffect(() => {
    const panel = useVorliPanelStore.getState()
    if (!open || !panel.open) return
    panel.closePanel()
    requestLeave(() => router.push(panel.sessionId ? `/assistant/${panel.sessionId}` : '/assistant'))
  }, [open, router])

  return null
}
