/*
 * Runs usePurchase against a fake server and follows a purchase from quote to invoice to payment,
 * with the turns it can take on the way. The tests steer it by what the server answers, by what
 * was remembered before the hook mounts, and by rerendering with another number of seats. The
 * quote costs 1000 and the invoice i1 costs 900, so the total on screen tells which of the two the
 * hook stands on.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { beforeEach, expect, test, vi } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { savePendingPayment } from '../pending-payment'
import { recallUnpaidInvoice, rememberUnpaidInvoice, signatureOf } from './purchase-memory'
import { usePurchase } from './use-purchase'

const INVOICE = '/workspace/w1/platform-invoices/i1'
/**
 * One seat is also what open() starts with, so an invoice remembered under the signature of CHOICE
 * belongs to the opening choice unless a test asks for other seats.
 */
const CHOICE = { workspaceId: 'w1', planId: 'p', billingCycle: 'monthly', userCount: 1, creditId: null } as const

const invoiceIs = (status: string) =>
  fakeServer().answer(`GET ${INVOICE}`, { invoice: { id: 'i1', status, totalAmount: 900 } })

/**
 * The only prop is the number of seats: rerender(2) is the user changing her choice on the same
 * mounted page, with the hook's state and keys kept.
 */
function open(initialProps = 1, onMethodNeeded = () => {}) {
  const handlers = { isBlockedByQueue: false, onCouponRefused() {}, onMethodNeeded }
  const hook = renderHook((userCount: number) => usePurchase({ ...handlers, choice: { ...CHOICE, userCount } }), {
    initialProps,
  })
  async function press() {
    // Before a quote has come, purchase() only shows a toast and sends nothing, so the press has
    // to wait for amounts.
    await waitFor(() => expect(hook.result.current.canPurchase).toBe(true))
    await act(async () => void (await hook.result.current.purchase()))
  }
  return { ...hook, press }
}

beforeEach(() => {
  signInAs()
  // A remembered invoice would open the next test at that invoice instead of at a quote.
  sessionStorage.clear()
  fakeServer().answer('POST /subscriptions/quote', { totalAmount: '1000' })
  fakeServer().answer(`GET ${INVOICE}/checkout/payment-methods`, [{ id: 'A' }])
})

test("the key outlasts a failure, the loss of the tab's storage and a look at another choice, which has its own", async () => {
  // A cut request throws before keys.spend() is reached, so the key stays in use for the next try.
  fakeServer().cut('POST /subscriptions')
  const { press, rerender } = open()
  await press()
  // The keys also live in the state of the mounted hook, and that copy has to serve once the
  // storage is empty.
  sessionStorage.clear()
  await press()
  rerender(2)
  rerender(1)
  await press()
  rerender(2)
  await press()
  const keys = fakeServer()
    .sent('POST /subscriptions')
    .map(({ body }) => (body as { idempotencyKey: string }).idempotencyKey)
  // Each key is replaced by the position where it first occurred. The three presses for one seat
  // share the key at 0; the fourth, for two seats, brings a new one, first seen at 3.
  expect(keys.map((key) => keys.indexOf(key))).toEqual([0, 0, 0, 3])
})

test('a refused quote is told in its place alone', async () => {
  const toasts = watchErrorToasts()
  fakeServer().refuse('POST /subscriptions/quote', 400, 'VALIDATION_ERROR')
  const { result } = open()
  await waitFor(() => expect(result.current.amountsError).toBeDefined())
  expect(await toasts()).toEqual([])
})

test.each(['PAID', 'CANCELLED'])('a remembered invoice that is %s gives way to a new purchase', async (status) => {
  rememberUnpaidInvoice(signatureOf(CHOICE), 'i1')
  invoiceIs(status)
  const { result } = open()
  // The invoice opens as 'waits', not as 'tried', so even a paid one is forgotten instead of
  // finishing the purchase, and the quote of 1000 takes its place.
  await waitFor(() => expect(result.current).toMatchObject({ hasInvoice: false, amounts: { totalAmount: '1000' } }))
  expect(recallUnpaidInvoice()).toBeNull()
})

