/*
 * Follows a payment after the bank, from the bare poll to the hook of the invoice page. The first
 * tests run awaitPaymentResult on a fake clock and check the count and times of its attempts. The
 * others render usePlatformInvoice against a fake server and return to it in different ways: by
 * address, by a later link, by a refusal during the check and by the back button.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { StrictMode } from 'react'
import { expect, test, vi } from 'vitest'
import { push } from '@/core/router/history'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { useSubscriptionStore } from '../subscription-store'
import { awaitPaymentResult } from './await-payment-result'
import { usePlatformInvoice } from './use-platform-invoice'

/**
 * Neither paid nor failed nor cancelled, so the poll goes on after it.
 */
const OPEN = { payment: { status: 'PROCESSING' }, invoice: { status: 'ISSUED' } }

async function poll(failsAt: (attempt: number) => boolean, leaveAfterMs?: number) {
  // Starting the clock at 0 makes the recorded times read as milliseconds since the first attempt.
  vi.useFakeTimers({ now: 0 })
  const askedAt: number[] = []
  const visit = new AbortController()
  if (leaveAfterMs) setTimeout(() => visit.abort(), leaveAfterMs)
  // push returns the new length, which is the number of this attempt counted from 1.
  const ask = () =>
    failsAt(askedAt.push(Date.now())) ? Promise.reject(new Error('down')) : Promise.resolve(OPEN as never)
  const result = awaitPaymentResult({ ask, isReportedFailed: false, signal: visit.signal })
  await vi.runAllTimersAsync()
  return [(await result)?.kind, askedAt.length, askedAt.at(-1)]
}

// The last attempt has no wait after it, so 24 attempts have 23 waits. Answered: 2500, 3000, 3500,
// 4000 and 4500, then 18 times 5000, make 107,500. Failed: 23 times 3000 make 69,000. Mixed: 20
// times 3000 and 3 times 5000 make 75,000, since the longer waits go by the shared count.
test.each([
  ['all answered', () => false, ['open', 24, 107_500]],
  ['all failed', () => true, ['unread', 24, 69_000]],
  ['the first 20 failed', (attempt: number) => attempt <= 20, ['open', 24, 75_000]],
])('answered and failed attempts share one count: %s', async (_, failsAt, outcome) => {
  expect(await poll(failsAt)).toEqual(outcome)
})

// Asked at 0 and 2500; the third would come at 5500, but the signal stops the wait at 3000 and the
// result is null.
test('leaving the page ends the poll', async () => {
  expect(await poll(() => false, 3000)).toEqual([undefined, 2, 2500])
})

test('a return asks once though its effects run twice, and a refresh that fails leaves the subscription stale', async () => {
  signInAs()
  useSubscriptionStore.getState().setSubscription(null)
  const server = fakeServer()
  const path = 'GET /workspace/w1/platform-invoices/i1'
  server.answer(path, { invoice: { id: 'i1', status: 'PAID', itemType: 'SUBSCRIPTION' } })
  server.answer(`${path}/payments/p1`, { id: 'p1', status: 'SUCCESS' })
  // Set before the hook is rendered, so the payment id is already there on its first run.
  window.history.replaceState(null, '', '/settings/payments/i1/?paymentId=p1')
  const { result } = renderHook(() => usePlatformInvoice('w1', 'i1'), { wrapper: StrictMode })
  await waitFor(() => expect(result.current.verifyingText).toBeNull())
  // StrictMode runs the effects twice on mount in development, yet each address may be asked just
  // once.
  expect([server.sent(path).length, server.sent(`${path}/payments/p1`).length]).toEqual([1, 1])
  expect(useSubscriptionStore.getState().isStale()).toBe(true)

  // In the phone app the bank's answer comes as a link, to the page that was left open. It may be the same payment's:
  // one that was left unpaid is taken up again.
  act(() => push('/settings/payments/i1/?paymentId=p1'))
  // The address is the same as before, so the new check must come from the navigation itself and
  // not from a changed payment id.
  expect(result.current.verifyingText).not.toBeNull()
  await waitFor(() => expect(server.sent(`${path}/payments/p1`)).toHaveLength(2))
})

test('a payment that is refused while its first return is still being checked is not checked for ever', async () => {
  signInAs()
  const server = fakeServer()
  const path = 'GET /workspace/w1/platform-invoices/i1'
  server.answer(path, { invoice: { id: 'i1', status: 'ISSUED', itemType: 'SUBSCRIPTION' } })
  // Stays in progress, so the first check cannot end by an answer of the server.
  server.answer(`${path}/payments/p1`, { id: 'p1', status: 'PROCESSING' })
  push('/settings/payments/i1/?paymentId=p1')
  const { result } = renderHook(() => usePlatformInvoice('w1', 'i1'))
  // Makes sure that the first check is under way before the refusal arrives.
  await waitFor(() => expect(server.sent(`${path}/payments/p1`)).toHaveLength(1))
  // Same payment, with just the status added: an unpaid invoice now counts as failed at the first
  // answer.
  act(() => push('/settings/payments/i1/?paymentId=p1&status=failed'))
  await waitFor(() => expect(result.current.verifyingText).toBeNull())
})

test('what was paid at the bank is delivered also to whoever comes back by the back button', async () => {
  signInAs()
  useSubscriptionStore.getState().setSubscription(null)
  const leave = vi.spyOn(window.location, 'assign').mockImplementation(() => {})
  const server = fakeServer()
  const path = '/workspace/w1/platform-invoices/i1'
  const invoice = { id: 'i1', status: 'ISSUED', itemType: 'SUBSCRIPTION' }
  server.answer(`GET ${path}`, { invoice })
  server.answer(`GET ${path}/checkout/payment-methods`, [{ id: 'A' }])
  server.answer(`POST ${path}/payments`, { id: 'p1' })
  server.answer(`POST ${path}/payments/p1/start`, { checkoutUrl: 'https://bank.example/pay' })
  const { result } = renderHook(() => usePlatformInvoice('w1', 'i1'))
  await waitFor(() => expect(result.current.checkout.selectedMethodId).toBe('A'))
  // Not awaited, because it settles only after the payer is back.
  act(() => void result.current.pay())
  await waitFor(() => expect(leave).toHaveBeenCalled())

  // Changed after leaving and before the return, since the invoice is read again as soon as the
  // trip ends. Were it still unpaid, the checkout would give back nothing to deliver.
  server.answer(`GET ${path}`, { invoice: { ...invoice, status: 'SETTLED' } })
  // Without persisted the event is ignored and the trip goes on.
  window.dispatchEvent(Object.assign(new Event('pageshow'), { persisted: true }))
  await waitFor(() => expect(useSubscriptionStore.getState().isStale()).toBe(true))
})
