/*
 * Tests what surrounds the receipt against a fake server: paying again, finding the payment, and
 * the lines and money it shows. Most cases build an address from a query string, script the
 * server's answers by method and path, and compare the outcome and the requests that were sent.
 * The last test needs no server and checks formatting alone.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { createIntent } from '@/core/api/intent'
import type { LegacyPayment } from '@/features/billing/legacy-payment'
import { readPendingPayment } from '@/features/billing/pending-payment'
import { fakeServer, refusal, success } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { payAgain } from './pay-again'
import { createPaymentFinder } from './payment-finder'
import { readReceiptAddress } from './receipt-address'
import { formatReceiptMoney, receiptLinesOf } from './receipt-lines'

const START = 'POST /workspace/w1/payments/p1/start'
const RETRY = 'POST /payments/retry/p1'

/**
 * The payment is p1 throughout; a test adds only the parameters it cares about.
 */
const addressOf = (query = '') => readReceiptAddress(new URLSearchParams(`paymentId=p1&${query}`))
/**
 * Each call gets a fresh intent, so two calls in one test are separate attempts.
 */
const again = (query?: string) => payAgain(addressOf(query), { paymentMethod: 'CASH' } as LegacyPayment, createIntent())
const sentPaths = () =>
  fakeServer()
    .sent()
    .map(({ path }) => path)

beforeEach(() => {
  signInAs()
  fakeServer()
})

test('a start that needs no gateway, or whose answer is lost, is not followed by a retry', async () => {
  // An answer without a checkout address means there is no gateway to go to, so the payment counts
  // as started.
  fakeServer().answer(START, { payment: { id: 'p1' } })
  expect(await again()).toEqual({ kind: 'started' })
  fakeServer().cut(START)
  await expect(again()).rejects.toThrow()
  // Covers both attempts. After a lost answer the start may have gone through, and a retry could
  // then charge for the same payment twice.
  expect(fakeServer().sent(RETRY)).toEqual([])
})

test.each([
  [success({ paymentId: 'p2' }), { kind: 'other-payment', paymentId: 'p2' }],
  [success({ paymentId: 'p1' }), { kind: 'sent-again' }],
  [refusal(200, 'NO', { message: 'درگاه بسته است.' }), 'درگاه بسته است.'],
  [new Response('<html>'), expect.any(String)],
  [success({ redirectUrl: 'javascript:alert(1)' }), 'درگاه پرداخت باز نشد.'],
])('a payment that the business does not know is retried (%#)', async (answer, result) => {
  fakeServer().answer(RETRY, answer)
  // A rejection is turned into its message, so one comparison serves outcomes and errors alike.
  // The refusal arrives with HTTP status 200 and must still count as a failure, and a redirect
  // that is no web address must not be opened.
  expect(await again().catch((error) => error.message)).toEqual(result)
})

test("a platform invoice's payment is noted before it leaves, returns to its invoice, and ends with the payer's return", async () => {
  // The stub keeps the test page in place and records where it would have gone.
  const leave = vi.spyOn(window.location, 'assign').mockImplementation(() => {})
  const start = 'POST /workspace/w2/platform-invoices/i1/payments/p1/start'
  fakeServer().answer(start, { checkoutUrl: '/bank' })
  // Not awaited yet, because the promise stays open after the page is told to leave.
  const paying = again('source=platform&flow=wallet&workspaceId=w2&invoiceId=i1')
  await vi.waitFor(() => expect(leave).toHaveBeenCalledWith('/bank'))
  expect(readPendingPayment()).toMatchObject({ flow: 'wallet', workspaceId: 'w2', invoiceId: 'i1', paymentId: 'p1' })
  expect(fakeServer().sent(start)[0]?.body).toEqual({
    returnUrl: `${location.origin}/settings/payments/i1/?business=w2`,
  })

  const isOver = vi.fn()
  void paying.then(isOver)
  // An ordinary pageshow must not settle the promise. Only one marked persisted, which browsers
  // send when a page comes back from the back/forward cache, shows that the payer has returned.
  window.dispatchEvent(new Event('pageshow'))
  await Promise.resolve()
  expect(isOver).not.toHaveBeenCalled()
  window.dispatchEvent(Object.assign(new Event('pageshow'), { persisted: true }))
  expect(await paying).toEqual({ kind: 'started' })
})

test('a lookup that failed in the selected business is not made again', async () => {
  fakeServer().answer('GET /payments/p1', { payment: { id: 'p1' } })
  const find = createPaymentFinder(addressOf())
  expect([await find(), await find()]).toEqual([{ id: 'p1' }, { id: 'p1' }])
  // Three requests for two lookups: the first tries the business and then the general path, and
  // the second goes straight to the path that worked.
  expect(sentPaths()).toEqual(['/workspace/w1/payments/p1', '/payments/p1', '/payments/p1'])
})

test('ids from the address stay in their segments', async () => {
  await expect(createPaymentFinder(addressOf('source=platform&workspaceId=a/b&invoiceId=c?d'))()).rejects.toThrow()
  // Percent-encoding leaves two dots as they are, so this id has to be refused before a request
  // goes out. That is why one path is expected below, not two.
  await expect(createPaymentFinder(addressOf('source=workspaceInvoice&workspaceId=..'))()).rejects.toThrow()
  expect(sentPaths()).toEqual(['/workspace/a%2Fb/platform-invoices/c%3Fd/payments/p1'])
})

test('the lines read both calendars and find a nested reference number, but none in a list', () => {
  const payment = {
    amount: '250000',
    paymentMethod: 'POS',
    metadata: { attempts: [{ refNumber: 1 }], bank: { verify: { refNumber: 42 } } },
    createdAt: '1404-02-10T14:30:00',
    paidAt: '2025-04-30T11:05:00Z',
  } as unknown as LegacyPayment
  // Tax, fee and payable amount are missing, so their lines are gone. createdAt is already in the
  // Persian calendar and keeps its time, while paidAt is UTC and moves by three and a half hours,
  // from 11:05 to 14:35.
  expect(receiptLinesOf(payment, '').map(({ value }) => value)).toEqual([
    '۲۵۰٬۰۰۰ تومان',
    '۴۲',
    'کارتخوان',
    '۱۴۰۴/۰۲/۱۰ - ۱۴:۳۰',
    '۱۴۰۴/۰۲/۱۰ - ۱۴:۳۵',
  ])
  expect([formatReceiptMoney('many'), formatReceiptMoney(1234.5, 'USD')]).toEqual(['۰', '۱٬۲۳۴٫۵۰ USD'])
})
