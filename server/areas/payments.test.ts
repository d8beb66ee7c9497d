/*
 * Follows money through the routes for invoices, payments, the gateway and payment methods, and
 * reads the invoice back after most steps. Much of it turns on one seeded bill of 800,000,
 * `unpaid`, and the sums only fit if a test meets that bill untouched. Payments are created and
 * then started as two separate steps, and several tests change something in between. The gateway
 * tests open the real checkout page over HTTP and press its buttons, with the clock moved by hand.
 */
import { describe, expect, test } from 'vitest'
import { toPersianDigits } from '@/core/digits'
import type { Invoice } from '@/features/payments/invoice'
import { booksClient, IN_A } from '../books/testing'
import { DAY, MINUTE } from '../platform/clock'
import { paymentMethods } from '../records/payment-methods'
import { workspaces } from '../records/workspaces'
import { BILLS, CUSTOMERS, PAYMENT_METHODS, SAMPLE, SERVICES, VISITS } from '../seed/sample'
import { outcomeOf, testPlatform } from '../testing'
import { payRequestCommand } from './customer-commands'
import { settleGatewayCommand } from './gateway'

const platform = testPlatform()
const { owner, book, createPayment, start, pay, invoice, readInvoice, order } = booksClient(platform)
const { cash, card, gateway, instalments } = PAYMENT_METHODS
/**
 * The issued bill of 800,000 with nothing paid on it; the remaining amounts below are counted down
 * from there.
 */
const { invoiceId: unpaid } = BILLS.unpaid

const voidIt = (invoiceId: string) => owner().post(`${IN_A}/invoices/${invoiceId}/void`, { reason: 'اشتباه' })
const list = async (query: Record<string, string | number>): Promise<Invoice[]> =>
  (await owner().get(`${IN_A}/invoices`, query)).data.invoices

test('an order has one live invoice, and the one issued again comes before the voided one', async () => {
  const { leftUnpaid, leftPartlyPaid } = VISITS
  // An invoice blocks a second one for its order until it is voided, and one that has received
  // money cannot be voided. Only the untouched invoice can therefore be replaced.
  expect(outcomeOf(await invoice(leftUnpaid))).toBe('409 ORDER_INVOICE_EXISTS')
  expect(outcomeOf(await voidIt(leftPartlyPaid.invoiceId))).toBe('409 INVALID_STATUS_TRANSITION')
  await voidIt(leftUnpaid.invoiceId)
  expect((await order(leftUnpaid)).invoice?.status).toBe('VOID')
  await invoice(leftUnpaid)
  expect(await list({ orderId: leftUnpaid.orderId })).toMatchObject([{ status: 'ISSUED' }, { status: 'VOID' }])
})

test('invoices are found by number and by phone in any digits, and the old paid one is past the first hundred', async () => {
  const { invoiceNumber } = await readInvoice(unpaid)
  expect(await list({ search: toPersianDigits(invoiceNumber) })).toContainEqual(expect.objectContaining({ id: unpaid }))
  // The phone must lead to this one issued bill, even though it is typed in Persian digits.
  expect(await list({ search: toPersianDigits(CUSTOMERS.regular.phone), status: 'ISSUED' })).toMatchObject([
    { id: unpaid },
  ])
  const paid = (page: number) => list({ status: 'PAID', limit: 100, page })
  // Page 2 starts after 100 paid invoices, so this holds only while the seed has more than that.
  expect((await paid(2)).map(({ id }) => id)).toContain(VISITS.paidLongAgo.invoiceId)
})

test.each([
  ['a discount that the total leaves out', { subtotalAmount: 1_000_000, discountAmount: 200_000 }, 400],
  ['one that was taken off', { subtotalAmount: 1_200_000, discountAmount: 200_000 }, 200],
  ['a discount alone, as the sum is worked out', { discountAmount: 200_000 }, 200],
  ['a sum that was rounded', { subtotalAmount: 1_030_000 }, 200],
  ['one that was rounded after tax', { subtotalAmount: 920_000, taxAmount: 82_800 }, 200],
])('an invoice over 1,000,000 with %s', async (_, parts, status) => {
  // The total is fixed, and the parts must lead to it. 1,000,000 less 200,000 is 800,000 and is
  // refused; 1,200,000 less 200,000 fits. Small gaps pass as rounding: 30,000 in the fourth row,
  // and 2,800 in the last, where 920,000 and 82,800 make 1,002,800.
  const body = { customerId: CUSTOMERS.regular.id, totalAmount: 1_000_000, ...parts }
  expect((await owner().post(`${IN_A}/invoices`, body)).status).toBe(status)
})

