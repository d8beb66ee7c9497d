/*
 * Follows deposits through receipts, decisions, cancellations and refunds, with the team acting
 * through the API and the customer through the commands. Time is moved by the platform's clock,
 * because deadlines decide several outcomes. The tests share the sample visits and count on
 * finding them unchanged, as the same receipt is verified in more than one of them. Within a test
 * the order of the calls matters, since each works on what the earlier ones left.
 */
import { expect, test } from 'vitest'
import { DEFAULT_DEPOSIT_SETTINGS } from '@/features/payments/deposit-settings'
import { watchTexts } from '../books/customer-texts'
import { booksClient, IN_A, workspaceId } from '../books/testing'
import { DAY, HOUR } from '../platform/clock'
import { deliveries } from '../records/app-devices'
import { SAMPLE, VISITS } from '../seed/sample'
import { outcomeOf, testClient, testPlatform } from '../testing'
import { cancelOnlineCommand, sendReceiptCommand } from './customer-commands'

const platform = testPlatform()
const { owner, order, setStatus, pay } = booksClient(platform)
const { awaitingDeposit, depositToReview, depositPaid, depositForfeited } = VISITS

/**
 * Reads the order anew on each call, so the decision goes to the deposit and the newest proof as
 * they stand now. The body is spread last and could name another proof. Unless told otherwise, the
 * owner decides.
 */
async function decide(visit: { orderId: string }, decision: string, body = {}, by = owner()) {
  const { deposit } = await order(visit)
  return by.post(`${IN_A}/deposits/${deposit?.id}/${decision}`, { proofId: deposit?.latestProof?.id, ...body })
}

test('deposits are switched on only with a card that customers see', async () => {
  const settings = { ...DEFAULT_DEPOSIT_SETTINGS, enabled: true }
  // Business B has no card and is refused. The same settings are accepted for business A below.
  const { error } = await owner().put(`/workspace/${SAMPLE.businessB.id}/deposit-settings`, settings)
  expect(error).toMatchObject({ code: 'DEPOSIT_NOT_ELIGIBLE', details: { missing: ['card'] } })
  expect((await owner().put(`${IN_A}/deposit-settings`, settings)).data).toMatchObject({
    settings,
    eligibility: { ok: true },
  })
})

test('an open deposit stands in the way of confirming, and a waiting receipt of cancelling and closing too', async () => {
  const waive = { waiveDeposit: true }
  // None of these three goes through. Waiving helps against a deposit that is still unpaid, but
  // not once a receipt waits for a decision, and that receipt also blocks cancelling. The first
  // visit is therefore still open to be waived afterwards.
  const answers = [
    await setStatus(awaitingDeposit.appointmentId, 'booked'),
    await setStatus(depositToReview.appointmentId, 'booked', waive),
    await setStatus(depositToReview.appointmentId, 'cancelled'),
  ]
  expect(answers.map(({ error }) => error?.code)).toEqual([
    'DEPOSIT_REQUIRED',
    'DEPOSIT_UNDER_REVIEW',
    'DEPOSIT_UNDER_REVIEW',
  ])
  expect((await setStatus(awaitingDeposit.appointmentId, 'booked', waive)).data.deposit.status).toBe('waived')

  // Three days later the receipt still waits and still blocks closing the order, so time alone
  // does not settle it.
  await platform.control.advance(3 * DAY)
  const { error } = await owner().post(`/orders/${depositToReview.orderId}/quick-complete`)
  expect(error).toMatchObject({ code: 'DEPOSIT_ACTIVE', details: { status: 'under_review' } })
})

test('the team hears of a receipt, and the customer of no visit that is over', async () => {
  const { orderId } = awaitingDeposit
  await platform.control.run(sendReceiptCommand, { orderId })
  const notices = platform.store.list(deliveries, { type: 'deposit_receipt' })
  // The comparison is exact, so the owner and the admin are told and no one else is.
  expect(notices.map(({ accountId }) => accountId)).toEqual([SAMPLE.owner.accountId, SAMPLE.admin.accountId])

  await platform.control.advance(4 * DAY)
  // The watch begins after the receipt was sent and the days have passed, so it sees only texts
  // that the verification causes.
  const isTexted = watchTexts(platform.store, orderId)
  expect((await decide(awaitingDeposit, 'verify', { amount: 190_000 })).data.deposit.status).toBe('paid')
  expect(isTexted()).toBe(false)
})

