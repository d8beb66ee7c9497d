/*
 * Turns one conversation into the list of turns that a surface draws. The conversation's engine
 * holds the live state, and the session hook brings what the server has stored; the two are joined
 * here, stored turns first and live ones after them. In return the engine gets a getter for the
 * surface's current options and stored detail.
 */
import { useEffect, useEffectEvent, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { useStore } from 'zustand'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { turnsFromMessages } from '../model/chat-turn'
import { awaitedSince, endsWithUnansweredUserMessage } from '../model/turn-extras'
import { useAgentSession } from '../use-agent-sessions'
import { CHAT_COPY } from './chat-copy'
import type { ChatOptions, ChatSurface } from './chat-state'
import { conversationOf } from './conversations'
import { awaitedReply } from './live-turn'
import { dropAnswered } from './unsent-message'

/** A workspace and a session together name a conversation, and each has an engine of its own. */
function useConversation(workspaceId: string, sessionId: string | null) {
  const open = (key: number) => ({ workspaceId, sessionId, key, engine: conversationOf(workspaceId, sessionId) })

  const [held, setHeld] = useState(() => open(0))
  if (held.workspaceId === workspaceId && held.sessionId === sessionId) return held

  // A new conversation can get its session id while it is open: `held.sessionId` is null, the
  // engine's store already has the id, and the same id now comes in as the argument. Engine and
  // key then stay as they are; only a real switch looks up an engine and raises the key, say from
  // 0 to 1.
  const isJustCreated = held.workspaceId === workspaceId && held.engine.store.getState().sessionId === sessionId
  const shown = isJustCreated ? { ...held, sessionId } : open(held.key + 1)
  // Set during the render, so React renders again at once and the old conversation is not painted
  // under the new id.
  setHeld(shown)
  return shown
}

/** One conversation as a list of turns, stored and live. A null `sessionId` is a new conversation. */
export function useAgentChat(sessionId: string | null, options: ChatOptions) {
  const workspaceId = useWorkspaceId()
  const surface = useRef<ChatSurface | null>(null)
  const { engine, key: conversationKey } = useConversation(workspaceId ?? '', sessionId)
  const { live, activity, clientKeys, stage, ...state } = useStore(engine.store)
  const { detail, isLoading, error, refresh } = useAgentSession(workspaceId, state.sessionId)

  // Without a dependency list this runs after every render, so the getter gives the latest
  // options. It stands before the `showOn` effect, so the ref is filled by the time the engine
  // receives the getter.
  useLayoutEffect(() => {
    surface.current = { ...options, stored: detail }
  })
  useLayoutEffect(() => engine.showOn(() => surface.current), [engine])

  useEffect(() => {
    if (workspaceId && detail) dropAnswered(workspaceId, detail.messages)
  }, [workspaceId, detail])

  // As an effect event it sees the current stage and detail, though its listener is attached once
  // for each engine.
  const readIfUnanswered = useEffectEvent(() => {
    const isUnanswered = stage !== 'answering' && detail && endsWithUnansweredUserMessage(detail.messages)
    if (document.visibilityState === 'visible' && isUnanswered) void refresh()
  })

  // The controller itself serves as the listener options: its `signal` takes both listeners off
  // with one abort.
  useEffect(() => {
    const listening = new AbortController()
    window.addEventListener('online', engine.lookAgainAfterReconnect, listening)
    document.addEventListener('visibilitychange', readIfUnanswered, listening)
    return () => listening.abort()
  }, [engine])

  // The thread draws a row again only when its turn is another object, so these outlast every event of a stream.
  const history = live ? live.history : detail
  // While a turn is live, the stored part comes from `live.history` and not from `detail`, so
  // messages that a refresh brings meanwhile are not drawn beside their live copies.
  const storedTurns = useMemo(
    () =>
      turnsFromMessages(history?.messages ?? [], history?.fetchedAt, activity).map((turn) =>
        clientKeys[turn.id] ? { ...turn, clientKey: clientKeys[turn.id] } : turn,
      ),
    [history, activity, clientKeys],
  )
  const isStopped = detail?.messages.at(-1)?.id === state.stoppedId
  // A wait is shown only with nothing live, and not when the last stored message is the one under
  // `stoppedId`.
  const askedAt = detail && !live && !isStopped ? awaitedSince(detail) : null
  const turns = useMemo(() => {
    if (live) return [...storedTurns, ...live.earlier, ...(live.question ? [live.question] : []), live.reply]
    return askedAt ? [...storedTurns, awaitedReply(askedAt)] : storedTurns
  }, [storedTurns, live, askedAt])

  return {
    session: detail?.session ?? null,
    actionsEnabled: detail?.actionsEnabled,
    messages: detail?.messages ?? null,
    turns,
    toolLabel: live?.toolLabel ?? (askedAt ? CHAT_COPY.lookingForReply : null),
    isLoading: isLoading && !live,
    error,
    isSending: stage === 'answering',
    continuing: stage === 'continuing',
    conversationKey,
    billing: state.billing,
    send: engine.send,
    continueAfterPlan: engine.continueAfterPlan,
    stop: engine.stop,
    retry: engine.retry,
    refresh,
  }
}

export type AgentChat = ReturnType<typeof useAgentChat>
