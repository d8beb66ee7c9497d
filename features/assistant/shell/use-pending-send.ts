import { useEffect } from 'react'
import { useVorliPanelStore } from '../vorli-panel-store'
import type { TextRequest } from './use-handed-in-texts'

/** Takes the message that another screen has left in the panel's store. */
export function usePendingSend(onRequest: (request: TextRequest) => void) {
  const pendingSend = useVorliPanelStore((state) => state.pendingSend)
  useEffect(() => {
    const text = pendingSend !== null && useVorliPanelStore.getState().takePendingSend()
    if (text) onRequest({ text, nonce: Date.now() })
  }, [pendingSend, onRequest])
}
