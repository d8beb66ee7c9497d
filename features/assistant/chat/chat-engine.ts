// The turns of one conversation: sending, going on after a plan, stopping, and finding a reply whose stream broke off.
import { createStore } from 'zustand'
import { isBrowserOffline } from '@/core/api/connection-store'
import { createIdempotencyKey } from '@/core/api/idempotency'
import { isAppError } from '@/core/errors/app-error'
import { latest } from '@/core/latest'
import { watchSession } from '@/core/session/sign-out'
import type { ImageAttachment } from '@/features/support/image-attachment'
import { agentApi, type StreamMessageOptions } from '../agent-api'
import type { AgentSessionDetail } from '../agent-records'
import type { AgentStreamEvent } from '../agent-stream'
import type { ToolActivity } from '../chat-turn'
import type { LocationAnswer } from '../location-request'
import type { PlanStepEvent, PlanView } from '../plan-view'
import type { QuestionnaireAnswer } from '../question-answers'
import type { TurnBilling } from '../turn-facts'
import type { VorliMachineEvent } from '../vorli-machine'
import type { PageContext } from '../vorli-page'
import { chatCaches } from './chat-caches'
import { RECONNECTED_NOTICE } from './chat-copy'
import {
  allDone,
  failedWith,
  foldEvent,
  type LiveTurn,
  lookingForReply,
  type PendingRetry,
  startLiveTurn,
} from './live-turn'
import { sleep } from './sleep'
import { historyForRetry, holdsReply, storedIdsOf } from './stored-turn'
import { CREDITS_EXHAUSTED_CODE, StreamEndedEarlyError, type TurnFailure, turnFailureOf } from './turn-failure'

const RECOVERY_TIMEOUT_MS = 8000
/** How long the read after a stop waits for the server to have stored the words so far. */
const STOP_PATIENCE_MS = 3000

export type SendResult = 'ok' | 'error' | 'aborted' | 'exhausted'

export interface ChatOptions {
  onStatusEvent: (event: VorliMachineEvent) => void
  onPlan?: (plan: PlanView) => void
  onPlanStep?: (step: PlanStepEvent) => void
  answerLength?: StreamMessageOptions['answerLength']
  onSessionCreated?: (sessionId: string) => void
  getPage?: () => PageContext | null
}

/** The surface as it is drawn now. */
export interface ChatSurface extends ChatOptions {
  stored: AgentSessionDetail | null
}

export interface ChatState {
  /** Known from the moment a send has created the session, before the surface is told. */
  sessionId: string | null
  live: LiveTurn | null
  isSending: boolean
  /** A continuation was asked for, and none of it has come yet. */
  continuing: boolean
  billing: TurnBilling | null
  /** By message id. The server stores no tool calls. */
  activity: Record<string, ToolActivity[]>
  /** By message id: the keys of the live rows, which their stored copies take over. */
  clientKeys: Record<string, string | undefined>
}

interface Turn {
  isCurrent: () => boolean
  abort: AbortController
  /** Set once the server can know of the message. */
  stopTarget?: { sessionId: string; key: string }
  stopping?: Promise<unknown>
  end?: Extract<AgentStreamEvent, { type: 'done' | 'error' }>
}

interface Conversation extends Pick<ChatState, 'sessionId' | 'activity'> {
  /** Empty without a selected workspace: nothing is sent then. */
  workspaceId: string
}

