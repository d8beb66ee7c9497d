/*
 * Runs a whole wallet top-up against a fake server: choosing the payment method, coming back from
 * the bank, and cancelling invoices left from before. Each test starts from a charge that creates
 * the invoice "new", then answers the remaining routes to fit its case and checks the result, the
 * requests sent and what the tab remembers.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { WALLET_PENDING_INVOICE_KEY } from '../pending-payment'
import { startWalletTopUp } from './start-wallet-top-up'

const INVOICES = '/workspace/w1/platform-invoices'
const CASH = { id: 'cash', type: 'CASH' }
/**
 * The id equals the provider, so a test can name the expected method by its provider.
 */
const gateway = (provider: string, isActive = true) => ({ id: provider, provider, type: 'ONLINE_GATEWAY', isActive })
const topUp = () => startWalletTopUp({ workspaceId: 'w1', walletId: 'mine', amount: 100_000 })

beforeEach(() => {
  signInAs()
  fakeServer().answer('POST /wallets/mine/charge', { invoiceId: 'new' })
  fakeServer().answer(`POST ${INVOICES}/new/payments`, { id: 'p1' })
  // No checkout address: the browser stays here, and the outcome depends on how the invoice reads
  // afterwards.
  fakeServer().answer(`POST ${INVOICES}/new/payments/p1/start`, {})
})

// Zarinpal wins though it is listed second, another gateway wins over cash listed first, and an
// inactive gateway loses to cash.
test.each([
  [[gateway('digipay'), gateway('zarinpal')], 'zarinpal', 'PAID', 'settled'],
  [[CASH, gateway('digipay')], 'digipay', 'SETTLED', 'settled'],
  [[gateway('zarinpal', false), CASH], 'cash', 'ISSUED', { unpaidInvoiceId: 'new' }],
])('of %j it takes %s; an invoice that then reads %s gives %j', async (methods, paymentMethodId, status, result) => {
  fakeServer().answer(`GET ${INVOICES}/new/checkout/payment-methods`, methods)
  fakeServer().answer(`GET ${INVOICES}/new`, { invoice: { status } })
  expect(await topUp()).toEqual(result)
  expect(fakeServer().sent(`POST ${INVOICES}/new/payments`)[0]?.body).toEqual({ paymentMethodId })
  // The invoice stays remembered while it is unpaid, so that the next top-up can cancel it.
  expect(sessionStorage.getItem(WALLET_PENDING_INVOICE_KEY) === null).toBe(result === 'settled')
})

test.each([
  ['SETTLED', 'settled'],
  ['ISSUED', 'returned'],
])('to whoever left the bank by the back button, an invoice that reads %s is %s', async (status, result) => {
  // Keeps the test page in place and shows when the code would have left for the bank.
  const leave = vi.spyOn(window.location, 'assign').mockImplementation(() => {})
  fakeServer().answer(`GET ${INVOICES}/new/checkout/payment-methods`, [CASH])
  fakeServer().answer(`POST ${INVOICES}/new/payments/p1/start`, { checkoutUrl: 'https://bank.example/pay' })
  fakeServer().answer(`GET ${INVOICES}/new`, { invoice: { status } })
  const toppedUp = topUp()
  await vi.waitFor(() => expect(leave).toHaveBeenCalled())
  // `persisted` marks a page brought back from the browser's back/forward cache, as the back
  // button does. It is sent only after the departure above.
  window.dispatchEvent(Object.assign(new Event('pageshow'), { persisted: true }))
  expect(await toppedUp).toBe(result)
})

// A remembered invoice is cancelled only if it belongs to the wallet being charged. The listed one
// goes in both rows, and the paid one is left alone.
test.each([
  ['mine', ['listed', 'remembered']],
  ['another', ['listed']],
])("with %s wallet's invoice remembered it cancels %j, and goes on when that fails", async (walletId, cancelled) => {
  sessionStorage.setItem(WALLET_PENDING_INVOICE_KEY, JSON.stringify({ walletId, invoiceId: 'remembered' }))
  fakeServer().answer(`GET ${INVOICES}`, {
    invoices: [
      { id: 'listed', status: 'ISSUED' },
      { id: 'paid', status: 'PAID' },
    ],
  })
  // Settled at once, so the run ends after the charge and needs no payment routes.
  fakeServer().answer('POST /wallets/mine/charge', { settled: true })
  expect(await topUp()).toBe('settled')
  // The id is the second part from the end of a path that closes with "/cancel".
  expect(
    fakeServer()
      .sent(`POST ${INVOICES}/:id/cancel`)
      .map(({ path }) => path.split('/').at(-2)),
  ).toEqual(cancelled)
})
