/*
 * Follows credits through their whole life over the HTTP routes: issued, held by an order, used by
 * a payment or by time, released, expired. Most cases issue a credit to one customer, book a visit
 * with it, then change prices, pay, cancel or move the clock, and compare the order, the wallet
 * and the ledger. The ledgers are compared in full, so a case needs that customer to start without
 * credits or moves. The amounts depend on one another; a changed seed price shifts many of them.
 */
import { expect, test } from 'vitest'
import type { CustomerCreditsView } from '@/features/automations/customer-credit'
import { booksClient, IN_A, workspaceId } from '../books/testing'
import { DAY } from '../platform/clock'
import { CATEGORIES, CREDITS, CUSTOMERS, SERVICES, VISITS } from '../seed/sample'
import { outcomeOf, testPlatform } from '../testing'

const platform = testPlatform()
const { owner, book, order, invoice, pay, setStatus } = booksClient(platform)
const { haircut, blowDry, manicure } = SERVICES
const customerId = CUSTOMERS.withoutVisits.id
const OF_CUSTOMER = `${IN_A}/customers/${customerId}/credits`

/**
 * Issues a voucher unless the fields name another kind, since they are spread last, and returns
 * the new credit's id.
 */
const issue = async (fields: object): Promise<string> =>
  (await owner().post(OF_CUSTOMER, { kind: 'voucher', ...fields })).data.credit.id
const view = async (): Promise<CustomerCreditsView> => (await owner().get(OF_CUSTOMER)).data
/**
 * The answer lists moves newest first; reversing them lets the expectations read in the order
 * things happened.
 */
const ledger = async () => (await view()).transactions.map(({ type }) => type).reverse()
const percent = (percentage: number) => ({ valueType: 'percentage', percentage })

// The basket is 650,500 + 400,000 = 1,050,500. Fifteen percent is 157,575, rounded down to
// 157,000; twenty percent is 210,100, cut to its cap of 100,000. A discount that takes its whole
// target keeps the odd 500, and 900 rounds down to nothing. Half off the hair category gives
// 200,000, so only the 400,000 line counts there. Weekday 3 passes on this Tuesday.
test.each([
  [percent(15), 157_000],
  [{ ...percent(20), maxDiscount: 100_000 }, 100_000],
  [{ amount: 5_000_000 }, 1_050_500],
  [{ ...percent(100), applyTarget: 'service', applyServiceId: haircut.id }, 650_500],
  [{ ...percent(50), applyTarget: 'category', applyCategoryId: CATEGORIES.hair.id }, 200_000],
  [
    { amount: 50_000, requiredServiceId: blowDry.id, requiredCategoryId: CATEGORIES.hair.id, allowedWeekdays: [3] },
    50_000,
  ],
  [{ amount: 900 }, 'ROUNDED_TO_ZERO'],
  [{ amount: 50_000, applyTarget: 'service', applyServiceId: manicure.id }, 'TARGET_NOT_IN_ORDER'],
  [{ amount: 50_000, minOrderAmount: 1_100_000 }, 'MIN_ORDER_NOT_MET'],
  [{ amount: 50_000, requiredServiceId: manicure.id }, 'REQUIRED_SERVICE_MISSING'],
  [{ amount: 50_000, requiredCategoryId: CATEGORIES.nails.id }, 'REQUIRED_CATEGORY_MISSING'],
  [{ amount: 50_000, allowedWeekdays: [0, 2] }, 'WEEKDAY_NOT_ALLOWED'],
])('the voucher %j gives %s on a Tuesday, and the booking holds what was offered', async (terms, expected) => {
  const creditId = await issue(terms)
  const services = [
    { serviceId: haircut.id, price: 650_500 },
    { serviceId: blowDry.id, price: 400_000 },
  ]
  const { data } = await owner().post(`${IN_A}/customer-credits/options`, {
    customerId,
    startTime: '1405-08-19T19:00',
    services,
  })
  const [{ evaluation, selectable }] = data.vouchers
  // A discount of 0 is falsy, so the reason code is compared instead; the expected column can hold
  // either.
  expect(evaluation.discount || evaluation.reasonCode).toBe(expected)

  const booking = await book({ services, creditId })
  // Selectable and worth something are separate. A voucher that rounds to zero can still be booked
  // and gives a discount of 0, while an unmet condition makes the booking fail with the very code
  // the options gave.
  if (selectable) expect((await order(booking.data)).discountAmount).toBe(evaluation.discount)
  else expect(outcomeOf(booking)).toBe(`422 ${expected}`)
})

