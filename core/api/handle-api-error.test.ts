/*
 * Sends requests to a fake server and checks what a failed one leaves behind: error toasts and the
 * stored subscription. `save` writes and `list` reads the same path, so one reply can be tried as
 * both. They swallow the rejection, because the tests look at the effects of `handleApiError` and
 * not at the error. A write may reach that function both from `reported` and as a window event,
 * and must still toast only once.
 */
import { beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest'
import { useSubscriptionStore } from '@/features/billing/subscription-store'
import { fakeServer, holdRequests, refusal, success } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { ERROR_CODE_COPY } from '../errors/error-code-copy'
import { ERROR_COPY } from '../errors/error-copy'
import { subscriptionFromFacts } from '../workspace/subscription'
import { useWorkspaceStore } from '../workspace/workspace-store'
import { apiClient } from './api-client'
import { handleApiError } from './handle-api-error'
import { reported } from './reported'

const save = () => reported(() => apiClient.post('/orders')).catch(() => {})
const list = () => reported(() => apiClient.get('/orders')).catch(() => {})

beforeEach(() => {
  signInAs()
  // As the sign-in guard does, so that every refused write arrives by both roads.
  const guard = (event: WindowEventMap['api:error']) => void handleApiError(event.detail)
  window.addEventListener('api:error', guard)
  onTestFinished(() => window.removeEventListener('api:error', guard))
})

// The last column holds all toasts after the save. The list goes first, so that a toast for the
// read would show up on its own. The refusal under status 200 and the proxy's page raise no
// "api:error", so they come by one road only.
test.each([
  ['a known code', () => refusal(400, 'VALIDATION_ERROR'), [ERROR_CODE_COPY.VALIDATION_ERROR]],
  ['a known code under status 200', () => refusal(200, 'ORDER_NOT_FOUND'), [ERROR_CODE_COPY.ORDER_NOT_FOUND]],
  ['an unknown code', () => refusal(400, 'SOMETHING_NEW'), [ERROR_COPY.unknown]],
  [
    "a reason in the server's own words",
    () => refusal(409, 'SOMETHING_NEW', { message: 'نوبت بسته است.' }),
    ['نوبت بسته است.'],
  ],
  ['a proxy’s page', () => new Response('<h1>Down</h1>', { status: 503 }), [ERROR_COPY.unknown]],
  ['a write still in progress', () => refusal(409, 'IDEMPOTENCY_IN_PROGRESS'), []],
  ['a revoked token', () => refusal(403, 'TOKEN_REVOKED'), []],
  ['no answer', () => Promise.reject(new TypeError('Failed to fetch')), []],
])('%s toasts at most once on a save and never on a list', async (_, reply, texts) => {
  const toasts = watchErrorToasts()
  fakeServer().answer('/orders', reply)
  await list()
  expect(await toasts()).toEqual([])
  await save()
  expect(await toasts()).toEqual(texts)
})

test('rate limits toast once in five seconds', async () => {
  const toasts = watchErrorToasts()
  fakeServer().refuse('/orders', 429, 'RATE_LIMIT_EXCEEDED')
  const counts = []
  // The gap is 5000 ms from the last toast shown: 0 s toasts, 3 s is too early, 6 s toasts again.
  // The counts are running totals, hence 1, 1, 2.
  for (const second of [0, 3, 6]) {
    vi.setSystemTime(Date.UTC(2026, 11, 26, 10, 0, second))
    await save()
    counts.push((await toasts()).length)
  }
  expect(counts).toEqual([1, 1, 2])
})

describe('the subscription record', () => {
  const tenDays = subscriptionFromFacts({
    planName: 'pro',
    daysRemaining: 10,
    endDate: '1405-10-15T00:00',
    isActive: true,
  })
  const stored = async () => {
    await vi.dynamicImportSettled()
    return useSubscriptionStore.getState().subscription
  }

  // Facts that the refusal leaves out stay as stored, and 0 days also ends the plan. With nothing
  // stored, NO_SUBSCRIPTION keeps null although it brings 0 days, while 10 days are enough to
  // build an active record.
  test.each([
    [tenDays, 'EXPIRED', { daysRemaining: 0 }, { ...tenDays, daysRemaining: 0, status: 'expired', isActive: false }],
    [tenDays, 'UPGRADE', { planNumber: 3 }, { ...tenDays, planNumber: 3 }],
    [null, 'NO_SUBSCRIPTION', { daysRemaining: 0 }, null],
    [null, 'UPGRADE', { planName: 'pro', daysRemaining: 10, expiryDate: '1405-10-15T00:00' }, tenDays],
  ])('takes the facts of a refused read (%#)', async (before, code, facts, after) => {
    useSubscriptionStore.getState().setSubscription(before)
    fakeServer().refuse('/orders', 403, code, facts)
    await list()
    expect(await stored()).toEqual(after)
  })

  test.each([
    ['a success', () => success([], { subscription: tenDays })],
    ['a refusal', () => refusal(403, 'UPGRADE', { daysRemaining: 10 })],
  ])('is written by %s only while its workspace is still selected', async (_, reply) => {
    const answer = holdRequests('/orders')
    const late = list()
    // The request left under the earlier workspace, so its answer must not be written for this
    // one.
    useWorkspaceStore.getState().setSelectedWorkspace({ id: 'w2', name: 'شعبهٔ دو' })
    answer({}, reply())
    await late
    expect(await stored()).toBeNull()

    // The same reply to a request made in `w2` is stored, so the null above came from the switch
    // and not from the reply.
    answer({}, reply())
    await list()
    expect(await stored()).toMatchObject({ daysRemaining: 10 })
  })
})