test.each([
  ['the same', 1],
  ['no longer the same', 2],
])(
  'what was paid before the back button led here from the bank is not offered again; the choice is %s',
  async (_, seats) => {
    const leave = vi.spyOn(window.location, 'replace').mockImplementation(() => {})
    rememberUnpaidInvoice(signatureOf(CHOICE), 'i1')
    // The pending payment has to name the same invoice as the remembered one, else the check at
    // opening stops before it asks the server.
    savePendingPayment({
      flow: 'subscription',
      workspaceId: 'w1',
      invoiceId: 'i1',
      paymentId: 'p1',
      startedAt: Date.now(),
    })
    invoiceIs('PAID')
    // With two seats the invoice is left behind at once, yet the check at opening goes by the
    // stored ids and not by the choice, so both cases leave the page.
    open(seats)
    await waitFor(() => expect(leave).toHaveBeenCalledWith('/home'))
  },
)

test('another choice leaves the unpaid invoice alone until it is bought, and its own choice finds it again', async () => {
  rememberUnpaidInvoice(signatureOf(CHOICE), 'i1')
  invoiceIs('ISSUED')
  const { result, rerender, press } = open(2)
  await waitFor(() => expect(result.current).toMatchObject({ hasInvoice: false, amounts: { totalAmount: '1000' } }))
  // Looking at two seats only hid the invoice. Its signature matches again now, so the 900 of the
  // invoice replaces the quote.
  rerender(1)
  await waitFor(() => expect(result.current).toMatchObject({ hasInvoice: true, amounts: { totalAmount: 900 } }))

  rerender(2)
  fakeServer().answer('POST /subscriptions', { invoiceId: 'i2' })
  fakeServer().answer('GET /workspace/w1/platform-invoices/i2', { invoice: { id: 'i2', status: 'ISSUED' } })
  // Only this purchase overwrites what was remembered, so i1 gives way to i2 here and not at the
  // change of seats.
  await press()
  expect([result.current.hasInvoice, recallUnpaidInvoice()?.invoiceId]).toEqual([true, 'i2'])
})

test('an invoice that costs something else than was quoted is not paid before its price was seen', async () => {
  fakeServer().answer('POST /subscriptions', { invoiceId: 'i1' })
  invoiceIs('ISSUED')
  const onMethodNeeded = vi.fn()
  const { result, press } = open(1, onMethodNeeded)
  await press()
  await waitFor(() => expect(onMethodNeeded).toHaveBeenCalledOnce())
  // 900 differs from the quoted 1000, so the payment that would have followed by itself is put to
  // 'waits' and the user is asked instead.
  expect([result.current.amounts?.totalAmount, fakeServer().sent(`POST ${INVOICE}/payments`)]).toEqual([900, []])
})

test('an invoice that was paid elsewhere while it was on screen ends the purchase, and none follows it', async () => {
  const leave = vi.spyOn(window.location, 'replace').mockImplementation(() => {})
  rememberUnpaidInvoice(signatureOf(CHOICE), 'i1')
  invoiceIs('ISSUED')
  const { result, press } = open()
  // The invoice must have been read as payable first. Read as settled from the start, it would
  // count as paid before this visit and give way to a new quote.
  await waitFor(() => expect(result.current.amounts?.totalAmount).toBe(900))
  invoiceIs('SETTLED')
  fakeServer().refuse(`POST ${INVOICE}/payments`, 409, 'INVOICE_NOT_PAYABLE')
  await press()
  await waitFor(() => expect(leave).toHaveBeenCalledWith('/home'))
  // The finished stage returns from purchase() at once, so this press sends nothing, and isBusy
  // stays true while the page waits to be replaced.
  await press()
  expect([result.current.isBusy, fakeServer().sent('POST /subscriptions')]).toEqual([true, []])
})
