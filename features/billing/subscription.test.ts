/*
 * Checks the billing feature's subscription code from the server's answer to the hook. The first
 * tables feed raw answers to the API functions and look at the normalized result. The rest drive
 * the real store through its actions, local storage and window events, and the last one imports
 * the module anew to watch it start.
 */
import { renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { subscriptionFromFacts } from '@/core/workspace/subscription'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { getSubscriptionHistory, getWorkspaceCredits } from './subscription-api'
import { useSubscriptionStore } from './subscription-store'
import { useSubscription } from './use-subscription'

/**
 * A function, not a state object: each update replaces the state, so it has to be read again after
 * every action.
 */
const store = useSubscriptionStore.getState
const withDays = (daysRemaining: number) => subscriptionFromFacts({ daysRemaining, endDate: '', isActive: true })

// Only null and missing amounts are filled in. A missing final amount takes the total, 120000 in
// the second row, while the empty discount in the third stays as sent.
test.each([
  [{}, ['0', '0', '0']],
  [{ totalAmount: '120000', finalAmount: null }, ['120000', '0', '120000']],
  [{ totalAmount: '120000', discountAmount: '', finalAmount: '90000' }, ['120000', '', '90000']],
])('the amounts %j of a term read %j', async (subscription, amounts) => {
  // The second history item has no term, which the normalizing must get through as well.
  fakeServer().answer('GET /subscriptions/workspace/w1/history', { history: [{ subscription }, {}] })
  const term = (await getSubscriptionHistory('w1')).history[0]!.subscription!
  expect([term.totalAmount, term.discountAmount, term.finalAmount]).toEqual(amounts)
})

// The coupons may come as a bare list, inside an object, or not at all.
test.each([
  [[{ id: 'c1' }], 1],
  [{ credits: [{ id: 'c1' }] }, 1],
  [{}, 0],
])('the answer %j holds %i coupons', async (answer, count) => {
  fakeServer().answer('GET /subscriptions/workspace/w1/credits', answer)
  expect(await getWorkspaceCredits('w1')).toHaveLength(count)
})

test('an equal record keeps the stored object and is fresh for another 15 minutes', () => {
  const first = withDays(10)
  store().setSubscription(first)
  // Sets the time to null, so the freshness seen below can only come from the second write.
  store().requestManualRetry()
  expect(store().isStale()).toBe(true)

  // From here the clock moves only by hand, which makes the limit exact to the millisecond.
  vi.useFakeTimers()
  store().setSubscription(withDays(10))
  expect(store().subscription).toBe(first)
  vi.advanceTimersByTime(900_000)
  expect(store().isStale()).toBe(false)
  vi.advanceTimersByTime(1)
  expect(store().isStale()).toBe(true)

  // The device's clock was a day ahead as the record was read, and has been put right.
  vi.setSystemTime(Date.now() - 86_400_000)
  // The stamp now lies 85,499,999 ms ahead: one day less the 900,001 ms that were advanced. That
  // is far beyond the 15 minutes allowed either way.
  expect(store().isStale()).toBe(true)
})

test('the record is stored beside its own business, and the tab in use stores both over those of another tab', () => {
  signInAs()
  store().setSubscription(withDays(10))
  // A copy of the entries, which the writes below can't alter.
  const own = { ...localStorage }
  // Stands for another tab's write. Storing the subscription must bring this tab's workspace back
  // with it.
  localStorage.setItem('workspace-storage', '{}')
  store().setSubscription(withDays(10))
  expect(localStorage.getItem('workspace-storage')).toBe(own['workspace-storage'])

  for (const key of ['workspace-storage', 'subscription-storage']) localStorage.setItem(key, '{}')
  window.dispatchEvent(new Event('focus'))
  expect(localStorage.getItem('workspace-storage')).toBe(own['workspace-storage'])
  expect(localStorage.getItem('subscription-storage')).toContain('"daysRemaining":10')
})

// 7 is the last day that counts as near expiry, and 0 is both expired and near. Null, with no
// subscription, is neither.
test.each([
  [0, true, true],
  [7, false, true],
  [8, false, false],
  [null, false, false],
])('with %s days left: expired %s, near expiry %s', (daysRemaining, isExpired, isNearExpiry) => {
  store().setSubscription(daysRemaining === null ? null : withDays(daysRemaining))
  expect(renderHook(useSubscription).result.current).toMatchObject({ daysRemaining, isExpired, isNearExpiry })
})

test.each([
  [null, { planName: 'unknown', status: 'active', daysRemaining: 10, endDate: '2027-01-05T10:00:00.000Z' }],
  [withDays(3), { daysRemaining: 3 }],
])('an earlier version’s plan is taken only when nothing newer is stored (%#)', async (subscription, restored) => {
  // Fixes the date, since the restored end date is worked out from now: 10 days on is 5 January.
  vi.setSystemTime('2026-12-26T10:00:00Z')
  localStorage.setItem('plan-storage', JSON.stringify({ state: { planInfo: { isActive: true, daysRemaining: 10 } } }))
  if (subscription)
    localStorage.setItem('subscription-storage', JSON.stringify({ state: { subscription }, version: 0 }))
  // The store reads storage as its module is evaluated, so it must be imported again after the
  // entries are in place.
  vi.resetModules()
  const started = await import('./subscription-store')
  expect(started.useSubscriptionStore.getState()).toMatchObject({ isHydrated: true, subscription: restored })
  // The old entry goes in both cases, also when its plan wasn't used.
  expect(localStorage.getItem('plan-storage')).toBeNull()
})
