// One conversation as it stands: its live rows, the surfaces that show it, and the order of its turns.
import { createStore } from 'zustand'
import { latest } from '@/core/latest'
import { tabStore } from '@/core/local-store'
import { watchSession } from '@/core/session/sign-out'
import type { ToolActivity } from '../model/chat-turn'
import type { PlanStepEvent, PlanView } from '../model/plan-view'
import type { AgentSessionDetail } from '../model/records'
import type { VorliMachineEvent } from '../model/status-machine'
import type { TurnBilling } from '../model/turn-facts'
import type { StreamMessageOptions } from '../vorli-api'
import type { PageContext } from '../vorli-page'
import type { AgentStreamEvent } from '../vorli-stream'
import { chatCaches } from './chat-caches'
import type { LiveTurn } from './live-turn'

export interface ChatOptions {
  onStatusEvent: (event: VorliMachineEvent) => void
  onPlan?: (plan: PlanView) => void
  onPlanStep?: (step: PlanStepEvent) => void
  answerLength?: StreamMessageOptions['answerLength']
  onSessionCreated?: (sessionId: string) => void
  getPage?: () => PageContext | null
}

/** A surface as it is drawn now. */
export interface ChatSurface extends ChatOptions {
  stored: AgentSessionDetail | null
}

export interface ChatState {
  /** Known from the moment a send has created the session, before the surface is told. */
  sessionId: string | null
  live: LiveTurn | null
  /** `continuing`: the assistant was asked to go on after a plan, and has said nothing yet. */
  stage: 'resting' | 'continuing' | 'answering'
  billing: TurnBilling | null
  /** The stored question whose answer the owner has stopped before its first word. */
  stoppedId: string | null
  /** By message id. The server stores no tool calls. */
  activity: Record<string, ToolActivity[]>
  /** By message id: the keys of the live rows, which their stored copies take over. */
  clientKeys: Record<string, string | undefined>
}

/** Of the last stop in this tab: after a reload its answer would be looked for again. */
export const STOPPED_QUESTION_KEY = 'vorli:stopped-question'

export interface Turn {
  isCurrent: () => boolean
  abort: AbortController
  /** Set once the server can know of the message. */
  stopTarget?: { sessionId: string; key: string }
  /** The server has said something to it, so it has arrived. */
  isHeard?: true
  stopping?: Promise<unknown>
  end?: Extract<AgentStreamEvent, { type: 'done' | 'error' }>
}

export interface Conversation {
  /** Empty without a selected workspace: nothing is sent then. */
  workspaceId: string
  sessionId: string | null
}

export function createChatState({ workspaceId, sessionId }: Conversation) {
  const store = createStore<ChatState>()(() => ({
    sessionId,
    live: null,
    stage: 'resting',
    billing: null,
    stoppedId: tabStore.get(STOPPED_QUESTION_KEY),
    activity: {},
    clientKeys: {},
  }))
  const turnNumbers = latest()
  const surfaces: (() => ChatSurface | null)[] = []
  /** While one surface slides away, the next may be there already. */
  const surface = () => surfaces.at(-1)?.() ?? null

  return {
    workspaceId,
    store,
    caches: chatCaches(workspaceId),
    surfaces,
    surface,
    changeLive: (change: (live: LiveTurn) => LiveTurn) =>
      store.setState(({ live }) => ({ live: live && change(live) })),
    beginTurn(): Turn {
      const isNewest = turnNumbers.begin()
      const isSamePerson = watchSession()
      return { isCurrent: () => isNewest() && isSamePerson(), abort: new AbortController() }
    },
    outdateTurns: turnNumbers.cancel,
    report(turn: Turn, event: VorliMachineEvent) {
      if (turn.isCurrent()) surface()?.onStatusEvent(event)
    },
  }
}