test('a payment counts when it is started, and once', async () => {
  const { id } = (await createPayment(unpaid, 300_000)).data.payment
  // Creating the payment alone moves nothing on the invoice.
  expect(await readInvoice(unpaid)).toMatchObject({ status: 'ISSUED', paidAmount: 0 })
  const first = await start(id, { referenceNumber: '4417' })
  // A second start gives the first answer again instead of taking the money twice.
  expect((await start(id)).data).toEqual(first.data)
  // Starting again with other details corrects the one transaction and adds no second. The invoice
  // therefore counts 300,000 once and has 500,000 left.
  const corrected = await start(id, { referenceNumber: '4418', note: 'شیفت عصر' })
  expect(corrected.data.payment).toMatchObject({ note: 'شیفت عصر', transactions: [{ referenceNumber: '4418' }] })
  expect(await readInvoice(unpaid)).toMatchObject({ status: 'PARTIAL_PAID', remainingAmount: 500_000 })
  // This address answers in another form than the one under `IN_A`: the status is 'successful' in
  // small letters, and the reference is found under `gateway`.
  expect((await owner().get(`/payments/${id}`)).data.payment).toMatchObject({
    status: 'successful',
    gateway: { refNumber: '4418' },
  })
})

test('an invoice is dated by its last payment, whatever becomes of its total later', async () => {
  const { data: visit } = await book()
  const { id } = (await invoice(visit)).data.invoice
  await pay(id, 600_000)
  const { paidAt } = await readInvoice(id)
  // A day passes so that a date set anew would differ from the first one and be noticed.
  await platform.control.advance(DAY)
  const items = `/orders/${visit.orderId}/items`
  const { data: line } = await owner().post(items, { serviceId: SERVICES.manicure.id })
  // The extra line makes the invoice partly paid and hides its date. Once the line is gone, the
  // date of the payment returns, not that of the removal.
  expect(await readInvoice(id)).toMatchObject({ status: 'PARTIAL_PAID', paidAt: null })
  await owner().delete(`${items}/${line.id}`)
  expect(await readInvoice(id)).toMatchObject({ status: 'PAID', paidAt })
})

test('what is no longer due is refused, also when the payment was created while it was', async () => {
  // Both can be created although together they exceed the 800,000, because a created payment
  // reserves nothing.
  const [large, small] = [await createPayment(unpaid, 800_000), await createPayment(unpaid, 100_000)]
  await pay(unpaid, 500_000)
  // The order matters, as each step meets what the earlier ones left. With 300,000 due, starting
  // 800,000 and creating 300,001 are both too much. The payment of exactly 300,000 is the one that
  // succeeds, and after it even the small payment created earlier has nothing left to pay.
  const answers = [
    await start(large.data.payment.id),
    await createPayment(unpaid, 300_001),
    await createPayment(unpaid, 100_000, cash, SAMPLE.admin),
    await platform.as(SAMPLE.admin).post(`${IN_A}/payments/${small.data.payment.id}/start`),
    await createPayment(unpaid, 100_000, instalments),
    await pay(unpaid, 300_000),
    await start(small.data.payment.id),
  ]
  expect(answers.map(({ error }) => error?.code)).toEqual([
    'INVALID_PAYMENT_AMOUNT',
    'INVALID_PAYMENT_AMOUNT',
    'PAYMENT_METHOD_FORBIDDEN',
    'PAYMENT_METHOD_FORBIDDEN',
    'PAYMENT_METHOD_FORBIDDEN',
    undefined,
    'INVOICE_NOT_PAYABLE',
  ])
  expect(await readInvoice(unpaid)).toMatchObject({ status: 'PAID', paidAmount: 800_000 })
})