/** `surface` gives null once nothing shows the conversation: the turn still runs to its end, and fills the cache. */
export function createChatEngine({ workspaceId, ...start }: Conversation, surface: () => ChatSurface | null) {
  const store = createStore<ChatState>()(() => ({
    ...start,
    live: null,
    isSending: false,
    continuing: false,
    billing: null,
    clientKeys: {},
  }))
  const { getState: get, setState: set } = store
  const caches = chatCaches(workspaceId)
  const turnNumbers = latest()
  let inFlight: Turn | null = null
  let failed: { message: PendingRetry; isConnectionLost: boolean } | null = null

  function beginTurn(): Turn {
    const isNewest = turnNumbers.begin()
    const isSamePerson = watchSession()
    return { isCurrent: () => isNewest() && isSamePerson(), abort: new AbortController() }
  }

  function endTurn(turn: Turn) {
    if (inFlight !== turn) return
    inFlight = null
    set({ isSending: false, continuing: false })
  }

  function report(turn: Turn, event: VorliMachineEvent) {
    if (turn.isCurrent()) surface()?.onStatusEvent(event)
  }

  const changeLive = (change: (live: LiveTurn) => LiveTurn) => set(({ live }) => ({ live: live && change(live) }))

  function take(turn: Turn, event: AgentStreamEvent) {
    if (!turn.isCurrent()) return
    changeLive((live) => foldEvent(live, event))
    if (event.type === 'delta') report(turn, { type: 'answer_delta' })
    if (event.type === 'tool') report(turn, event)
    if (event.type === 'plan') {
      surface()?.onPlan?.(event.plan)
      report(turn, { type: 'plan', plan: event.plan, source: 'stream' })
    }
    if (event.type === 'plan_step') {
      surface()?.onPlanStep?.(event.step)
      report(turn, event)
    }
    if (event.type === 'done' || event.type === 'error') turn.end = event
    if (event.type === 'done') set({ billing: event.billing ?? null })
  }

  /** The stored copies take the place of the live turn, with its keys and tools, so that no row is drawn anew. */
  async function handOver(turn: Turn, sessionId: string, detail: AgentSessionDetail) {
    await caches.keepSession(sessionId, detail)
    const { live, clientKeys, activity } = get()
    if (!live || !turn.isCurrent()) return
    const { questionId, replyId } = storedIdsOf(live, detail.messages)
    failed = null
    set({
      live: null,
      clientKeys: {
        ...clientKeys,
        ...(questionId && { [questionId]: live.question?.clientKey }),
        ...(replyId && { [replyId]: live.reply.clientKey }),
      },
      activity: { ...activity, ...(replyId && { [replyId]: allDone(live.reply.activity) }) },
    })
    await caches.refreshAfterTurn()
  }

  async function sync(turn: Turn, sessionId: string) {
    await handOver(turn, sessionId, await agentApi.getSession(workspaceId, sessionId))
  }

  /** For a turn that leaves no error behind, whether or not it can be read back. */
  async function syncOrClear(turn: Turn) {
    await Promise.race([turn.stopping, sleep(STOP_PATIENCE_MS)])
    const { sessionId } = get()
    if (sessionId && turn.isCurrent()) await sync(turn, sessionId).catch(() => {})
    if (turn.isCurrent()) set({ live: null })
  }

  const readBriefly = (sessionId: string) =>
    agentApi.getSession(workspaceId, sessionId, { timeout: RECOVERY_TIMEOUT_MS }).catch(() => null)

  /** Without the history an earlier answer to the same question would pass for the new one. */
  async function recover(turn: Turn, text: string) {
    const { sessionId, live } = get()
    if (!sessionId || !live?.history) return false
    const detail = await readBriefly(sessionId)
    if (!detail || !turn.isCurrent() || !holdsReply(detail.messages, text, live.history)) return false
    await handOver(turn, sessionId, detail)
    report(turn, { type: 'turn_finished' })
    return true
  }

  async function createSession(turn: Turn) {
    const session = await agentApi.createSession(workspaceId)
    await caches.addSession(session)
    if (turn.isCurrent()) {
      set({ sessionId: session.id })
      surface()?.onSessionCreated?.(session.id)
    }
    return session.id
  }

  function fail(turn: Turn, message: PendingRetry, failure: TurnFailure): SendResult {
    report(turn, { type: 'turn_failed', ...failure })
    if (failure.reason === 'credits') {
      set({ live: null })
    } else {
      failed = { message, isConnectionLost: failure.reason === 'connection' }
      changeLive((live) => failedWith(live, failure.messageFa))
    }
    // Not awaited: over a bad connection the read would hold up the retry that the thread already offers.
    if (failure.reason !== 'busy') void caches.refreshCredits()
    return failure.reason === 'credits' ? 'exhausted' : 'error'
  }

  async function ask(turn: Turn, message: PendingRetry): Promise<SendResult> {
    const { text, key, image, answers, location } = message
    const { answerLength, getPage } = surface() ?? {}
    const { signal } = turn.abort
    const sessionId = get().sessionId ?? (await createSession(turn))
    if (!get().live?.history) {
      const history = await readBriefly(sessionId)
      if (turn.isCurrent()) changeLive((live) => ({ ...live, history }))
    }
    signal.throwIfAborted()

    turn.stopTarget = { sessionId, key }
    await agentApi.streamMessage(workspaceId, sessionId, text, (event) => take(turn, event), signal, {
      idempotencyKey: key,
      answerLength,
      image: image && { data: image.dataUrl, thumbnail: image.thumbnailDataUrl },
      answers,
      location,
      page: getPage?.(),
    })
    // A stream that is aborted while it waits ends as quietly as one that the server closed.
    signal.throwIfAborted()

    const { end } = turn
    if (!end) throw new StreamEndedEarlyError()
    if (end.type === 'error' && !end.queued) return fail(turn, message, { reason: 'error', messageFa: end.message })
    await sync(turn, sessionId)
    const isExhausted = end.type === 'done' && end.code === CREDITS_EXHAUSTED_CODE
    report(turn, isExhausted ? { type: 'turn_failed', reason: 'credits' } : { type: 'turn_finished' })
    return isExhausted ? 'exhausted' : 'ok'
  }

  async function salvage(turn: Turn, message: PendingRetry, error: unknown): Promise<SendResult> {
    const { signal } = turn.abort
    if (turn.isCurrent() && !signal.aborted && !isAppError(error) && !isBrowserOffline()) {
      changeLive(lookingForReply)
      if (await recover(turn, message.text)) return 'ok'
    }
    if (!turn.isCurrent()) return 'aborted'
    if (!signal.aborted) return fail(turn, message, turnFailureOf(error))
    report(turn, { type: 'turn_stopped' })
    await syncOrClear(turn)
    return 'aborted'
  }

  /** `key` is given only to send a failed message again. */
  async function send(
    typed: string,
    key?: string,
    image?: ImageAttachment,
    answers?: QuestionnaireAnswer,
    location?: LocationAnswer,
  ): Promise<SendResult> {
    const text = typed.trim()
    if (!workspaceId || inFlight || (!text && !image)) return 'error'
    const message = { text, key: key ?? createIdempotencyKey(), image, answers, location }
    const { sessionId, live } = get()
    const stored = sessionId ? (surface()?.stored ?? null) : { messages: [], fetchedAt: 0 }
    const turn = beginTurn()
    inFlight = turn
    failed = null
    set({ isSending: true, live: startLiveTurn(stored && key ? historyForRetry(stored, text, live) : stored, message) })
    report(turn, { type: 'turn_started' })

    const result = await ask(turn, message).catch((error) => salvage(turn, message, error))
    endTurn(turn)
    return turn.isCurrent() ? result : 'aborted'
  }

  /** Shows nothing until the server has something to say, and never leaves an error in the thread. */
  async function continueAfterPlan(planId: string): Promise<Exclude<SendResult, 'exhausted'>> {
    const { sessionId } = get()
    if (!workspaceId || !sessionId || inFlight) return 'error'
    const turn = beginTurn()
    const { signal } = turn.abort
    inFlight = turn
    set({ continuing: true })

    function onEvent(event: AgentStreamEvent) {
      if (turn.isCurrent() && get().continuing) {
        failed = null
        set({ isSending: true, continuing: false, live: startLiveTurn(surface()?.stored ?? null) })
        report(turn, { type: 'turn_started' })
      }
      take(turn, event)
    }
    const isBroken = await agentApi.streamContinue(workspaceId, sessionId, planId, onEvent, signal).then(
      () => false,
      () => true,
    )

    const { end } = turn
    if (get().isSending) {
      if (signal.aborted) report(turn, { type: 'turn_stopped' })
      else if (end?.type === 'error') report(turn, { type: 'turn_failed', messageFa: end.message })
      else report(turn, { type: end || isBroken ? 'turn_finished' : 'turn_stopped' })
      await syncOrClear(turn)
    }
    endTurn(turn)
    if (signal.aborted) return 'aborted'
    return end?.type === 'done' ? 'ok' : 'error'
  }

  function stop() {
    if (inFlight?.stopTarget) {
      const { sessionId, key } = inFlight.stopTarget
      inFlight.stopping ??= agentApi.stopTurn(workspaceId, sessionId, key).catch(() => {})
    }
    inFlight?.abort.abort()
  }

  async function retry(): Promise<SendResult> {
    if (!failed) return 'error'
    const { text, key, image, answers, location } = failed.message
    return send(text, key, image, answers, location)
  }

  /** The server finishes a turn whose connection dropped, so its reply may be there by now. */
  async function lookAgainAfterReconnect() {
    const { sessionId } = get()
    if (!failed?.isConnectionLost || !sessionId || inFlight) return
    const { message } = failed
    const turn = beginTurn()
    if ((await recover(turn, message.text)) || !turn.isCurrent()) return
    failed = { message, isConnectionLost: false }
    changeLive((live) => failedWith(live, RECONNECTED_NOTICE))
    report(turn, { type: 'turn_failed', messageFa: RECONNECTED_NOTICE })
    await Promise.all([caches.rereadSession(sessionId), caches.refreshAfterTurn()])
  }

  /** Another conversation has taken the surface: nothing of this one may reach it any more. */
  function abandon() {
    turnNumbers.cancel()
    inFlight?.abort.abort()
  }

  return { store, send, continueAfterPlan, stop, retry, lookAgainAfterReconnect, abandon }
}

export type ChatEngine = ReturnType<typeof createChatEngine>
