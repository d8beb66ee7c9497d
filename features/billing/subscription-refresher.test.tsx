/*
 * Checks when the refresher reads the workspace again, by counting requests at a fake server while
 * a fake clock moves. `expectReadAfter` is the main measure: it fails if a read comes a
 * millisecond early or late. The expected times are sums of the refresher's own waits: the rest of
 * the gap, 50 ms of slack and 500 ms of debounce. `beforeEach` leaves a fresh record and no
 * mounted refresher, so a test that needs a stale one first lets 16 minutes pass.
 */
import { act, render } from '@testing-library/react'
import { beforeEach, expect, test, vi } from 'vitest'
import { apiClient } from '@/core/api/api-client'
import { loadAndSelectWorkspace } from '@/core/workspace/session-loading'
import { selectedWorkspaceId, useWorkspaceStore } from '@/core/workspace/workspace-store'
import { fakeServer, holdRequests, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { SubscriptionRefresher } from './subscription-refresher'
import { useSubscriptionStore } from './subscription-store'

const WORKSPACE_READ = 'GET /workspace/workspaces/:id'
const MINUTE = 60_000

const store = useSubscriptionStore.getState
/**
 * The async form also lets promises settle between timers, which the chain from request to store
 * update needs.
 */
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)
const reads = () => fakeServer().sent(WORKSPACE_READ).length
const mount = () => render(<SubscriptionRefresher />)
const showPage = () => document.dispatchEvent(new Event('visibilitychange'))
/**
 * Echoes the id from the end of the path, so a read of `w1` is answered with workspace `w1`.
 */
const answerReads = () =>
  fakeServer().answer(WORKSPACE_READ, ({ path }) => ({ workspace: { id: path.split('/').at(-1), name: 'سالن' } }))

let day = 0

// The gap and the failures outlive every refresher, so each test starts a day later, just after a success.
beforeEach(async () => {
  // The answers must be in place before the workspace is loaded. The clock is faked after that
  // load, and the first refresher then makes its attempt under the fake clock.
  signInAs()
  answerReads()
  fakeServer().answer('GET /v2/auth/me', { account: { id: 'a1' } })
  fakeServer().answer('GET /subscriptions/workspace/:id', { subscription: null })
  await loadAndSelectWorkspace('w1')
  // The first test starts at midnight UTC on 1 January 2030, the second a day later.
  vi.useFakeTimers({ now: Date.UTC(2030, 0, ++day) })
  const first = mount()
  await pass(500)
  await vi.waitFor(() => expect(store().isStale()).toBe(false))
  first.unmount()
})

/** Lets time pass and expects exactly one read, at the very end. */
async function expectReadAfter(ms: number) {
  // Stops one millisecond short and expects no read, then takes the last step and expects one.
  const before = reads()
  await pass(ms - 1)
  expect(reads()).toBe(before)
  await pass(1)
  expect(reads()).toBe(before + 1)
}

test('a record that grew stale is read again when the page is shown or the version changes, a fresh one is not', async () => {
  mount()
  // The first trigger meets a fresh record. After 16 minutes the record is stale, but still
  // nothing is read until the second trigger, which costs just the debounce because the gap has
  // long passed.
  for (const trigger of [showPage, () => window.dispatchEvent(new Event('app:version-changed'))]) {
    const before = reads()
    trigger()
    await pass(16 * MINUTE)
    expect(reads()).toBe(before)
    trigger()
    await expectReadAfter(500)
    await vi.waitFor(() => expect(store()).toMatchObject({ isFetching: false, lastUpdated: expect.any(Number) }))
  }
})

test('after midnight the record is read again, although nobody touches the panel', async () => {
  mount()
  const before = reads()
  // 21 hours from midnight UTC stop short of the next one, so the midnight that is crossed here is
  // not that of UTC.
  await act(() => pass(21 * 60 * MINUTE))
  expect(reads()).toBe(before + 1)
})

test('a new version with a fresh record does not leave the workspace loading', () => {
  useWorkspaceStore.getState().setLoading(true)
  // Mounting alone must clear the flag, as it can have been set before there was a listener for
  // the event.
  mount()
  expect(useWorkspaceStore.getState().isLoading, 'announced before the layout').toBe(false)
  useWorkspaceStore.getState().setLoading(true)
  window.dispatchEvent(new Event('app:version-changed'))
  expect(useWorkspaceStore.getState().isLoading).toBe(false)
})

