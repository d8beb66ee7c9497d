// What the intro chat does once name and type are known: create the business, run the kickoff, or give way to the panel.
import { createStore } from 'zustand'
import { getErrorMessage } from '@/core/errors/error-message'
import { sleep } from '@/core/sleep'
import type { ToolActivity } from '@/features/assistant/model/chat-turn'
import type { AgentStreamEvent } from '@/features/assistant/vorli-stream'
import { trackOnboardingEvent } from '@/features/support/onboarding-hint'
import type { OnboardingStart } from '../dashboard-view'
import { HANDOFF_DELAY_MS, type IntroAction, initialIntroState, introReducer } from '../intro-state'
import { classifyKickoffError, KickoffError } from '../kickoff'
import type { OnboardingAdapter } from '../onboarding-adapter'
import { ONBOARDING_COPY } from '../onboarding-copy'

export interface IntroReports {
  /** Sent with the kickoff. */
  answerLength?: string
  onWorkspace(workspaceId: string): void
  onSession(workspaceId: string, sessionId: string): void
  onDisabled(workspaceId: string): void
  onLeave(workspaceId: string): void
}

/** The kickoff's answer while it arrives. */
export interface LiveReply {
  text: string
  tools: ToolActivity[]
  startedAt: number
}

/** Another kickoff is running, or there were too many: worth a second try, unlike a model that is down. */
const RETRIED_STATUSES = [409, 429]

/** The server finishes an answer whose stream broke off, so its stored copy is looked for. */
const RECOVERY = { timeoutMs: 8000, intervalMs: 1000 }

/**
 * Returns a new reply and leaves the old one untouched. Text or a new tool means that earlier
 * tools are over: after tools a and b have started, a is done and b is open. Without a name,
 * finish closes all tools; with one, those of that name.
 */
function withEvent(live: LiveReply, event: AgentStreamEvent): LiveReply {
  const finish = (name?: string) =>
    live.tools.map((tool) => (!name || tool.name === name ? { ...tool, done: true } : tool))
  switch (event.type) {
    case 'delta':
      return { ...live, text: live.text + event.text, tools: finish() }
    case 'tool':
      return { ...live, tools: [...finish(), { name: event.name, done: false }] }
    case 'tool_done':
      return { ...live, tools: finish(event.name) }
    case 'done':
      // The full content replaces the text collected from the deltas.
      return { ...live, text: event.content }
    default:
      return live
  }
}

/**
 * `act` and `show` start the work, `create` leads into `kickOff`, and a kickoff ends in the chat,
 * a second try, the disabled state or `handOver`. `reports` is a function, so each use gets the
 * callbacks the caller holds at that moment.
 */
