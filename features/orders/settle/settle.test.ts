/*
 * Tests closing an order from the outside, by starting closes with settleDone on a fake clock and
 * looking at the requests, results, toasts and hidden ids. The queue is created at the first close
 * and lives on through the file, and an order that was closed stays hidden in it. Tests therefore
 * use different order ids, except for the refusal cases, whose failed closes free the id again.
 * Toast handlers are called directly, without rendering a toast.
 */
import { act, renderHook } from '@testing-library/react'
import type { Action, ExternalToast } from 'sonner'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { replace } from '@/core/router/history'
import { useAuthStore } from '@/core/session/auth-store'
import { emptyFetchCacheOnSignOut } from '@/core/session/empty-fetch-cache'
import { selectedWorkspaceId, useWorkspaceStore } from '@/core/workspace/workspace-store'
import { toast } from '@/kit/feedback/toast'
import { fakeServer, holdRequests, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { useSettleCount } from '../use-settle-count'
import { flushSettle, onSettleResult, settleDone } from './settle'
import { useSettleView } from './settle-view'

const CLOSE = 'POST /orders/:id/quick-complete'
const SUMMARY = 'GET /orders/action-required'

emptyFetchCacheOnSignOut()

let results: string[]

// The fake clock must be in place before a close starts, because the undo timer is set at that
// moment.
beforeEach(() => {
  vi.useFakeTimers()
  signInAs()
  fakeServer().answer(CLOSE, { isOpen: false })
  results = []
  onTestFinished(onSettleResult(({ type, orderId }) => results.push(`${type} ${orderId}`)))
})

/**
 * Resolves to settleDone's own boolean. The padded name is trimmed there, so the toast's
 * description has single spacing.
 */
const close = (id: string) => act(async () => settleDone({ id, customerName: ' سارا ' }, 'w1'))
/**
 * A path such as /orders/a/quick-complete splits into an empty part, orders, a and quick-complete,
 * so index 2 is the order id.
 */
const sentIds = () =>
  fakeServer()
    .sent(CLOSE)
    .map(({ path }) => path.split('/')[2])
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
/**
 * Under fake timers vi.waitFor moves the clock forward as it polls, so waiting here also uses up
 * time.
 */
const until = (result: string) => act(() => vi.waitFor(() => expect(results).toContain(result)))
/**
 * Searches the history rather than the visible toasts, so the handlers of a toast that is already
 * gone can still be called.
 */
const undoToast = (id: string) =>
  toast.getHistory().findLast((shown) => shown.id === `settle-undo:${id}`) as ExternalToast
const press = (shown?: ExternalToast) => act(async () => (shown?.action as Action | undefined)?.onClick({} as never))
const dismiss = (id: string) => act(async () => undoToast(id).onDismiss?.({ id }))

test('a close that is taken back is never sent, not even by the removal of its toast', async () => {
  const view = renderHook(useSettleView).result
  await close('a')
  expect([view.current.hiddenIds.has('a'), undoToast('a').description]).toEqual([true, 'نوبت سارا'])

  // Just inside the undo time of 8000 ms; the ten seconds below go well past the moment at which
  // the timer would have fired.
  await pass(7900)
  await press(undoToast('a'))
  // The undo has already taken the order out of the queue, so this dismissal finds nothing pending
  // to send.
  await dismiss('a')
  await pass(10_000)
  expect([sentIds(), results, view.current.hiddenIds.has('a')]).toEqual([[], ['undone a'], false])
})

test('a second close sends the first at once and waits its own eight seconds; each goes once', async () => {
  await close('b')
  await pass(3000)
  // The second b is refused because it is still queued. Accepting c sends b at once, three seconds
  // into its wait.
  expect([await close('b'), await close(''), await close('c')]).toEqual([false, false, true])
  // The wait of c began when it was queued, so after 7999 ms only b has gone and one more
  // millisecond sends c.
  await pass(7999)
  expect(sentIds()).toEqual(['b'])

  await pass(1)
  // Once c is committing, neither undo nor dismissal acts on it, as both need a pending entry.
  await press(undoToast('c'))
  await dismiss('c')
  await until('committed c')
  expect([sentIds(), results]).toEqual([
    ['b', 'c'],
    ['committed b', 'committed c'],
  ])
})

// Only the two page events flush with keepalive on; for a swipe or a plain flush, fetch is
// expected to get undefined.
test.each([
  ['swiped', undefined, () => dismiss('swiped')],
  ['flushed', undefined, flushSettle],
  ['left', true, () => window.dispatchEvent(new Event('pagehide'))],
  [
    'hidden',
    true,
    () => {
      // The event alone is not enough, because the listener flushes only when the document reports
      // itself hidden.
      vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden')
      document.dispatchEvent(new Event('visibilitychange'))
    },
  ],
])('%s: the close goes at once, keep-alive %s', async (id, keepalive, force) => {
  const sent = vi.spyOn(globalThis, 'fetch')
  await close(id)
  await force()
  await until(`committed ${id}`)
  expect(sent.mock.calls.map(([, init]) => init?.keepalive)).toEqual([keepalive])
})

test('the badge drops by one at the tap and stays there, and the order stays hidden', async () => {
  fakeServer().answer(SUMMARY, { unclosed: { total: 3, items: [{ id: 'd' }] } })
  const { result } = renderHook(() => ({ ...useSettleCount(), ...useSettleView() }))
  await act(() => vi.waitFor(() => expect(fakeServer().sent(SUMMARY)).toHaveLength(1)))
  await pass(100)
  expect(result.current.count).toBe(3)

  // With the summary held back, no fresh total can arrive. The count is 2 first because one close
  // is in flight, and afterwards because the cached total itself went from 3 to 2.
  holdRequests(SUMMARY)
  await close('d')
  expect(result.current.count).toBe(2)
  flushSettle()
  await until('committed d')
  expect([result.current.count, result.current.hiddenIds.has('d')]).toEqual([2, true])
})

// The last column tells whether the toast's action leads to the order's page.
test.each([
  [
    refusal(409, 'DEPOSIT_ACTIVE', { details: { status: 'under_review' } }),
    'رسید بیعانهٔ این نوبت منتظر بررسی است.',
    true,
  ],
  [
    refusal(409, 'DEPOSIT_ACTIVE', { details: { status: 'awaiting_payment' } }),
    'این نوبت منتظر بیعانهٔ مشتری است.',
    true,
  ],
  [refusal(409, 'APPOINTMENT_NOT_ENDED'), 'وقت این نوبت هنوز تمام نشده است.', false],
  [refusal(404, 'ORDER_NOT_FOUND'), 'این نوبت پیدا نشد.', false],
  [refusal(409, 'OTHER'), 'نوبت بسته نشد. دوباره امتحان کنید.', false],
])('refusal %# is told, and the order shows again', async (answer, message, opensOrder) => {
  const errors = vi.spyOn(toast, 'error').mockReturnValue('')
  fakeServer().answer(CLOSE, answer)
  const view = renderHook(useSettleView).result
  replace('/settle/')

  await close('e')
  flushSettle()
  await until('failed e')
  // Pressed in every case: a toast without an action makes this do nothing, and the path stays
  // /settle/.
  await press(errors.mock.lastCall?.[1])
  expect(errors.mock.calls.map(([text]) => text)).toEqual([expect.stringContaining(message)])
  expect(window.location.pathname).toBe(opensOrder ? '/orders/e/' : '/settle/')
  expect(view.current.hiddenIds.has('e')).toBe(false)
})

test('the order of a failed close opens in its own business, although another is on screen by now', async () => {
  const errors = vi.spyOn(toast, 'error').mockReturnValue('')
  fakeServer().answer(CLOSE, refusal(409, 'DEPOSIT_ACTIVE'))
  fakeServer().answer('GET /workspace/workspaces/:id', { workspace: { id: 'w1' } })
  await close('h')
  // The entry keeps the workspace it was queued with, so the failure still leads back to w1.
  // DEPOSIT_ACTIVE without a status keeps its own code, which offers the order's page.
  useWorkspaceStore.getState().setSelectedWorkspace({ id: 'w2', name: 'دیگری' })
  flushSettle()
  await until('failed h')
  await press(errors.mock.lastCall?.[1])
  const place = () => [selectedWorkspaceId(), window.location.pathname]
  await vi.waitFor(() => expect(place()).toEqual(['w1', '/orders/h/']), { timeout: 10_000 })
})

test('a close whose answer never comes fails at the deadline', async () => {
  const errors = vi.spyOn(toast, 'error').mockReturnValue('')
  vi.stubGlobal('fetch', () => new Promise(() => {}))
  await close('f')
  flushSettle()
  // Exactly the answer deadline, counted from the flush; the stubbed fetch never settles by
  // itself.
  await pass(100_000)
  expect([results, errors.mock.lastCall?.[0]]).toEqual([['failed f'], expect.stringContaining('پاسخی از سرور نرسید.')])
})

test("a close that waits at sign-out is told as failed, and is not sent in the next person's name", async () => {
  const errors = vi.spyOn(toast, 'error').mockReturnValue('')
  await close('g')
  // Signing out stops the undo timer and reports the close as failed, so the ten seconds under the
  // new session send nothing.
  useAuthStore.getState().logout()
  signInAs()
  await pass(10_000)
  expect([sentIds(), results, errors.mock.calls.length]).toEqual([[], ['failed g'], 1])
})
