/*
 * Drives a test platform through a long run of random steps and checks the books after each one.
 * `stepsFor` builds the possible steps from the current state of the store, `attempt` runs one and
 * tells a refusal from a fault, and `breachesOf` lists the rules that no longer hold. The steps
 * share one platform, so each starts from what the earlier ones left. At the end every kind of
 * step must have been accepted at least once.
 */
import { expect, test } from 'vitest'
import { instantToWire } from '@/core/dates/tehran'
import { depositSum } from '@/features/payments/deposit'
import { bookOnlineCommand, cancelOnlineCommand, sendReceiptCommand } from '../areas/customer-commands'
import { settleGatewayCommand } from '../areas/gateway'
import { depositAnswer } from '../areas/money-answers'
import { DAY, HOUR, MINUTE } from '../platform/clock'
import type { Store, Stored } from '../platform/store'
import { appointments } from '../records/appointments'
import { type CreditMove, creditMoves, credits } from '../records/credits'
import { depositSettingsOf, putDepositSettings } from '../records/deposit-settings'
import { deposits } from '../records/deposits'
import { invoices, liveInvoiceOf, remainingOf } from '../records/invoices'
import { type Order, orders, totalsOf } from '../records/orders'
import { payments } from '../records/payments'
import { seededPicker } from '../seed/context'
import { CUSTOMERS, PAYMENT_METHODS, SERVICES } from '../seed/sample'
import { type TestAnswer, testPlatform } from '../testing'
import { evaluateVoucher, evaluateWallet } from './credit-evaluation'
import { basketOf } from './order-credit'
import { booksClient, IN_A, workspaceId } from './testing'

const platform = testPlatform()
const books = booksClient(platform)
const { owner } = books
const customerId = CUSTOMERS.withoutVisits.id
const STEPS = 1000

/** These need others before them, or bring an order further. */
const MORE_OFTEN = ['invoice', 'voidInvoice', 'pay', 'payOnline', 'verify', 'rejectProof', 'attach', 'detach', 'close']

/**
 * A null amount counts as 0.
 */
const sum = (amounts: (number | null)[]) => amounts.reduce((total: number, amount) => total + (amount ?? 0), 0)

/** Also of a credit that a payment has used up meanwhile. */
function isWorthItsDiscount(store: Store, order: Stored<Order>) {
  if (!order.credit) return true
  const { voucherId, draws, discountAmount } = order.credit
  // Evaluates the credit afresh on the order's present basket: a voucher by its own terms, a
  // wallet by the sum of what was drawn from it. A changed line whose discount was not worked out
  // again shows up here.
  const basket = basketOf(store, order)
  const { discount } = voucherId
    ? evaluateVoucher(store, store.linked(credits, voucherId), basket)
    : evaluateWallet(sum(draws.map(({ amount }) => amount)), basket)
  return discount === discountAmount
}

/** A release returns what was spent, if anything was: what is only held has never left the wallet. */
function balanceOf(walletLedger: CreditMove[]) {
  // A hold counts 0 because the money is still in the wallet; it leaves on use.
  const signs = { issue: 1, hold: 0, use: -1, expire: -1, void: -1 }
  const spent = new Map<string | null, number>()
  return sum(
    walletLedger.map(({ type, amount, orderId }) => {
      const before = spent.get(orderId) ?? 0
      // A release gives back no more than the order has spent. Hold 100, use 100, release 100
      // comes to 0 - 100 + 100 = 0; hold 100, release 100 comes to 0 + min(100, 0) = 0.
      const change = type === 'release' ? Math.min(amount ?? 0, before) : signs[type] * (amount ?? 0)
      // `change` is negative for a use, so subtracting it raises what is spent; for a release it
      // lowers it.
      if (type === 'use' || type === 'release') spent.set(orderId, before - change)
      return change
    }),
  )
}

