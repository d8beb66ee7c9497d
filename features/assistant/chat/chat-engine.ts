// The turns of one conversation: sending, going on after a plan, stopping, and finding a reply whose stream broke off.
import { createStore } from 'zustand'
import { isBrowserOffline } from '@/core/api/connection-store'
import { createIdempotencyKey } from '@/core/api/idempotency'
import { latest } from '@/core/latest'
import { watchSession } from '@/core/session/sign-out'
import { sleep } from '@/core/sleep'
import type { ImageAttachment } from '@/features/support/image-attachment'
import type { ToolActivity } from '../model/chat-turn'
import type { LocationAnswer } from '../model/location-request'
import type { PlanStepEvent, PlanView } from '../model/plan-view'
import type { QuestionnaireAnswer } from '../model/question-answers'
import type { AgentSessionDetail } from '../model/records'
import type { VorliMachineEvent } from '../model/status-machine'
import type { TurnBilling } from '../model/turn-facts'
import { planFollowerOf } from '../plans/plan-follower'
import { agentApi, type StreamMessageOptions } from '../vorli-api'
import type { PageContext } from '../vorli-page'
import type { AgentStreamEvent } from '../vorli-stream'
import { chatCaches } from './chat-caches'
import { RECONNECTED_NOTICE } from './chat-copy'
import {
  allDone,
  arrivedTurns,
  failedWith,
  foldEvent,
  type LiveTurn,
  lookingForReply,
  type PendingRetry,
  settled,
  startLiveTurn,
} from './live-turn'
import { createReturnedMessage, putInComposer } from './returned-message'
import { historyForRetry, holdsQuestion, holdsReply, storedIdsOf } from './stored-turn'
import {
  CREDITS_EXHAUSTED_CODE,
  isConnectionLoss,
  StreamEndedEarlyError,
  type TurnFailure,
  turnFailureOf,
} from './turn-failure'

/** The server finishes an answer whose stream broke off, so its stored copy is looked for before anything fails. */
const RECOVERY = { timeout: 8000, interval: 1000 }
/** And for a while after that, behind what the thread says by then. */
const LATE_REPLY = { timeout: 120_000, interval: 4000 }
/** How long the read after a stop waits for the server to have stored the words so far. */
const STOP_PATIENCE_MS = 3000
const STOP_TRIES = 4

export type SendResult = 'ok' | 'error' | 'aborted' | 'exhausted'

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

interface Turn {
  isCurrent: () => boolean
  abort: AbortController
  /** Set once the server can know of the message. */
  stopTarget?: { sessionId: string; key: string }
  /** The server has said something to it, so it has arrived. */
  isHeard?: true
  stopping?: Promise<unknown>
  end?: Extract<AgentStreamEvent, { type: 'done' | 'error' }>
}

interface Conversation {
  /** Empty without a selected workspace: nothing is sent then. */
  workspaceId: string
  sessionId: string | null
}

