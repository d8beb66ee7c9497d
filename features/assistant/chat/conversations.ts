// The conversations of this tab. A surface that closes, or goes on to another one, leaves its conversation here as it is,
// with an answer that still streams or a message that failed, and the next surface goes on with it.
import { mutate } from 'swr'
import { onSignOut } from '@/core/session/sign-out'
import { agentSessionKey } from '../vorli-keys'
import { useVorliPanelStore } from '../vorli-panel-store'
import { type ChatEngine, createChatEngine } from './chat-engine'
import { clearUnsentMessage } from './unsent-message'

const kept = new Set<ChatEngine>()

const find = (workspaceId: string, sessionId: string | null) =>
  [...kept].find((engine) => engine.workspaceId === workspaceId && engine.isKnownAs(sessionId))

/** A null `sessionId` is a new conversation. */
export function conversationOf(workspaceId: string, sessionId: string | null): ChatEngine {
  const engine = find(workspaceId, sessionId) ?? createChatEngine({ workspaceId, sessionId })
  kept.add(engine)
  return engine
}

function drop(engine: ChatEngine) {
  kept.delete(engine)
  engine.abandon()
}

/** For a conversation that was deleted: whatever still showed it would be a dead end. */
export function forgetConversation(workspaceId: string, sessionId: string) {
  const engine = find(workspaceId, sessionId)
  if (engine) drop(engine)
  void mutate(agentSessionKey(workspaceId, sessionId), undefined, { revalidate: false })
  const panel = useVorliPanelStore.getState()
  if (panel.sessionId === sessionId) panel.setSessionId(null)
}

/** With an empty composer. After a first message that could not be sent, it would still show that one. */
export function startNewConversation(workspaceId: string, shownId: string | null) {
  find(workspaceId, shownId)?.clearComposer()
  clearUnsentMessage(workspaceId)
  find(workspaceId, null)?.startAnew()
}

onSignOut(() => {
  for (const engine of kept) drop(engine)
})

// A reload takes the engines along. A page that the browser keeps comes back with them.
window.addEventListener('pagehide', ({ persisted }) => {
  if (!persisted) for (const engine of kept) engine.rescueUnsent()
})