test('a receipt is verified once, by the owner in person, for an amount that fits', async () => {
  const code = await platform.control.supportCode(workspaceId)
  const { data: support } = await platform.anonymous.post('/v2/auth/support-login', { code })
  const verify = (body: object, by = owner()) => decide(depositToReview, 'verify', body, by)
  // The first four are refused and leave the receipt pending, which lets the fifth succeed. The
  // deposit is 420,000, so 400,000 falls short until the shortfall is accepted. The price is
  // 1,400,000, and one more is too much. The sixth has the right amount but comes after the
  // decision.
  const answers = [
    await verify({ amount: 420_000 }, platform.as(SAMPLE.admin)),
    await verify({ amount: 420_000 }, testClient(platform.origin, support.accessToken)),
    await verify({ amount: 400_000 }),
    await verify({ amount: 1_400_001 }),
    await verify({ amount: 400_000, acceptShortfall: true }),
    await verify({ amount: 420_000 }),
  ]
  expect(answers.map(({ error }) => error?.code)).toEqual([
    'DEPOSIT_OWNER_ONLY',
    'DEPOSIT_OWNER_ONLY',
    'DEPOSIT_SHORTFALL',
    'OVERPAY_REJECTED',
    undefined,
    'PROOF_NOT_PENDING',
  ])
  const verified = await order(depositToReview)
  // The accepted 400,000 counts toward the price: 1,400,000 less 400,000 leaves 1,000,000.
  // Verifying also confirms the visit.
  expect(verified).toMatchObject({
    appointment: { status: 'booked' },
    deposit: { status: 'paid' },
    invoice: { issuedFor: 'deposit', status: 'PARTIAL_PAID', remainingAmount: 1_000_000 },
    payments: [{ id: verified.deposit?.paymentId, status: 'SUCCESS', amount: 400_000 }],
  })
})

test('a late rejection gives the customer a whole window for another receipt', async () => {
  // The second receipt comes seven hours after the start but only two after the rejection, and it
  // is the rejection that opens the new window.
  await platform.control.advance(5 * HOUR)
  await decide(depositToReview, 'reject-proof', { reason: 'unreadable' })
  await platform.control.advance(2 * HOUR)
  await platform.control.run(sendReceiptCommand, { orderId: depositToReview.orderId })
  // The rejected proof stays in the list, and the new one follows it.
  expect((await order(depositToReview)).deposit).toMatchObject({
    status: 'under_review',
    proofs: [{ status: 'rejected', rejectReason: 'unreadable' }, { status: 'pending_review' }],
  })
})

const OWED = { deposit: { status: 'refund_pending' }, invoice: { status: 'VOID' } }
/**
 * Money that is kept is not left as a deposit on an open bill: the invoice becomes a paid
 * cancellation fee of the same 380,000.
 */
const KEPT = {
  deposit: { status: 'forfeited' },
  invoice: { kind: 'cancellation_fee', status: 'PAID', totalAmount: 380_000 },
}

// The rows at 23 and 24 hours stand on either side of the customer's deadline. The business
// cancels at 30 hours, later than that, and still owes the money, so the deadline binds only the
// customer.
test.each([
  ['the business', () => setStatus(depositPaid.appointmentId, 'cancelled'), 30, OWED],
  ['a no-show', () => setStatus(depositPaid.appointmentId, 'cancelled', { cancelReason: 'no_show' }), 48, KEPT],
  ['the customer in time', () => platform.control.run(cancelOnlineCommand, depositPaid), 23, OWED],
  ['the customer too late', () => platform.control.run(cancelOnlineCommand, depositPaid), 24, KEPT],
])('cancelled by %s, a paid deposit can be given back once', async (_, cancel, hoursLater, outcome) => {
  await platform.control.advance(hoursLater * HOUR)
  await cancel()
  expect(await order(depositPaid)).toMatchObject(outcome)
  const answers = [await decide(depositPaid, 'refund'), await decide(depositPaid, 'refund')]
  expect(answers.map(outcomeOf)).toEqual(['200', '409 DEPOSIT_NOT_REFUNDABLE'])
  // Both outcomes end alike: a forfeited deposit can be given back too, and then its fee is
  // voided.
  expect(await order(depositPaid)).toMatchObject({
    deposit: { status: 'refunded', refunds: [{ amount: 380_000 }] },
    invoice: { status: 'VOID', paidAmount: 0 },
    payments: [{ status: 'REFUNDED' }],
  })
})