/** A turn runs to its end, and fills the cache, also while no surface shows the conversation. */
export function createChatEngine({ workspaceId, ...start }: Conversation) {
  const store = createStore<ChatState>()(() => ({
    ...start,
    live: null,
    stage: 'resting',
    billing: null,
    stoppedId: null,
    activity: {},
    clientKeys: {},
  }))
  const { getState: get, setState: set } = store
  const caches = chatCaches(workspaceId)
  const turnNumbers = latest()
  const surfaces: (() => ChatSurface | null)[] = []
  /** Created while no surface showed the conversation: the next one still opens it as a new one. */
  let untoldSessionId: string | null = null
  let inFlight: Turn | null = null
  let lastStop: Promise<unknown> | undefined

  /** While one surface slides away, the next may be there already. */
  const surface = () => surfaces.at(-1)?.() ?? null
  const returned = createReturnedMessage(workspaceId, () => surface() !== null)

  function beginTurn(): Turn {
    const isNewest = turnNumbers.begin()
    const isSamePerson = watchSession()
    return { isCurrent: () => isNewest() && isSamePerson(), abort: new AbortController() }
  }

  function endTurn(turn: Turn) {
    if (inFlight !== turn) return
    inFlight = null
    set({ stage: 'resting' })
  }

  function report(turn: Turn, event: VorliMachineEvent) {
    if (turn.isCurrent()) surface()?.onStatusEvent(event)
  }

  const changeLive = (change: (live: LiveTurn) => LiveTurn) => set(({ live }) => ({ live: live && change(live) }))

  function take(turn: Turn, event: AgentStreamEvent) {
    if (!turn.isCurrent()) return
    turn.isHeard = true
    changeLive((live) => foldEvent(live, event))
    if (event.type === 'delta') report(turn, { type: 'answer_delta' })
    if (event.type === 'tool') report(turn, event)
    if (event.type === 'plan') {
      planFollowerOf(workspaceId).receive(event.plan, get().sessionId)
      surface()?.onPlan?.(event.plan)
      report(turn, { type: 'plan', plan: event.plan, source: 'stream' })
    }
    if (event.type === 'plan_step') {
      surface()?.onPlanStep?.(event.step)
      report(turn, event)
    }
    if (event.type === 'done' || event.type === 'error') turn.end = event
    if (event.type !== 'done') return
    set({ billing: event.billing ?? null })
    if (event.billing?.creditsLeft !== undefined) void caches.keepCreditsLeft(event.billing.creditsLeft)
  }

  /** The stored copies take the place of the live turn, with its keys and tools, so that no row is drawn anew. */
  async function handOver(turn: Turn, sessionId: string, detail: AgentSessionDetail) {
    await caches.keepSession(sessionId, detail)
    const { live, clientKeys, activity } = get()
    if (!live || !turn.isCurrent()) return
    const { questionId, replyId } = storedIdsOf(live, detail.messages)
    set({
      live: null,
      clientKeys: {
        ...clientKeys,
        ...(questionId && { [questionId]: live.question?.clientKey }),
        ...(replyId && { [replyId]: live.reply.clientKey }),
      },
      activity: { ...activity, ...(replyId && { [replyId]: allDone(live.reply.activity) }) },
    })
    // Not awaited: the next message has nothing to do with them.
    void caches.refreshAfterTurn()
  }

  const readBriefly = (sessionId: string, timeout = RECOVERY.timeout) =>
    agentApi.getSession(workspaceId, sessionId, { timeout }).catch(() => null)

  /** Without the history an earlier answer to the same question would pass for the new one. */
  async function findReply(turn: Turn, { timeout, interval }: typeof RECOVERY, signal?: AbortSignal) {
    const { sessionId, live } = get()
    const end = Date.now() + timeout
    while (sessionId && live?.history && !signal?.aborted && Date.now() < end) {
      const detail = isBrowserOffline() ? null : await readBriefly(sessionId, end - Date.now())
      if (!turn.isCurrent()) return false
      if (detail && holdsReply(live, detail.messages)) {
        await handOver(turn, sessionId, detail)
        report(turn, { type: 'turn_finished' })
        return true
      }
      await sleep(interval, signal)
    }
    return false
  }

  /** An answer that has arrived stands. Its stored copy takes its place as soon as that can be read. */
  async function settle(turn: Turn, sessionId: string) {
    const detail = await readBriefly(sessionId)
    if (detail) return handOver(turn, sessionId, detail)
    if (!turn.isCurrent()) return
    changeLive(settled)
    void findReply(turn, LATE_REPLY)
  }

  /** The words so far stay. A message that the server has not kept goes back to the composer. */
  async function settleHalf(turn: Turn) {
    await Promise.race([turn.stopping, sleep(STOP_PATIENCE_MS)])
    const { sessionId } = get()
    const detail = sessionId && turn.isCurrent() ? await readBriefly(sessionId) : null
    const { live } = get()
    if (!live || !turn.isCurrent()) return
    if (live.reply.content && !(detail && holdsReply(live, detail.messages))) {
      changeLive(settled)
      void findReply(turn, LATE_REPLY)
    } else if (sessionId && detail && (!live.message || holdsQuestion(live, detail.messages))) {
      set({ stoppedId: detail.messages.at(-1)?.id ?? null })
      await handOver(turn, sessionId, detail)
    } else {
      set({ live: null })
      if (live.message) returned.give(live.message)
    }
  }

  /** Before a reload, which only the composer outlives. On a dead line it is the first thing that people try. */
  function rescueUnsent() {
    const { live, stage } = get()
    const isUnheard = stage === 'answering' && (!inFlight?.isHeard || inFlight.stopping)
    const message = returned.due() ?? (live?.failure || isUnheard ? live?.message : undefined)
    if (message && !live?.reply.content) putInComposer(workspaceId, message)
  }

  async function createSession(turn: Turn) {
    const { signal } = turn.abort
    const creating = agentApi.createSession(workspaceId)
    const stopped = new Promise<never>((_, reject) => {
      signal.addEventListener('abort', () => reject(signal.reason))
    })
    const session = await Promise.race([creating, stopped]).catch((reason) => {
      // An empty conversation would stay in the list.
      if (signal.aborted) void creating.then(({ id }) => agentApi.deleteSession(workspaceId, id)).catch(() => {})
      throw reason
    })
    await caches.addSession(session)
    if (turn.isCurrent()) {
      set({ sessionId: session.id })
      if (surfaces.length === 0) untoldSessionId = session.id
      surface()?.onSessionCreated?.(session.id)
    }
    return session.id
  }

  function fail(turn: Turn, failure: TurnFailure): SendResult {
    report(turn, { type: 'turn_failed', ...failure })
    if (failure.reason === 'credits') {
      set({ live: null })
    } else {
      changeLive((live) => failedWith(live, failure.messageFa, failure.reason))
    }
    // Not awaited: over a bad connection the read would hold up the retry that the thread already offers.
    if (failure.reason !== 'busy') void caches.refreshCredits()
    if (failure.reason === 'connection') void findReply(turn, LATE_REPLY)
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
    // Until it has heard of the stop, the server takes no other message.
    if (lastStop) await Promise.race([lastStop, sleep(RECOVERY.timeout, signal)])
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
    if (end.type === 'error' && !end.queued) return fail(turn, { reason: 'error', messageFa: end.message })
    await settle(turn, sessionId)
    const isExhausted = end.type === 'done' && end.code === CREDITS_EXHAUSTED_CODE
    report(turn, isExhausted ? { type: 'turn_failed', reason: 'credits' } : { type: 'turn_finished' })
    return isExhausted ? 'exhausted' : 'ok'
  }

  async function salvage(turn: Turn, error: unknown): Promise<SendResult> {
    const { signal } = turn.abort
    if (turn.isCurrent() && !signal.aborted && isConnectionLoss(error)) {
      changeLive(lookingForReply)
      if (await findReply(turn, RECOVERY, signal)) return 'ok'
    }
    if (!turn.isCurrent()) return 'aborted'
    if (!signal.aborted) return fail(turn, turnFailureOf(error))
    report(turn, { type: 'turn_stopped' })
    await settleHalf(turn)
    return 'aborted'
  }

  /** What arrived whole but is not yet read back stays above the new turn. */
  function startLive(message?: PendingRetry, isRetry = false) {
    const { sessionId, live } = get()
    const earlier = arrivedTurns(live)
    const stored = sessionId ? (surface()?.stored ?? null) : { messages: [], fetchedAt: 0 }
    const history = earlier.length > 0 && live ? live.history : stored
    const isRepeated = history && message && isRetry
    return startLiveTurn(isRepeated ? historyForRetry(history, message.text, live) : history, message, earlier)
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
    const knownKey = key ?? returned.keyOf(text, image)
    const message = { text, key: knownKey ?? createIdempotencyKey(), image, answers, location }
    const turn = beginTurn()
    inFlight = turn
    returned.forget()
    set({ stage: 'answering', live: startLive(message, knownKey !== undefined) })
    report(turn, { type: 'turn_started' })

    const result = await ask(turn, message).catch((error) => salvage(turn, error))
    endTurn(turn)
    if (!turn.isCurrent()) return 'aborted'
    // Under its old key it would be refused again, also when there are requests left.
    if (result === 'exhausted') returned.give({ ...message, key: createIdempotencyKey() })
    // Whoever asked shows another conversation by now.
    return surface() ? result : 'aborted'
  }

  /** Shows nothing until the server has something to say, and never leaves an error in the thread. */
  async function continueAfterPlan(planId: string): Promise<Exclude<SendResult, 'exhausted'>> {
    const { sessionId } = get()
    if (!workspaceId || !sessionId || inFlight) return 'error'
    const turn = beginTurn()
    const { signal } = turn.abort
    inFlight = turn
    set({ stage: 'continuing' })

    function onEvent(event: AgentStreamEvent) {
      const { stage, live } = get()
      if (turn.isCurrent() && stage === 'continuing') {
        if (live?.failure && live.message) returned.give(live.message)
        set({ stage: 'answering', live: startLive() })
        report(turn, { type: 'turn_started' })
      }
      take(turn, event)
    }
    await agentApi.streamContinue(workspaceId, sessionId, planId, onEvent, signal).catch(() => {})

    const { end } = turn
    if (get().stage === 'answering') {
      if (end?.type === 'done') {
        await settle(turn, sessionId)
        report(turn, { type: 'turn_finished' })
      } else if (end) {
        report(turn, { type: 'turn_failed', messageFa: end.message })
        await caches.rereadSession(sessionId)
        if (turn.isCurrent()) set({ live: null })
      } else {
        if (!signal.aborted) changeLive(lookingForReply)
        if (!(await findReply(turn, RECOVERY, signal))) {
          report(turn, { type: 'turn_stopped' })
          await settleHalf(turn)
        }
      }
    } else if (!signal.aborted) {
      // Refused, because another device has heard this word already.
      void caches.rereadSession(sessionId)
    }
    endTurn(turn)
    if (signal.aborted) return 'aborted'
    return end?.type === 'done' ? 'ok' : 'error'
  }

  async function tellServerToStop({ sessionId, key }: { sessionId: string; key: string }) {
    for (let tried = 1; tried <= STOP_TRIES; tried++) {
      try {
        return await agentApi.stopTurn(workspaceId, sessionId, key)
      } catch {
        await sleep(tried * RECOVERY.interval)
      }
    }
  }

  function stop() {
    if (inFlight?.stopTarget) {
      inFlight.stopping ??= tellServerToStop(inFlight.stopTarget)
      lastStop = inFlight.stopping
    }
    inFlight?.abort.abort()
  }

  async function retry(): Promise<SendResult> {
    const { live } = get()
    if (!live?.failure || !live.message) return 'error'
    const { text, key, image, answers, location } = live.message
    return send(text, key, image, answers, location)
  }

  /** The server finishes a turn whose connection dropped, so its reply may be there by now. */
  async function lookAgainAfterReconnect() {
    const { sessionId, live } = get()
    if (live?.failure !== 'connection' || !sessionId || inFlight) return
    const turn = beginTurn()
    if ((await findReply(turn, RECOVERY)) || !turn.isCurrent()) return
    changeLive((live) => failedWith(live, RECONNECTED_NOTICE, 'error'))
    report(turn, { type: 'turn_failed', messageFa: RECONNECTED_NOTICE })
    await Promise.all([caches.rereadSession(sessionId), caches.refreshAfterTurn()])
  }

  /** Nothing of this conversation may reach a surface any more. */
  function abandon() {
    turnNumbers.cancel()
    inFlight?.abort.abort()
  }

  /** Makes room for a new conversation, unless this one was left before it had begun: then it is the new one. */
  function startAnew() {
    untoldSessionId = null
    if (!surface()) return
    abandon()
    inFlight = null
    returned.forget()
    set({ live: null, stage: 'resting', billing: null })
    surface()?.onStatusEvent({ type: 'reset' })
  }

  /** Returns the function that takes the surface away. */
  function showOn(shown: () => ChatSurface | null) {
    surfaces.push(shown)
    if (get().billing) set({ billing: null })
    if (untoldSessionId) shown()?.onSessionCreated?.(untoldSessionId)
    untoldSessionId = null
    const due = returned.due()
    if (due) returned.give(due)
    // The search for the answer may have ended while nobody looked.
    if (get().live?.failure === 'connection' && !inFlight) void findReply(beginTurn(), LATE_REPLY)
    return () => {
      surfaces.splice(surfaces.indexOf(shown), 1)
      if (surfaces.length === 0) returned.takeFromComposer()
    }
  }

  /** Whether a surface that asks for this id means this conversation. */
  const isKnownAs = (id: string | null) => id === get().sessionId || (id === null && untoldSessionId !== null)

  return {
    workspaceId,
    store,
    isKnownAs,
    showOn,
    send,
    continueAfterPlan,
    stop,
    retry,
    lookAgainAfterReconnect,
    clearComposer: returned.takeFromComposer,
    rescueUnsent,
    abandon,
    startAnew,
  }
}

export type ChatEngine = ReturnType<typeof createChatEngine>