export function createIntroFlow(
  start: OnboardingStart,
  api: OnboardingAdapter<AgentStreamEvent>,
  reports: () => IntroReports,
) {
  const store = createStore(() => ({
    intro: initialIntroState(start.kind === 'resume' ? start : null),
    live: null as LiveReply | null,
  }))
  const dispatch = (action: IntroAction) => store.setState(({ intro }) => ({ intro: introReducer(intro, action) }))

  // Outlives a failed attempt: if selecting the new business fails, the next try selects it again
  // and does not create a second one.
  let createdId = store.getState().intro.workspaceId
  // Started early by `begin` and used up by the first kickoff; later kickoffs go ahead without a
  // check.
  let modelCheck: Promise<boolean> | undefined
  /** The newest kickoff. Aborting one makes all that is left of it inert. */
  let running: AbortController | undefined
  let isShown = false
  let hasBegun = false
  let isHandingOver = false

  // Runs once per flow, since the flag is never reset. The abort comes first so that the running
  // kickoff changes nothing more. Leaving waits for both the panel work and the delay, whichever
  // takes longer, and is skipped if the chat has gone meanwhile.
  async function handOver(workspaceId: string) {
    if (isHandingOver) return
    isHandingOver = true
    running?.abort()
    dispatch({ type: 'model_down' })
    trackOnboardingEvent('onboarding_model_down')
    await Promise.all([api.leaveForPanel(workspaceId), sleep(HANDOFF_DELAY_MS)])
    if (isShown) reports().onLeave(workspaceId)
  }

  async function kickOff(workspaceId: string) {
    running?.abort()
    running = new AbortController()
    // Kept apart from `running`, which a later kickoff replaces: each kickoff must ask its own
    // signal.
    const { signal } = running
    let sessionId: string | null = null
    let ending: 'done' | 'error' | undefined

    // Reads at least once, so an `until` of 0 means a single look. With instant reads and 8000 ms,
    // it looks at 0, 1000 and so on up to 8000, nine times. A read that fails counts as no reply
    // yet.
    async function findReply(id: string, until: number): Promise<boolean> {
      const hasReply = await api.loadSession(workspaceId, id).catch(() => false)
      if (hasReply || signal.aborted || Date.now() >= until) return hasReply
      await sleep(RECOVERY.intervalMs)
      return findReply(id, until)
    }

    /** Whether the live chat has taken over. */
    async function openChat(id: string | null, { needsReply }: { needsReply: boolean }) {
      if (!id) return false
      // An answer that has arrived stands, whatever this read does: the chat reads the conversation itself.
      const hasReply = await findReply(id, needsReply ? Date.now() + RECOVERY.timeoutMs : 0)
      // Checked after the wait, during which another kickoff or a departure may have aborted this
      // one.
      if (signal.aborted || (needsReply && !hasReply)) return false
      reports().onSession(workspaceId, id)
      dispatch({ type: 'kickoff_done', sessionId: id })
      return true
    }

    // A kickoff that was done before needs only its session id, taken from the error, from this
    // stream or from a lookup. Other failures first look for a stored reply. If no chat opens, the
    // listed statuses offer a retry and the rest hand over.
    async function recover(failure: KickoffError) {
      const outcome = classifyKickoffError(failure)
      if (outcome.kind === 'disabled') {
        dispatch({ type: 'disabled' })
        return reports().onDisabled(workspaceId)
      }
      const wasDone = outcome.kind === 'done'
      if (wasDone) sessionId = outcome.sessionId ?? sessionId ?? (await api.findSession(workspaceId).catch(() => null))
      if ((await openChat(sessionId, { needsReply: !wasDone })) || signal.aborted) return
      if (!RETRIED_STATUSES.includes(failure.statusCode ?? 0)) return handOver(workspaceId)
      dispatch({ type: 'kickoff_failed', messageFa: wasDone ? ONBOARDING_COPY.kickoffFailed : outcome.messageFa })
    }

    function onSession(id: string) {
      if (signal.aborted) return
      sessionId = id
      dispatch({ type: 'session', sessionId })
      reports().onSession(workspaceId, id)
      trackOnboardingEvent('onboarding_kickoff')
    }

    function onEvent(event: AgentStreamEvent) {
      if (signal.aborted) return
      if (event.type === 'done' || event.type === 'error') ending = event.type
      // Events change a live reply but never start one: null stays null.
      store.setState(({ live }) => ({ live: live && withEvent(live, event) }))
    }

    const isModelUp = (await modelCheck) ?? true
    modelCheck = undefined
    // The model check took time, so this kickoff may already have been replaced or left.
    if (signal.aborted) return
    if (!isModelUp) return handOver(workspaceId)

    store.setState({ live: { text: '', tools: [], startedAt: Date.now() } })
    try {
      await api.kickoff(workspaceId, { onSession, onEvent }, signal, { answerLength: reports().answerLength })
      // 'done' opens the chat without a stored reply, 'error' does not try, and a stream that
      // ended with neither must find one.
      const isOpen = ending !== 'error' && (await openChat(sessionId, { needsReply: ending !== 'done' }))
      if (!isOpen && !signal.aborted) void handOver(workspaceId)
    } catch (error) {
      // An error of another kind gets no status code, so it never matches the statuses worth a
      // retry.
      if (!signal.aborted) await recover(error instanceof KickoffError ? error : new KickoffError(''))
    }
    // An aborted kickoff must not clear the live reply of the one that replaced it. A hand-over
    // aborts too, so the reply stays in the store then.
    if (!signal.aborted) store.setState({ live: null })
  }

  async function create() {
    const { name, businessType, businessTypeLabel } = store.getState().intro
    if (!name || !businessType) return
    try {
      if (!createdId) {
        const fields = { name, businessType, businessTypeLabel: businessTypeLabel ?? undefined }
        createdId = (await api.createWorkspace(fields)).workspaceId
        trackOnboardingEvent('workspace_created', { source: 'vorli_onboarding' })
      }
      // Whoever has left meanwhile is not pulled into the new business.
      if (!isShown) return
      reports().onWorkspace(createdId)
      await api.selectWorkspace(createdId)
    } catch (error) {
      return dispatch({ type: 'create_failed', messageFa: getErrorMessage(error, ONBOARDING_COPY.createFailed) })
    }
    dispatch({ type: 'created', workspaceId: createdId })
    // The business is recorded as created either way, but nobody is left to read a kickoff once
    // the chat has gone.
    if (isShown) await kickOff(createdId)
  }

  /** Dispatches, and does the work of the status that the action has led to. */
  function act(action: IntroAction) {
    const before = store.getState().intro.status
    dispatch(action)
    const { status, workspaceId } = store.getState().intro
    // Work starts only on a change of status, so a repeated action cannot start a second creation
    // or kickoff.
    if (status === before) return
    if (status === 'creating') void create()
    if (status === 'kickoff' && workspaceId) void kickOff(workspaceId)
  }

  // Without a workspace only the model check starts, so its answer can be ready once name and type
  // are given. A workspace without a session is kicked off at once. One with a session is kicked
  // off again only if it has no reply.
  async function begin() {
    const { workspaceId, sessionId } = store.getState().intro
    if (!sessionId) modelCheck = api.checkModel()
    if (!workspaceId) return
    if (!sessionId) return kickOff(workspaceId)
    // Here a failed read counts as a reply, the reverse of `findReply`: in doubt, a conversation
    // is not kicked off again.
    const hasReply = await api.loadSession(workspaceId, sessionId).catch(() => true)
    if (!hasReply && isShown) act({ type: 'resume_kickoff' })
  }

  /** The returned function is for when the chat goes. One that comes straight back keeps its kickoff. */
  function show() {
    isShown = true
    // Showing the chat again must not begin the work a second time.
    if (!hasBegun) void begin()
    hasBegun = true
    return () => {
      isShown = false
      // Put off to a later task, so that a `show` in the same tick sets isShown first. The abort
      // then does not happen.
      setTimeout(() => isShown || running?.abort())
    }
  }

  return { store, act, show, handOver }
}
