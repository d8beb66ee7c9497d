/*
 * Connects the assistant's shell to the panel's store and to the page that is open beside it. The
 * session comes from the store and changes go back there. Texts left by other screens are taken
 * out of the store and passed down as requests, each with a nonce that tells a new one from one
 * already handled.
 */
import { useEffect, useState } from 'react'
import { usePath, useRouter } from '@/core/router'
import { requestLeave } from '@/shell/base/leave-guards'
import { vorliPageContext } from '../chips/page-chips'
import { useVorliChips } from '../chips/use-chips'
import type { TextRequest } from '../shell/use-handed-in-texts'
import { usePendingSend } from '../shell/use-pending-send'
import { vorliAssistantHref } from '../vorli-href'
import { vorliPageOf } from '../vorli-page'
import { useVorliPanelStore } from '../vorli-panel-store'
import { AgentShell } from '../vorli-shell'

/**
 * Read once, outside the component, so the effect and the shell get the same functions on each
 * render.
 */
const { closePanel, setSessionId, takeDraft } = useVorliPanelStore.getState()

/** The conversation of the side panel, wired to the panel's store. */
export function VorliPanel() {
  const router = useRouter()
  const path = usePath()
  const { context, isLoading } = useVorliChips(path, vorliPageContext)
  const sessionId = useVorliPanelStore((state) => state.sessionId)
  const draftNonce = useVorliPanelStore((state) => state.draftNonce)
  const [draftRequest, setDraftRequest] = useState<TextRequest>()
  const [sendRequest, setSendRequest] = useState<TextRequest>()

  usePendingSend(setSendRequest)
  useEffect(() => {
    // Taking comes first and null means there was nothing to take; an empty text still counts as a
    // draft.
    const text = takeDraft()
    // The nonce that started this effect also marks the request, so the same text can be handed in
    // again under a new nonce.
    if (text !== null) setDraftRequest({ text, nonce: draftNonce })
  }, [draftNonce])

  const expand = () =>
    requestLeave(() => {
      // Inside the callback, so the panel stays open if the leave is not carried out.
      closePanel()
      router.push(vorliAssistantHref({ sessionId }))
    })

  return (
    <AgentShell
      variant="panel"
      sessionId={sessionId}
      onSessionCreated={setSessionId}
      onSelectSession={setSessionId}
      onNewChat={() => setSessionId(null)}
      onClose={closePanel}
      onExpand={expand}
      context={context}
      chipsLoading={isLoading}
      page={vorliPageOf(path)}
      draftRequest={draftRequest}
      sendRequest={sendRequest}
    />
  )
}
