// The turns of one conversation: sending, going on after a plan, stopping, and what becomes of a message that failed.
import { createIdempotencyKey } from '@/core/api/idempotency'
import { sleep } from '@/core/sleep'
import type { ImageAttachment } from '@/features/support/image-attachment'
import type { LocationAnswer } from '../model/location-request'
import type { QuestionnaireAnswer } from '../model/question-answers'
import { planFollowerOf } from '../plans/plan-follower'
import { agentApi } from '../vorli-api'
import type { AgentStreamEvent } from '../vorli-stream'
import { RECONNECTED_NOTICE } from './chat-copy'
import { type ChatSurface, type Conversation, createChatState, type Turn } from './chat-state'
import { arrivedTurns, failedWith, foldEvent, lookingForReply, type PendingRetry, startLiveTurn } from './live-turn'
import { createReadingBack, LATE_REPLY, RECOVERY } from './reading-back'
import { createReturnedMessage, putInComposer } from './returned-message'
import { historyForRetry } from './stored-turn'
import {
  CREDITS_EXHAUSTED_CODE,
  isConnectionLoss,
  StreamEndedEarlyError,
  type TurnFailure,
  turnFailureOf,
} from './turn-failure'

const STOP_TRIES = 4

export type SendResult = 'ok' | 'error' | 'aborted' | 'exhausted'

/** A turn runs to its end, and fills the cache, also while no surface shows the conversation. */
export function createChatEngine(conversation: Conversation) {
  const chat = createChatState(conversation)
  const { workspaceId, store, caches, surfaces, surface, changeLive, beginTurn, report } = chat
  const { getState: get, setState: set } = store
  const returned = createReturnedMessage(workspaceId, () => surface() !== null)
  const { readBriefly, findReply, settle, settleHalf } = createReadingBack(chat, returned.give)
  /** Created while no surface showed the conversation: the next one still opens it as a new one. */
  let untoldSessionId: string | null = null
  let inFlight: Turn | null = null
  let lastStop: Promise<unknown> | undefined

  function endTurn(turn: Turn) {
    if (inFlight !== turn) return
    inFlight = null
    set({ stage: 'resting' })
  }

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

  /** Before a reload, which only the composer outlives. On a dead line it is the first thing that people try. */
  function rescueUnsent() {
    const { live, stage } = get()
    const isUnheard = stage === 'answering' && (!inFlight?.isHeard || inFlight.stopping)
    const isUnsent = (live?.failure || isUnheard) && !live?.reply.content
    // One that failed may still be on its way back when the next one fails.
    for (const message of [returned.due(), isUnsent && live?.message]) if (message) putInComposer(workspaceId, message)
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

  /** Under its old key the answer would stand below the next question, far from its own. */
  const giveBackAnew = (message: PendingRetry) => returned.give({ ...message, key: createIdempotencyKey() })

  /** `key` is given only to send a failed message again. */
  async function send(
    typed: string,
    key?: string,
    image?: ImageAttachment,
    answers?: QuestionnaireAnswer,
    location?: LocationAnswer,
  ): Promise<SendResult> {
    const text = typed.trim()
    if (!workspaceId || (!text && !image)) return 'error'
    const knownKey = key ?? returned.keyOf(text, image)
    const message = { text, key: knownKey ?? createIdempotencyKey(), image, answers, location }
    if (inFlight) {
      // It had left the composer when the assistant went on after a plan. A retry, or a second press, is in the thread.
      if (!key && text !== get().live?.message?.text) returned.give(message)
      return 'error'
    }
    const turn = beginTurn()
    inFlight = turn
    returned.forget()
    const { message: failed, failure, reply } = get().live ?? {}
    // It loses its place in the thread. Once words of its answer have come, it is known to be stored.
    if (failed && failure && failed.text !== text && !reply?.content) giveBackAnew(failed)
    set({ stage: 'answering', live: startLive(message, knownKey !== undefined) })
    report(turn, { type: 'turn_started' })

    const result = await ask(turn, message).catch((error) => salvage(turn, error))
    endTurn(turn)
    if (!turn.isCurrent()) return 'aborted'
    // Under its old key it would be refused again, also when there are requests left.
    if (result === 'exhausted') giveBackAnew(message)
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
        if (live?.failure && live.message) giveBackAnew(live.message)
        set({ stage: 'answering', live: startLive() })
        report(turn, { type: 'turn_started' })
      }
      take(turn, event)
    }
    await agentApi.streamContinue(workspaceId, sessionId, planId, onEvent, signal).catch(() => {})

    if (get().stage === 'answering') await finishContinuation(turn, sessionId)
    // Refused, because another device has heard this word already.
    else if (!signal.aborted) void caches.rereadSession(sessionId)
    endTurn(turn)
    if (signal.aborted) return 'aborted'
    return turn.end?.type === 'done' ? 'ok' : 'error'
  }

  async function finishContinuation(turn: Turn, sessionId: string) {
    const { end, abort } = turn
    if (end?.type === 'done') {
      await settle(turn, sessionId)
      return report(turn, { type: 'turn_finished' })
    }
    if (end) {
      report(turn, { type: 'turn_failed', messageFa: end.message })
      await caches.rereadSession(sessionId)
      if (turn.isCurrent()) set({ live: null })
      return
    }
    if (!abort.signal.aborted) changeLive(lookingForReply)
    if (await findReply(turn, RECOVERY, abort.signal)) return
    report(turn, { type: 'turn_stopped' })
    await settleHalf(turn)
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
    chat.outdateTurns()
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