/** What must be true of the books after any step; each breach is one sentence. */
function breachesOf(store: Store) {
  const breaches: string[] = []
  // Collects breaches instead of throwing, so one failing step shows all the rules it broke.
  const must = (holds: unknown, rule: string) => holds || breaches.push(rule)
  const received = store.list(payments, { status: 'SUCCESS' })
  const live = store.list(invoices).filter(({ status }) => status !== 'VOID')

  for (const invoice of store.list(invoices)) {
    const { id, status, paidAmount } = invoice
    const remaining = remainingOf(invoice)
    must(
      paidAmount === sum(received.filter(({ invoiceId }) => invoiceId === id).map(({ amount }) => amount)),
      'paid is the successful payments',
    )
    must(remaining >= 0, 'remaining is never below 0')
    // VOID is accepted with whatever amounts. Otherwise a total of 500,000 with 200,000 paid must
    // be PARTIAL_PAID.
    must(
      [remaining === 0 ? 'PAID' : paidAmount ? 'PARTIAL_PAID' : 'ISSUED', 'VOID'].includes(status),
      'status follows amounts',
    )
  }
  for (const order of store.list(orders)) {
    // Void invoices are left out, so an order may be invoiced again after a void.
    const [invoice, ...others] = live.filter(({ orderId }) => orderId === order.id)
    const isCancelled = order.orderStatus === 'cancelled'
    must(others.length === 0, 'an order has one live invoice at most')
    // Passes without an invoice, for kinds other than a sale, and for a cancelled order, whose
    // invoice need not match its lines any more.
    must(
      invoice?.kind !== 'sale' || isCancelled || invoice.totalAmount === totalsOf(order).totalAmount,
      'the invoice follows its order',
    )
    must(!isCancelled || !invoice || remainingOf(invoice) === 0, 'a cancelled visit owes nothing')
    must(!isCancelled || !order.credit, 'a cancelled visit has given its credit back')
    must(totalsOf(order).discountAmount === (order.credit?.discountAmount ?? 0), 'the discount is the credit')
    must(!order.isOpen || isWorthItsDiscount(store, order), 'a credit takes off what it is worth today')
    must(invoice?.kind !== 'cancellation_fee' || invoice.status === 'PAID', 'a fee is the deposit and no more')
    // Two rules in one: an open order is not cancelled, and one that is no longer open has no
    // credit on hold.
    must(order.isOpen ? !isCancelled : order.credit?.status !== 'held', 'only an open order holds a credit')
    // An order without an appointment is compared with itself and passes.
    must(
      (store.get(appointments, order.appointmentId)?.status ?? order.orderStatus) === order.orderStatus,
      'order follows visit',
    )
  }
  for (const deposit of store.list(deposits)) {
    const { status, paymentId, surplusPaymentId, orderId } = deposit
    // The surplus payment goes before the deposit's own; with neither, the deposit's amount is
    // what must be told.
    const spokenOf = store.get(payments, surplusPaymentId ?? paymentId)
    must(
      depositSum(depositAnswer(store, deposit)) === (spokenOf?.amount ?? deposit.amount),
      'a deposit tells what came',
    )
    must(
      !surplusPaymentId || spokenOf?.status === 'SUCCESS',
      'what came above a deposit is held until it is given back',
    )
    const hasMoney = ['paid', 'applied', 'refund_pending', 'forfeited'].includes(status)
    // Holds both ways: these statuses need a successful payment, and the other statuses must not
    // have one.
    must(
      hasMoney === (store.get(payments, paymentId)?.status === 'SUCCESS'),
      'a deposit has its payment while it is held',
    )
    const waits = status === 'awaiting_payment' || status === 'under_review'
    must(!waits || store.linked(orders, orderId).orderStatus === 'pending', 'only a request waits for a deposit')
  }

  // The same holds seen from two sides: the discounts on orders that hold a credit, and the held
  // amounts on the customer's credits.
  const held = store.list(orders, { customerId }).flatMap(({ credit }) => (credit?.status === 'held' ? [credit] : []))
  const own = store.list(credits, { customerId })
  must(
    sum(own.map(({ heldAmount }) => heldAmount)) === sum(held.map(({ discountAmount }) => discountAmount)),
    'holds agree',
  )
  must(
    own.every((one) => one.heldAmount >= 0 && one.heldAmount <= (one.remainingAmount ?? Infinity)),
    'no lot is overdrawn',
  )
  must(
    balanceOf(store.list(creditMoves, { customerId, voucherId: null })) ===
      sum(own.filter(({ status }) => status === 'active').map(({ remainingAmount }) => remainingAmount)),
    'the ledger adds up to the wallet',
  )
  return breaches
}