test('a held voucher follows the order, serves no second one, and is used by the first payment', async () => {
  const creditId = await issue({ ...percent(20), maxDiscount: 100_000, minOrderAmount: 500_000 })
  const { data: visit } = await book({ creditId })
  const { id: invoiceId } = (await invoice(visit)).data.invoice
  // Changes the price of the visit's first line, then reads the order again to see how credit and
  // invoice followed.
  async function priceAt(price: number) {
    await owner().put(`/orders/${visit.orderId}/items/${visit.order.items[0].id}`, { price })
    return order(visit)
  }
  // At 300,000 the order is under the voucher's minimum of 500,000: the voucher stays held but
  // takes nothing off. At 600,000 twenty percent would be 120,000, so the cap leaves 100,000 off
  // and 500,000 to pay.
  expect(await priceAt(300_000)).toMatchObject({
    creditApplication: { status: 'held', reasonCode: 'MIN_ORDER_NOT_MET' },
    invoice: { totalAmount: 300_000 },
  })
  expect((await priceAt(600_000)).invoice).toMatchObject({ discountAmount: 100_000, totalAmount: 500_000 })
  expect(outcomeOf(await book({ creditId }))).toBe('409 CREDIT_NOT_USABLE')
  expect(outcomeOf(await book({ creditId: CREDITS.voucher.id }))).toBe('409 CREDIT_NOT_USABLE')
  expect(outcomeOf(await owner().post(`${IN_A}/customer-credits/${creditId}/void`))).toBe('409 CREDIT_HELD')

  // A payment of 1,000 is enough to turn the hold into a use, after which the credit can no longer
  // be taken off. Cancelling the visit still gives it back.
  await pay(invoiceId, 1000)
  expect(outcomeOf(await owner().delete(`${IN_A}/orders/${visit.orderId}/credit`))).toBe('409 CREDIT_ALREADY_USED')
  await setStatus(visit.id, 'cancelled')
  expect(await ledger()).toEqual(['issue', 'hold', 'use', 'release'])
  expect((await view()).vouchers).toMatchObject([{ status: 'active', heldAmount: 0, usedAt: null }])
})

test('a used credit follows the order while that is open, and the ledger gets the difference', async () => {
  await issue({ kind: 'wallet', amount: 300_000 })
  const { data: visit } = await book({ useWallet: true })
  const invoiceId = (await invoice(visit)).data.invoice.id
  await pay(invoiceId, 100_000)
  async function priceAt(price: number) {
    await owner().put(`/orders/${visit.orderId}/items/${visit.order.items[0].id}`, { price })
    return [(await order(visit)).invoice?.totalAmount, (await view()).wallet?.availableAmount]
  }
  // The 100,000 already paid stays the floor of the invoice. At 250,000 the credit covers 150,000,
  // so 150,000 of the 300,000 returns to the wallet; at 350,000 it covers 250,000 and leaves
  // 50,000.
  expect(await priceAt(250_000)).toEqual([100_000, 150_000])
  expect(await priceAt(350_000)).toEqual([100_000, 50_000])
  // Worth nothing now, it waits for the next payment, and may be taken off until then.
  expect(await priceAt(100_000)).toEqual([100_000, 300_000])
  expect((await order(visit)).creditApplication).toMatchObject({ status: 'held', discountAmount: 0 })
  expect(await ledger()).toEqual(['issue', 'hold', 'use', 'release', 'use', 'release'])

  // The waiting hold takes the full 300,000 again. Payments of 100,000 and 150,000 then make
  // 250,000, which is what the invoice keeps after the cancellation, while the wallet gets its
  // 300,000 back.
  expect(await priceAt(600_000)).toEqual([300_000, 0])
  await pay(invoiceId, 150_000)
  await setStatus(visit.id, 'cancelled')
  expect((await view()).wallet).toMatchObject({ availableAmount: 300_000, heldAmount: 0 })
  expect((await order(visit)).invoice).toMatchObject({ status: 'PAID', totalAmount: 250_000, remainingAmount: 0 })
})

test('a wallet that is used up still shows, and what a cancelled visit gives back was not spent', async () => {
  const report = async () => (await owner().get(`/workspaces/${workspaceId}/automations/credit-report`)).data
  // The seed may already count in the report, so the figures are compared with this starting
  // point.
  const { usedToman30d, ordersWithCredit30d } = await report()
  await issue({ kind: 'wallet', amount: 300_000 })
  const { data: visit } = await book({ useWallet: true })
  await pay((await invoice(visit)).data.invoice.id, 300_000)
  expect((await view()).wallet).toMatchObject({ availableAmount: 0, heldAmount: 0, lots: [{ status: 'used' }] })
  expect(await report()).toMatchObject({ usedToman30d: usedToman30d + 300_000 })
  await setStatus(visit.id, 'cancelled')
  expect(await report()).toMatchObject({ usedToman30d, ordersWithCredit30d })
})

