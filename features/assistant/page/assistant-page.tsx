import { useEffect, useState } from 'react'
import { usePath, useQuery, useRedirect, useRouteParams, useRouter } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { vorliPageContext } from '../chips/page-chips'
import { useVorliChips } from '../chips/use-chips'
import type { TextRequest } from '../shell/use-handed-in-texts'
import { usePendingSend } from '../shell/use-pending-send'
import { VORLI_SETUP_STARTER } from '../vorli-copy'
import { DRAFT_PARAM, takeDraftParam, vorliAssistantHref } from '../vorli-href'
import { vorliPageOf } from '../vorli-page'
import { useVorliPanelStore } from '../vorli-panel-store'
import { AgentShell } from '../vorli-shell'

const { closePanel } = useVorliPanelStore.getState()

/** Outlives the page, which is mounted afresh for another business. */
let shownLast: { workspaceId: string | null; sessionId: string | null } | undefined

/** The conversation that the address names, unless it belongs to the business that was just left. */
function useAddressedSession(workspaceId: string | null) {
  const params = useRouteParams()
  const sessionId = typeof params.sessionId === 'string' ? params.sessionId : null
  const isForeign = sessionId !== null && shownLast?.sessionId === sessionId && shownLast.workspaceId !== workspaceId

  useRedirect(isForeign ? vorliAssistantHref() : null)
  useEffect(() => {
    if (!isForeign && workspaceId) shownLast = { workspaceId, sessionId }
  }, [isForeign, workspaceId, sessionId])

  return isForeign ? null : sessionId
}

/** A draft or the start of the setup in the query is acted on once, and taken out so that a reload does not repeat it. */
function useTextRequests(sessionId: string | null) {
  const path = usePath()
  const query = useQuery()
  const [draftRequest, setDraftRequest] = useState<TextRequest>()
  const [sendRequest, setSendRequest] = useState<TextRequest>()
  const startsSetup = !sessionId && query.get('setup') === '1'
  const { draft, search } = takeDraftParam(String(query))

  useRedirect(startsSetup ? path : query.has(DRAFT_PARAM) ? path + search : null)
  useEffect(() => {
    if (startsSetup) setSendRequest((earlier) => earlier ?? { text: VORLI_SETUP_STARTER, nonce: Date.now() })
  }, [startsSetup])
  useEffect(() => {
    if (draft) setDraftRequest({ text: draft, nonce: Date.now() })
  }, [draft])
  usePendingSend(setSendRequest)

  return { draftRequest, sendRequest }
}

/** Stays mounted from "/assistant" to "/assistant/{id}": the first answer is still streaming when the address changes. */
export function AssistantPage() {
  const router = useRouter()
  const workspaceId = useWorkspaceId()
  const sessionId = useAddressedSession(workspaceId)
  const requests = useTextRequests(sessionId)
  // A redirect, since the user may have gone on by the time that the first message has made its conversation.
  const [createdId, setCreatedId] = useState<string | null>(null)
  if (createdId && createdId === sessionId) setCreatedId(null)
  useRedirect(createdId && vorliAssistantHref({ sessionId: createdId }))
  const lastPagePath = useVorliPanelStore((state) => state.lastPagePath)
  const { context, isLoading } = useVorliChips(lastPagePath ?? '/home', vorliPageContext)

  useEffect(closePanel, [])

  if (!workspaceId) return <NoWorkspaceNotice />
  return (
    <AgentShell
      variant="page"
      sessionId={sessionId}
      onSessionCreated={setCreatedId}
      onSelectSession={(id) => router.push(vorliAssistantHref({ sessionId: id }))}
      onNewChat={() => router.push(vorliAssistantHref())}
      context={context}
      chipsLoading={isLoading}
      page={vorliPageOf(lastPagePath ?? '/assistant')}
      {...requests}
    />
  )
}