test('of a price that was paid in full, a late cancellation keeps the deposit and owes the rest', async () => {
  // The sample holds other payments, so the test compares the total with its value at the start.
  const received = async () => (await owner().get(`/payments/workspace/${workspaceId}/stats`)).data.successfulAmount
  const before = await received()
  await decide(depositToReview, 'verify', { amount: 1_400_000 })
  await platform.control.advance(30 * HOUR)
  await platform.control.run(cancelOnlineCommand, depositToReview)

  // The fee is the deposit of 420,000. The rest of the price, 1,400,000 less 420,000, is the
  // 980,000 to be returned.
  const fee = { kind: 'cancellation_fee', status: 'PAID', totalAmount: 420_000, paidAmount: 420_000 }
  const books = { invoice: fee, payments: [{ status: 'SUCCESS', amount: 420_000 }] }
  expect(await order(depositToReview)).toMatchObject({
    ...books,
    deposit: { status: 'refund_pending', receivedAmount: 980_000 },
  })
  // Cancelling moves no money. The full sum counts as received until the refund is recorded,
  // although the order already shows a payment of only 420,000.
  expect((await received()) - before).toBe(1_400_000)

  // Two people record the same refund.
  const answers = [await decide(depositToReview, 'refund'), await decide(depositToReview, 'refund')]
  expect(answers.map(outcomeOf)).toEqual(['200', '409 DEPOSIT_NOT_REFUNDABLE'])
  const returned = await order(depositToReview)
  expect(returned).toMatchObject({
    ...books,
    deposit: { status: 'forfeited', receivedAmount: 420_000, refunds: [{ amount: 980_000 }] },
  })
  expect(returned.payments[0]?.id).toBe(returned.deposit?.paymentId)
  // Of the 1,400,000 the 980,000 has now gone back, which leaves the fee.
  expect((await received()) - before).toBe(420_000)

  // With forgive, the part that was kept goes back as well. The two refunds add up to 1,400,000,
  // so the total returns to where it began.
  await decide(depositToReview, 'refund', { forgive: true })
  expect(await order(depositToReview)).toMatchObject({
    deposit: { status: 'refunded', refunds: [{ amount: 980_000 }, { amount: 420_000 }] },
    invoice: { status: 'VOID', paidAmount: 0 },
  })
  expect((await received()) - before).toBe(0)
})

test('money taken beside the deposit stays in the books of a cancelled visit, which takes no more', async () => {
  const invoiceId = (await order(depositPaid)).invoice?.id ?? ''
  // This payment is apart from the deposit of 380,000. Refunding the deposit leaves exactly these
  // 500,000 on the invoice, with nothing more to pay.
  await pay(invoiceId, 500_000)
  await setStatus(depositPaid.appointmentId, 'cancelled')
  await decide(depositPaid, 'refund')
  expect((await order(depositPaid)).invoice).toMatchObject({ status: 'PAID', remainingAmount: 0, paidAmount: 500_000 })
  expect(outcomeOf(await pay(invoiceId, 1000))).toBe('409 INVOICE_NOT_PAYABLE')
})

test('a forfeited deposit is not forgiven after 30 days', async () => {
  // The deposit was already forfeited when the test clock starts, so 25 more days are enough to
  // pass the limit.
  await platform.control.advance(25 * DAY)
  expect(outcomeOf(await decide(depositForfeited, 'refund'))).toBe('409 DEPOSIT_FORGIVE_EXPIRED')
})