/** Each is tried on one of the customer's oldest open orders or on her newest, whether it fits or not. */
async function stepsFor(pick: ReturnType<typeof seededPicker>): Promise<Record<string, () => Promise<unknown>>> {
  const { store, control } = platform
  const now = await control.now()
  const own = store.list(orders, { customerId })
  // The newest order is added at the end, so it is in the list twice when it is also among the
  // first three open ones.
  const order = pick([...own.filter(({ isOpen }) => isOpen).slice(0, 3), ...own.slice(-1)])
  const { id: orderId } = order
  const appointmentId = order.appointmentId ?? ''
  const invoice = liveInvoiceOf(store, orderId)
  const invoiceId = invoice?.id ?? 'none'
  const deposit = store.list(deposits, { orderId })[0]
  // A refund follows a cancellation, after which the order is no longer among the open ones.
  const paidDeposit = pick(store.list(deposits).filter(({ paymentId }) => paymentId))
  // A random pick seldom meets an order whose invoice is fully paid, so `close` looks for one and
  // falls back to the picked order.
  const paidOrder = own.find(({ id, isOpen }) => isOpen && liveInvoiceOf(store, id)?.status === 'PAID')
  const amount = pick([50_000, 200_000, 333_333, 900_000])
  // Half the choices are exactly what remains, as the fixed amounts would rarely pay an invoice in
  // full.
  const due = pick([amount, invoice ? remainingOf(invoice) : 1])
  const serviceId = pick([SERVICES.haircut, SERVICES.manicure]).id
  const line = `/orders/${orderId}/items/${pick(order.items)?.id}`
  const creditId = store.list(credits, { customerId, status: 'active' }).at(-1)?.id ?? 'none'
  const choice = pick([{ useWallet: true }, { creditId }])
  // Two hours ago, in an hour or in two days, so visits lie on both sides of now.
  const start = now + pick([-2 * HOUR, HOUR, 2 * DAY])
  const span = { startTime: instantToWire(start), endTime: instantToWire(start + HOUR) }
  const expiresAt = pick([null, instantToWire(now + DAY)])
  // `body` is spread last, so a decision can override the proof id, which is otherwise the
  // deposit's last proof.
  const decide = (decision: string, body = {}) =>
    owner().post(`${IN_A}/deposits/${deposit?.id}/${decision}`, { proofId: deposit?.proofs.at(-1)?.id ?? '', ...body })
  const issue = (terms: object) => owner().post(`${IN_A}/customers/${customerId}/credits`, { expiresAt, ...terms })
  async function bookWithReceipt() {
    const booked = await control.run(bookOnlineCommand, { customerId, serviceId, startTime: span.startTime })
    return control.run(sendReceiptCommand, booked)
  }
  // A refused creation is returned as it is, so `attempt` counts it as a refusal and nothing is
  // started.
  async function payOnline() {
    const created = await books.createPayment(invoiceId, due, PAYMENT_METHODS.gateway)
    return created.error ? created : books.start(created.data.payment.id, { returnUrl: platform.origin })
  }

  // Building this runs none of the steps; the values picked above are fixed for the round, while
  // picks inside a step happen when it is called.
  return {
    book: () => books.book({ ...span, ...pick([{}, choice]) }),
    bookWithReceipt,
    move: () => owner().put(`/appointments/${appointmentId}`, span),
    confirm: () => books.setStatus(appointmentId, pick(['booked', 'in_progress']), { waiveDeposit: true }),
    cancel: () => books.setStatus(appointmentId, 'cancelled', { cancelReason: pick(['by_business', 'no_show']) }),
    cancelOnline: () => control.run(cancelOnlineCommand, { appointmentId }),
    addLine: () => owner().post(`/orders/${orderId}/items`, { serviceId, price: amount }),
    changeLine: () => owner().put(line, { price: amount, quantity: pick([1, 2]) }),
    removeLine: () => owner().delete(line),
    invoice: () => books.invoice({ orderId }),
    voidInvoice: () => owner().post(`${IN_A}/invoices/${invoiceId}/void`, { reason: 'اشتباه' }),
    pay: () => books.pay(invoiceId, due),
    payOnline,
    // `paid` is listed twice, so two of three choices let the money through.
    settleGateway: () => control.run(settleGatewayCommand, { verdict: pick(['paid', 'paid', 'refused'] as const) }),
    // The amount is not taken from the deposit, so it can differ from what was asked.
    verify: () => decide('verify', { amount, acceptShortfall: true }),
    rejectProof: () => decide('reject-proof', { reason: 'unreadable' }),
    refund: () => owner().post(`${IN_A}/deposits/${paidDeposit.id}/refund`),
    fillWallet: () => issue({ kind: 'wallet', amount }),
    giveVoucher: () => issue({ kind: 'voucher', valueType: 'percentage', percentage: 30, minOrderAmount: amount }),
    voidCredit: () => owner().post(`${IN_A}/customer-credits/${creditId}/void`),
    attach: () => owner().put(`${IN_A}/orders/${orderId}/credit`, choice),
    detach: () => owner().delete(`${IN_A}/orders/${orderId}/credit`),
    close: () => owner().patch(`/orders/${paidOrder?.id ?? orderId}/close`),
    quickComplete: () => owner().post(`/orders/${orderId}/quick-complete`),
    wait: () => control.advance(pick([10 * MINUTE, 4 * HOUR, DAY])),
  }
}

