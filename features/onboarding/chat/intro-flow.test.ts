/*
 * Runs the intro flow for an existing workspace against a faked adapter and a fake clock. The main
 * table pairs each way a kickoff can end with what can be read back, and expects a status and, for
 * a hand-over, exactly one departure. The other tests cover late replies, stored conversations,
 * and a chat that is hidden and shown again.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { AgentStreamEvent } from '@/features/assistant/vorli-stream'
import { HANDOFF_DELAY_MS } from '../intro-state'
import { KickoffError } from '../kickoff'
import type { OnboardingAdapter } from '../onboarding-adapter'
import { createIntroFlow } from './intro-flow'

type Adapter = OnboardingAdapter<AgentStreamEvent>

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** Without a `hasReply` the conversation cannot be read. */
function resumed(kickoff: Adapter['kickoff'], hasReply: boolean | null, sessionId: string | null = null) {
  const api = {
    checkModel: async () => true,
    kickoff: vi.fn(kickoff),
    // Only null rejects; false is a conversation that was read and holds no reply.
    loadSession: async () => hasReply ?? Promise.reject(new Error('offline')),
    // Differs from the streamed 's1'; it is needed when the server reports an earlier kickoff and
    // no session id is at hand.
    findSession: async () => 's9',
    leaveForPanel: vi.fn(async () => {}),
  }
  const reports = { onWorkspace: vi.fn(), onSession: vi.fn(), onDisabled: vi.fn(), onLeave: vi.fn() }
  const start = { workspaceId: 'w1', name: 'نرگس', businessType: 'salon', businessTypeLabel: null, sessionId }
  // Showing the flow starts its work, so the kickoff is already under way when this helper
  // returns.
  const flow = createIntroFlow({ kind: 'resume', ...start }, api as unknown as Adapter, () => reports)
  return { api, reports, flow, hide: flow.show() }
}

/**
 * Names the session, plays the events and resolves. Without events it is a stream that ended
 * early.
 */
const streams =
  (...events: AgentStreamEvent[]): Adapter['kickoff'] =>
  async (_workspaceId, { onSession, onEvent }) => {
    onSession('s1')
    events.forEach(onEvent)
  }

/** How long a stored reply is looked for. */
const LOOKING_MS = 8000

const refuses = (statusCode: number, code?: string) => () =>
  Promise.reject(new KickoffError('نه', { statusCode, code }))

// The optional last column is the time spent before a hand-over starts: a stream that ends early
// is first searched for a stored reply for 8000 ms. An error event skips that search, so it hands
// over at once although a reply is stored.
test.each([
  ['a stream that is done', streams({ type: 'done', content: '', replayed: false }), false, 'chat'],
  [
    'a stream that is done, and cannot be read back',
    streams({ type: 'done', content: '', replayed: false }),
    null,
    'chat',
  ],
  ['a stream that ends early, and cannot be read back', streams(), null, 'handoff', LOOKING_MS],
  ['a stream that ends early over a stored reply', streams(), true, 'chat'],
  ['a stream that ends early over none', streams(), false, 'handoff', LOOKING_MS],
  ['an error event', streams({ type: 'error', message: 'نه' }), true, 'handoff'],
  ['a kickoff that was done before', refuses(409, 'AGENT_KICKOFF_DONE'), false, 'chat'],
  ['a busy server', refuses(429), false, 'kickoff_failed'],
  ['a broken server', refuses(500), false, 'handoff'],
  ['actions that are off', refuses(409, 'AGENT_ACTIONS_DISABLED'), false, 'disabled'],
])('%s', async (_what, kickoff, hasReply, status, before = 0) => {
  const { flow, api, reports } = resumed(kickoff, hasReply)
  // Stops one millisecond short of the departure: the status must be final by then, while onLeave
  // still waits.
  await vi.advanceTimersByTimeAsync(before + HANDOFF_DELAY_MS - 1)
  expect(flow.store.getState().intro.status).toBe(status)
  expect(reports.onLeave).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  const handOvers = status === 'handoff' ? 1 : 0
  expect([api.leaveForPanel.mock.calls.length, reports.onLeave.mock.calls.length]).toEqual([handOvers, handOvers])
})

test('a reply that the server writes after the line broke opens the chat', async () => {
  const { flow, api } = resumed(streams(), false)
  // The reply appears just before the look at 8000 ms, which shows that the look at the limit
  // itself still counts.
  await vi.advanceTimersByTimeAsync(LOOKING_MS - 1)
  api.loadSession = async () => true
  await vi.advanceTimersByTimeAsync(1)
  expect(flow.store.getState().intro.status).toBe('chat')
})

test.each([
  [true, 0],
  [false, 1],
])('a stored conversation with a reply (%s) is kicked off %i times', async (hasReply, times) => {
  const { api } = resumed(streams({ type: 'done', content: '', replayed: false }), hasReply, 's1')
  await vi.runAllTimersAsync()
  expect(api.kickoff).toHaveBeenCalledTimes(times)
})

test('a chat that comes straight back keeps its kickoff; leaving aborts it, and hands nothing over', async () => {
  const untilAborted: Adapter['kickoff'] = (_id, _handlers, signal) =>
    new Promise((resolve) => signal.addEventListener('abort', () => resolve()))
  const { flow, api, hide } = resumed(untilAborted, false)
  // Hiding and showing happen within one tick, before the delayed abort can run.
  hide()
  const leave = flow.show()
  await vi.runAllTimersAsync()
  expect(api.kickoff.mock.calls.map(([, , signal]) => signal.aborted)).toEqual([false])

  leave()
  await vi.runAllTimersAsync()
  // The aborted kickoff resolves normally here, and even so must not lead to a hand-over.
  expect(api.kickoff.mock.calls[0]?.[2].aborted).toBe(true)
  expect(api.leaveForPanel).not.toHaveBeenCalled()
})