test('after a failure nothing is tried until the retry, which keeps three seconds from the last start', async () => {
  await pass(16 * MINUTE)
  // Two refusals cover the automatic attempt and the first manual retry. The third attempt gets
  // the normal answer again.
  fakeServer().answer(WORKSPACE_READ, () => refusal(500, 'INTERNAL_ERROR'), { times: 2 })
  mount()
  await expectReadAfter(500)
  await pass(1000)
  // The banner's text must contain no Latin letters, so the server's error code has not leaked
  // into it.
  expect(store().refreshError).toMatch(/^[^a-z]+$/i)

  store().requestManualRetry()
  // One second of the three has passed since the last start, which leaves 2000 ms, then the slack
  // and the debounce.
  await expectReadAfter(2000 + 50 + 500)
  // An hour later the record is long stale, yet the standing error holds back further attempts
  // even when the page is shown.
  await pass(60 * MINUTE)
  showPage()
  await pass(MINUTE)
  expect(store().refreshError).not.toBeNull()

  store().requestManualRetry()
  await expectReadAfter(500)
  await vi.waitFor(() => expect(store().isStale()).toBe(false))
  expect([store().refreshError, useWorkspaceStore.getState().isLoading]).toEqual([null, false])
})

test('a failure for want of a network is made good once the server answers again', async () => {
  await pass(16 * MINUTE)
  fakeServer().cut(WORKSPACE_READ, { times: 1 })
  mount()
  await expectReadAfter(500)
  await vi.waitFor(() => expect(store().refreshError).not.toBeNull())
  // Any answered request will do: it marks the connection as restored, and that asks for the retry
  // in the user's place.
  await apiClient.get('/v2/auth/me')
  await pass(3000)
  await vi.waitFor(() => expect(store()).toMatchObject({ refreshError: null, lastUpdated: expect.any(Number) }))
})

test('attempts that hang are given up without a text, ever further apart, also across a change of layout', async () => {
  await pass(16 * MINUTE)
  holdRequests(WORKSPACE_READ)
  let refresher = mount()
  await pass(500)
  // Two minutes double with each failure in a row, and 16 is cut to the limit of 15, hence 2, 4,
  // 8, 15, 15.
  for (const gap of [2, 4, 8, 15, 15]) {
    // The browser stands still for 40 s, so the page is back before any timer has run.
    vi.setSystemTime(Date.now() + 40_000)
    // 40 s exceed the attempt's limit of 30 s, so showing the page gives it up at once.
    showPage()
    expect(store()).toMatchObject({ isFetching: false, refreshError: null })
    refresher.unmount()
    refresher = mount()
    // The gap runs from the start of the attempt, so the 40 s already gone are taken off. For the
    // first round that leaves 80,550 ms.
    await expectReadAfter(gap * MINUTE - 40_000 + 50 + 500)
  }
  // Here the clock runs normally, and the attempt's own timer ends it.
  await pass(30_000)
  expect(store()).toMatchObject({ isFetching: false, refreshError: null })
})

test('an attempt ends with its refresher, and its late failure raises no banner', async () => {
  await pass(16 * MINUTE)
  const answer = holdRequests(WORKSPACE_READ)
  const refresher = mount()
  await expectReadAfter(500)
  refresher.unmount()
  // The refusal arrives after the unmount, when the attempt is no longer the awaited one and its
  // outcome is dropped.
  answer({}, refusal(500, 'INTERNAL_ERROR'))
  await pass(MINUTE)
  expect([store().isFetching, store().refreshError, useWorkspaceStore.getState().isLoading]).toEqual([
    false,
    null,
    false,
  ])
})

test('a refresh during a switch of workspace does not call the switch off', async () => {
  await pass(16 * MINUTE)
  const answer = holdRequests('GET /workspace/workspaces/w2')
  mount()
  const switched = loadAndSelectWorkspace('w2')
  // Long enough for the debounce to run out while the answer for `w2` is still held back.
  await pass(500)
  answer({}, { workspace: { id: 'w2', name: 'شعبهٔ دو' } })
  await switched
  expect(selectedWorkspaceId()).toBe('w2')
})

test('without a workspace the empty record becomes fresh and nothing is asked', async () => {
  await pass(16 * MINUTE)
  const before = reads()
  // With no workspace wanted, the refresher stores null instead of starting an attempt, and that
  // alone makes the record fresh.
  useWorkspaceStore.getState().clearWorkspaces()
  mount()
  await pass(500)
  expect([store().isStale(), reads()]).toEqual([false, before])
})