test('requests for more than is due give way to the newest, which the customer pays', async () => {
  // With 300,000 beside it this request still fits into 800,000. The 700,000 that follows fits
  // beside neither of them.
  await createPayment(unpaid, 200_000, gateway)
  const statuses = async (ids: string[]) =>
    Promise.all(ids.map(async (id) => (await owner().get(`${IN_A}/payments/${id}`)).data.payment.status))
  const asked = [await createPayment(unpaid, 300_000, gateway), await createPayment(unpaid, 700_000, gateway)]
  const ids = asked.map(({ data }) => data.payment.id)
  expect(await statuses(ids)).toEqual(['CANCELLED', 'PENDING'])

  expect(await platform.control.run(payRequestCommand, {})).toMatchObject({ paymentId: ids[1], amount: 700_000 })
  expect(await readInvoice(unpaid)).toMatchObject({ status: 'PARTIAL_PAID', remainingAmount: 100_000 })
  // 100,000 is still due, but no request is left that the customer could pay, so the command has
  // to fail.
  await expect(platform.control.run(payRequestCommand, {})).rejects.toThrow()
})

describe('the gateway', () => {
  // Without an id it creates a payment over the whole bill; with one it starts that payment again,
  // which opens another page for the same payment. `press` returns the query with which the
  // customer is sent back.
  async function checkout(paymentId?: string) {
    const id: string = paymentId ?? (await createPayment(unpaid, 800_000, gateway)).data.payment.id
    // The return address has a parameter of its own, so that the tests can see it survive beside
    // those that are added.
    const { checkoutUrl } = (await start(id, { returnUrl: `${platform.origin}/payment/return?next=1` })).data
    async function press(verdict: string) {
      // The redirect is not followed, because its Location header is what the tests need to read.
      const { headers } = await fetch(`${checkoutUrl}/${verdict}`, { method: 'POST', redirect: 'manual' })
      return Object.fromEntries(new URL(headers.get('Location') ?? '').searchParams)
    }
    const status = async () => (await owner().get(`${IN_A}/payments/${id}`)).data.payment.status
    return { id, checkoutUrl, press, status }
  }

  test.each([
    ['paid', undefined, 'SUCCESS', 800_000],
    ['refused', 'failed', 'FAILED', 0],
    ['open', undefined, 'PROCESSING', 0],
  ])('left by "%s" twice', async (verdict, returned, status, paidAmount) => {
    const page = await checkout()
    // `toEqual` treats an undefined field as absent, so 'paid' and 'open' must come back without
    // any status.
    const query = { next: '1', paymentId: page.id, status: returned }
    // The second press must send the customer to the same place, and the paid amount checked next
    // shows that 800,000 was counted once.
    expect([await page.press(verdict), await page.press(verdict)]).toEqual([query, query])
    expect([await page.status(), (await readInvoice(unpaid)).paidAmount]).toEqual([status, paidAmount])
  })

  test('takes no money for an invoice that was paid meanwhile, nor on an older page of a payment', async () => {
    const older = await checkout()
    const newer = await checkout(older.id)
    // Starting again has replaced this page. Its 'paid' is turned down while the payment goes on
    // waiting for the newer page.
    expect((await older.press('paid')).status).toBe('failed')
    expect(await newer.status()).toBe('PROCESSING')
    // Leaves 700,000 due, less than the 800,000 on the open page, so the gateway's payment must
    // fail as a whole and only the 100,000 counts.
    await pay(unpaid, 100_000)
    expect((await newer.press('paid')).status).toBe('failed')
    expect([await newer.status(), (await readInvoice(unpaid)).paidAmount]).toEqual(['FAILED', 100_000])
  })

  test('gives up a page that was left without an answer, so that the payment can be tried again', async () => {
    const left = await checkout()
    await platform.control.advance(19 * MINUTE)
    expect(await left.status()).toBe('PROCESSING')
    // The twentieth minute is the limit: at 19 the payment is still open, at exactly 20 it has
    // failed, and a 'paid' after that brings no money.
    await platform.control.advance(MINUTE)
    expect(await left.status()).toBe('FAILED')
    expect((await left.press('paid')).status).toBe('failed')
    expect((await readInvoice(unpaid)).paidAmount).toBe(0)
  })

  test('settles a refused payment that was tried again', async () => {
    const { invoiceId, paymentId } = BILLS.refusedOnline
    // A retry sends the customer to the gateway's own origin; the command then plays the part of
    // the gateway's answer.
    expect((await owner().post(`/payments/retry/${paymentId}`)).data.redirectUrl).toContain(platform.outsideOrigin)
    await platform.control.run(settleGatewayCommand, { paymentId })
    expect((await readInvoice(invoiceId)).status).toBe('PAID')
  })

  test('sends nobody to a foreign address, and runs no markup from a name', async () => {
    const { store } = platform
    // Written straight into the store, so that the name reaches the checkout page whatever the
    // routes would say to it.
    store.put(workspaces, { ...store.linked(workspaces, SAMPLE.businessA.id), name: '<script>' })
    const { id, checkoutUrl } = await checkout()
    expect(await (await fetch(checkoutUrl)).text()).not.toContain('<script>')
    // A missing address, one at a foreign host, and one whose host is localhost but whose scheme
    // is not a web one, so looking at the host alone would not be enough.
    for (const returnUrl of [undefined, 'https://example.com/', 'javascript://localhost/%0Aalert(1)'])
      expect(outcomeOf(await start(id, { returnUrl }))).toBe('400 INVALID_RETURN_URL')
  })
})

