/*
 * Checks how a plan is followed to its end, how an undo is told, and that screens read their data
 * again afterwards. A fake server answers each request: event streams are scripted and then
 * closed, and polls take their answers from a queue. The plans hold only the few fields that the
 * code under test needs.
 */
import { renderHook, waitFor } from '@testing-library/react'
import useSWR from 'swr'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { FetchDefaultsProvider } from '@/shell/frame/guard/fetch-defaults-provider'
import { eventStream } from '@/testing/event-stream'
import { fakeServer, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { PLAN_OUTCOME_UNKNOWN } from '../model/plan-copy'
import { agentApi } from '../vorli-api'
import { followPlan } from './follow-plan'
import { planFollowerOf } from './plan-follower'
import { undoToTheEnd } from './undo-to-the-end'

const PLANS = '/workspace/w1/agent/plans'
/**
 * Spread last, more can replace the id, which is how the undo gets its own plan, u1.
 */
const planOf = (status: string, more?: object) => ({ id: 'p1', hash: 'h', status, steps: [], ...more })

// Vitest runs a function returned from beforeEach as cleanup; void makes sure that nothing is
// returned.
beforeEach(() => void signInAs())

// In the first case the 500 is passed over, so three polls yield two statuses. A plan awaiting
// approval is not running and ends the polling after one answer, and a 404 ends it with no plan
// seen.
test.each([
  [
    [refusal(500, 'INTERNAL_ERROR'), planOf('executing'), planOf('succeeded')],
    ['executing', 'succeeded'],
  ],
  [[planOf('pending_approval')], ['pending_approval']],
  [[refusal(404, 'NOT_FOUND')], []],
])('after a stream that ends early the plan is polled until it rests or is gone (%#)', async (answers, seen) => {
  vi.useFakeTimers()
  // A copy, because shift empties it while answers.length is still needed for the comparison.
  const left = [...answers]
  fakeServer().answer(`GET ${PLANS}/p1/events`, () => eventStream().close().response)
  fakeServer().answer(`GET ${PLANS}/p1`, () => left.shift())
  const statuses: string[] = []
  const following = followPlan(
    'w1',
    'p1',
    { onPlan: ({ status }) => statuses.push(status), onStep: () => {} },
    new AbortController().signal,
  )
  // Must come before the await, which would hang with the timers standing still. Three polls at 2
  // seconds take 6, so 20 leave room for one too many to show up in the count.
  await vi.advanceTimersByTimeAsync(20_000)
  await following
  expect([statuses, fakeServer().sent(`GET ${PLANS}/p1`).length]).toEqual([seen, answers.length])
})

test.each([
  ['succeeded', 'undone'],
  ['partially_failed', 'انجام نشد. کمی بعد دوباره امتحان کنید.'],
])('an undo that the server accepts and that then ends %s is told as it ended', async (status, told) => {
  const viewer = { planIds: () => ['p1'] }
  onTestFinished(planFollowerOf('w1').join(viewer))
  const undoPlan = (status: string) => planOf(status, { id: 'u1', kind: 'undo' })
  fakeServer().answer(`POST ${PLANS}/p1/undo`, undoPlan('executing'))
  fakeServer().answer(
    `GET ${PLANS}/u1/events`,
    () =>
      eventStream()
        .send('plan', { plan: undoPlan(status) })
        .close().response,
  )
  // Both outcomes become a string, so one expectation serves the undo that resolves and the one
  // that rejects.
  expect(
    await undoToTheEnd('w1', { id: 'p1', status: 'succeeded' }, viewer).then(
      () => 'undone',
      (error) => error.message,
    ),
  ).toBe(told)
})

test('while the line is gone altogether, a plan is not called undone nor "not done"', async () => {
  const viewer = { planIds: () => ['p1'] }
  onTestFinished(planFollowerOf('w1').join(viewer))
  fakeServer().cut(`POST ${PLANS}/p1/undo`)
  // The read that could have settled what became of the undo is cut as well.
  fakeServer().cut(`GET ${PLANS}/p1`, { times: 1 })
  const undo = planFollowerOf('w1').act({ id: 'p1', status: 'succeeded' }, agentApi.undoPlan, viewer)
  await expect(undo).rejects.toThrow(PLAN_OUTCOME_UNKNOWN)
})

test('what a screen shows of the business is read again when a plan has run', async () => {
  const read = vi.fn(async () => 'old')
  const { result } = renderHook(() => useSWR(['automations-summary', 'w1'], read).data, {
    wrapper: FetchDefaultsProvider,
  })
  await waitFor(() => expect(result.current).toBe('old'))
  // Changed only after "old" is on screen, so "new" can come from nothing but a second read.
  read.mockResolvedValue('new')
  fakeServer().answer(
    `GET ${PLANS}/p1/events`,
    () =>
      eventStream()
        .send('plan', { plan: planOf('succeeded') })
        .close().response,
  )
  // The listeners do nothing: the refresh has to come from followPlan itself.
  await followPlan('w1', 'p1', { onPlan: () => {}, onStep: () => {} }, new AbortController().signal)
  await waitFor(() => expect(result.current).toBe('new'))
})