/** Whether the step was taken. A refusal is an answer like any other; a fault of the server is not. */
async function attempt(step: () => Promise<unknown>) {
  try {
    // A step that answers without a status, as a command may, counts as taken.
    const { status = 200 } = ((await step()) ?? {}) as Partial<TestAnswer>
    // Its text lacks the mark looked for below, so the catch throws it again and the test fails.
    if (status >= 500) throw new Error(`The server answered ${status}`)
    return !(status >= 400)
  } catch (error) {
    // A command refuses by throwing; this text in the error tells such a refusal from a real
    // fault.
    if (String(error).includes('"success":false')) return false
    throw error
  }
}

test('the books hold after each of many random steps', { timeout: 180_000 }, async () => {
  const { store } = platform
  putDepositSettings(store, workspaceId, { ...depositSettingsOf(store, workspaceId), appliesTo: 'all' })
  // `stepsFor` picks from the customer's orders and needs at least one.
  await books.book()
  // A fixed seed repeats the same choices from run to run.
  const pick = seededPicker(1405)
  // Called here just for the names. It still uses up picks, so removing it would shift the whole
  // sequence.
  const neverTaken = new Set(Object.keys(await stepsFor(pick)))

  for (let count = 1; count <= STEPS; count++) {
    const steps = Object.entries(await stepsFor(pick))
    // Names in MORE_OFTEN appear twice: 25 steps and 9 repeats make 34 entries, so `pay` fills 2
    // of 34 and `wait` 1.
    const [name, step] = pick([...steps, ...steps.filter(([name]) => MORE_OFTEN.includes(name))])
    if (await attempt(step)) neverTaken.delete(name)
    // Checked after refusals too, since a refused step must not leave the books half changed.
    expect(breachesOf(store), `step ${count}: ${name}`).toEqual([])
  }
  // A step that was refused throughout would leave its rules untested, so its name fails the test.
  expect([...neverTaken]).toEqual([])
})