test("a gateway's details are merged and its secrets go nowhere; a card's are replaced", async () => {
  const path = ({ id }: { id: string }) => `${IN_A}/payment-methods/${id}`
  const isConnected = async () => (await owner().post(`${path(instalments)}/test-connection`)).data.ok
  expect(await isConnected()).toBe(false)
  const { data } = await owner().patch(path(instalments), { configuration: { password: 'very-secret' } })
  // The password was all that was missing. The client id stored earlier is still there although
  // the change did not send it.
  expect([await isConnected(), data.paymentMethod.configuration.clientId]).toEqual([true, 'mahoor-salon'])
  // The secret must appear neither in the answer nor in the stored methods.
  expect(JSON.stringify([data, platform.store.list(paymentMethods)])).not.toContain('very-secret')
  const byAdmin = await platform.as(SAMPLE.admin).patch(path(instalments), { configuration: { password: 'other' } })
  expect(outcomeOf(byAdmin)).toBe('403 INSUFFICIENT_ROLE')

  const configure = (configuration: object) => owner().patch(path(card), { configuration })
  const bySheba = { holderName: 'مریم رضایی', sheba: 'IR820540102680020817909002' }
  // The configuration equals just what was sent, so the card number from before is gone.
  expect((await configure(bySheba)).data.paymentMethod.configuration).toEqual(bySheba)
  // Sends a number without a holder. As details are replaced, the earlier holder does not fill the
  // gap, and a public card may not go without one.
  expect(outcomeOf(await configure({ cardNumber: '6037991234567893' }))).toBe('422 BANK_TRANSFER_DETAILS_REQUIRED')
  // Each differs from a valid number in its last digit only, so the check digits have to catch it.
  for (const mistyped of [{ cardNumber: '6037991234567894' }, { sheba: 'IR820540102680020817909003' }])
    expect((await configure({ ...bySheba, ...mistyped })).status).toBe(400)
})

test('an admin adds or shows the first card for deposits, and changes none that is there', async () => {
  const path = `${IN_A}/payment-methods`
  const own = { holderName: 'سارا کریمی', sheba: 'IR820540102680020817909002' }
  const shown = { checkoutVisibility: 'PUBLIC', isActive: true }
  const change = async (fields: object) =>
    outcomeOf(await platform.as(SAMPLE.admin).patch(`${path}/${card.id}`, fields))
  const add = async () =>
    outcomeOf(
      await platform.as(SAMPLE.admin).post(path, { name: 'کارت', type: 'BANK_TRANSFER', ...shown, configuration: own }),
    )
  const refused = '403 INSUFFICIENT_ROLE'

  // While a deposit card is shown, an admin can neither change it nor switch it off, nor put a
  // second beside it.
  expect([await change({ configuration: own }), await change({ isActive: false }), await add()]).toEqual([
    refused,
    refused,
    refused,
  ])
  await owner().patch(`${path}/${card.id}`, { checkoutVisibility: 'STAFF_ONLY' })
  // With the card hidden its numbers still count: changing them is refused, and a new card would
  // not be the first.
  expect([await change({ ...shown, configuration: own }), await add()]).toEqual([refused, refused])
  // The second time after a lost answer.
  expect([await change(shown), await change(shown)]).toEqual(['200', '200'])

  platform.store.remove(paymentMethods, card.id)
  // With no card left the admin may add one. That card then stands in the way of the second.
  expect([await add(), await add()]).toEqual(['200', refused])
})
