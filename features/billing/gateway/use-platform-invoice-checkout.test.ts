/*
 * Runs the checkout hook against a fake server and judges it by which payment ids were sent to be
 * started. The rule under test is that an open payment is taken up before a new one is made,
 * whether it was handed in, remembered from a failed start or found by a second read. The last
 * test switches the business during a start and expects no departure.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { beforeEach, expect, test, vi } from 'vitest'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import type { WorkspacePayment } from '@/features/payments/workspace-payment'
import { fakeServer, holdRequests } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { usePlatformInvoiceCheckout } from './use-platform-invoice-checkout'

const INVOICE = '/workspace/w1/platform-invoices/i1'
const START = `POST ${INVOICE}/payments/:id/start`

/**
 * The id joins status and method, so "PENDINGA" in an expectation names the pending payment of
 * method A.
 */
const payment = (paymentMethodId: string, status: string) =>
  ({ id: status + paymentMethodId, paymentMethodId, status }) as WorkspacePayment
/**
 * The id is the second last part of the path: ".../payments/new1/start" gives "new1".
 */
const startedIds = () =>
  fakeServer()
    .sent(START)
    .map(({ path }) => path.split('/').at(-2))

/**
 * Without payments the hook reads the invoice itself, and isLoadingMethods covers that read too.
 */
async function open(existingPayments?: WorkspacePayment[]) {
  const { result } = renderHook(() =>
    usePlatformInvoiceCheckout({ flow: 'wallet', workspaceId: 'w1', invoiceId: 'i1', existingPayments }),
  )
  await waitFor(() => expect(result.current.isLoadingMethods).toBe(false))
  return result
}

beforeEach(() => {
  signInAs()
  const server = fakeServer()
  // Counted anew for each test, so the first payment made is "new1".
  let made = 0
  server.answer(`GET ${INVOICE}`, { invoice: { id: 'i1', status: 'ISSUED' }, payments: [] })
  server.answer(`GET ${INVOICE}/checkout/payment-methods`, [{ id: 'A' }, { id: 'B' }, { id: 'C', isActive: false }])
  server.answer(`POST ${INVOICE}/payments`, ({ body }) => ({ id: `new${++made}`, ...(body as object) }))
  // No checkoutUrl in the answer means a start without a gateway, so the page is not left.
  server.answer(START, {})
})

// An open payment by A is started even when B is chosen. With two open, the first in the list sets
// the preselection, but the chosen method finds its own. A failed one is not open, so nothing is
// preselected from two methods and a payment is made.
test.each([
  [[payment('A', 'PENDING')], 'A', 'B', 'PENDINGA'],
  [[payment('B', 'PROCESSING'), payment('A', 'PENDING')], 'B', 'A', 'PENDINGA'],
  [[payment('A', 'FAILED')], '', 'A', 'new1'],
])('among %j "%s" is preselected, and choosing %s starts %s', async (known, preselected, chosen, started) => {
  const checkout = await open(known)
  expect([checkout.current.methods.length, checkout.current.selectedMethodId]).toEqual([2, preselected])
  act(() => checkout.current.setSelectedMethodId(chosen))
  // Read from checkout.current again, since startCheckout takes its default method from the render
  // it belongs to.
  await act(() => checkout.current.startCheckout())
  expect(startedIds()).toEqual([started])
})

test('after a failed start the same method reuses its payment, and another gets a new one', async () => {
  fakeServer().cut(START)
  // The one array is passed at every render; a new one each time would reset the remembered
  // payment.
  const checkout = await open([])
  for (const method of ['A', 'A', 'B'])
    await act(() => expect(checkout.current.startCheckout(method)).rejects.toThrow())
  expect(startedIds()).toEqual(['new1', 'new1', 'new2'])
})

test('payments that could not be read are read again before one is made', async () => {
  fakeServer().answer(`GET ${INVOICE}`, { invoice: { status: 'ISSUED' }, payments: [payment('A', 'PROCESSING')] })
  // The hook's own read fails, so startCheckout reads again and finds A's open payment in place of
  // making one for B.
  fakeServer().cut(`GET ${INVOICE}`, { times: 1 })
  const checkout = await open()
  await act(() => checkout.current.startCheckout('B'))
  expect(startedIds()).toEqual(['PROCESSINGA'])
})

test('whoever has switched the business meanwhile is not sent to the gateway', async () => {
  const leave = vi.spyOn(window.location, 'assign').mockImplementation(() => {})
  // Holding the answer back leaves time to switch the business between the two checks of the
  // payer.
  const answer = holdRequests(START)
  const checkout = await open([])
  await act(async () => {
    const starting = checkout.current.startCheckout('A')
    await vi.waitFor(() => expect(startedIds()).toHaveLength(1))
    useWorkspaceStore.getState().setSelectedWorkspace({ id: 'w2', name: 'دیگری' })
    // The answer does carry an address, so what keeps the page here is the changed business.
    answer({}, { checkoutUrl: 'https://bank.example/pay' })
    await starting
  })
  expect(leave).not.toHaveBeenCalled()
})