test('a deleted customer’s credit is active no more', async () => {
  const active = async () =>
    (await owner().get(`/workspaces/${workspaceId}/automations/credit-report`)).data.activeToman
  const before = await active()
  await owner().delete(`/customers/workspaces/${workspaceId}/${CUSTOMERS.regular.id}`)
  // The difference is the regular customer's own seeded credit, which leaves the total once the
  // customer is deleted.
  expect(before - (await active())).toBe(400_000)
})

test('what was spent of a lot that has expired since comes back with the visit, and expires too', async () => {
  await issue({ kind: 'wallet', amount: 700_000, expiresAt: '1405-08-19T23:59:59' })
  const { data: visit } = await book({ useWallet: true })
  await platform.control.advance(4 * DAY)
  // The visit costs 600,000, so 100,000 of the lot is left over to expire. No payment is made
  // here: the hold became a use as time passed.
  expect(await ledger()).toEqual(['issue', 'hold', 'use', 'expire'])
  await setStatus(visit.id, 'cancelled')
  expect(await ledger()).toEqual(['issue', 'hold', 'use', 'expire', 'release', 'expire'])
})

test('a voucher that takes nothing off goes back to the customer when the order is paid', async () => {
  const creditId = await issue({ amount: 50_000, applyTarget: 'service', applyServiceId: manicure.id })
  const { data: visit } = await book({ creditId })
  await pay((await invoice(visit)).data.invoice.id, 600_000)
  // The voucher was bookable because its conditions hold, yet its target is not in the order.
  // Payment must not use it up for nothing.
  expect((await view()).vouchers).toMatchObject([{ status: 'active' }])
})

test('the wallet spends first what expires first, and is never held twice', async () => {
  // The lot without an expiry is issued first, so spending in order of issue would give a
  // different result.
  await issue({ kind: 'wallet', amount: 500_000 })
  await issue({ kind: 'wallet', amount: 300_000, expiresAt: '1405-08-25T23:59:59' })
  const { data: first } = await book({ useWallet: true })
  const { data: second } = await book({ useWallet: true })
  expect((await invoice(first)).data.invoice).toMatchObject({ status: 'PAID', totalAmount: 0 })
  // Together the lots hold 800,000. The first visit takes 600,000, the second gets the remaining
  // 200,000, and a third finds no balance.
  expect((await order(second)).discountAmount).toBe(200_000)
  expect(outcomeOf(await book({ useWallet: true }))).toBe('422 NO_BALANCE')

  await setStatus(second.id, 'cancelled')
  await platform.control.advance(10 * DAY)
  expect((await order(first)).creditApplication?.status).toBe('used')
  // These 200,000 survive ten days only because the expiring lot was spent first. The ledger shows
  // one hold for each visit, although the first draws on two lots, and no expiry.
  expect((await view()).wallet).toMatchObject({ availableAmount: 200_000, heldAmount: 0 })
  expect(await ledger()).toEqual(['issue', 'issue', 'hold', 'hold', 'release', 'use'])
})

test('a voucher outlives its expiry only while it is held', async () => {
  const creditId = await issue({ amount: 50_000, expiresAt: '1405-08-18T23:59:59' })
  const { data: visit } = await book({ creditId })
  await platform.control.advance(DAY)
  // The expiry has passed by now, but the hold keeps the discount alive. Taking the voucher off
  // releases it, and it expires at once.
  expect((await order(visit)).discountAmount).toBe(50_000)
  await owner().delete(`${IN_A}/orders/${visit.orderId}/credit`)
  expect(await ledger()).toEqual(['issue', 'hold', 'release', 'expire'])
})

test('beside a paid deposit the wallet covers only the rest, and a no-show returns it without touching the fee', async () => {
  const { depositPaid } = VISITS
  const credits = `${IN_A}/customers/${(await order(depositPaid)).customerId}/credits`
  await owner().post(credits, { kind: 'wallet', amount: 2_000_000 })
  await owner().put(`${IN_A}/orders/${depositPaid.orderId}/credit`, { useWallet: true })
  // The wallet could cover far more, but only the 870,000 left beside the deposit is taken.
  expect((await order(depositPaid)).invoice).toMatchObject({ status: 'PAID', discountAmount: 870_000 })

  await platform.control.advance(2 * DAY)
  await setStatus(depositPaid.appointmentId, 'cancelled', { cancelReason: 'no_show' })
  // The invoice turns into a fee of 380,000, and the wallet returns to its full 2,000,000, so none
  // of the fee came out of it.
  expect((await order(depositPaid)).invoice).toMatchObject({ kind: 'cancellation_fee', totalAmount: 380_000 })
  expect((await owner().get(credits)).data.wallet.availableAmount).toBe(2_000_000)
})
