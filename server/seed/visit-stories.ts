// The ways in which a sample visit goes, each told as the business actions that somebody took.

import { instantToWire } from '@/core/dates/tehran'
import type { AppointmentStatus, CancelReason } from '@/features/calendar/appointment-status'
import { type Act, noteEvent } from '../books/act'
import { book, changeStatus, reschedule } from '../books/appointments'
import { issueCredit } from '../books/credits'
import { rejectProof, verifyProof } from '../books/deposit-review'
import { requestDeposit, submitProof } from '../books/deposits'
import { invoiceOrder } from '../books/invoices'
import { attachCredit } from '../books/order-credit'
import { addItem, changeItem, type Line, removeItem } from '../books/order-items'
import { changeOrderNotes, closeOrder } from '../books/orders'
import { createPayment, startPayment } from '../books/payments'
import { receiptPictureOf } from '../outside/receipt-picture'
import { DAY, HOUR, MINUTE } from '../platform/clock'
import type { Store, Stored } from '../platform/store'
import { appointments } from '../records/appointments'
import { credits } from '../records/credits'
import { customers } from '../records/customers'
import { depositOf, proofBlobKey } from '../records/deposits'
import { liveInvoiceOf, remainingOf } from '../records/invoices'
import { type Order, orders } from '../records/orders'
import { paymentMethods, paymentMethodsOf } from '../records/payment-methods'
import { services } from '../records/services'
import { CREDITS, PAYMENT_METHODS, SERVICES, type visitIds } from './sample'
import { BY, type Step } from './timeline'

/**
 * What a story knows about its visit: fixed ids for the records it will create, the lines, and the
 * span in instants.
 */
export interface Visit extends ReturnType<typeof visitIds> {
  customerId: string
  lines: Line[]
  notes?: string
  start: number
  end: number
  /** The moment of seeding. */
  now: number
}

/**
 * A story only lists steps. The records don't exist while the list is built, so each step looks up
 * its order or appointment when it runs. Steps of the same moment rely on their place in the list,
 * which the stable sort in replay keeps.
 */
export type Story = (visit: Visit) => Step[]

const { cash, terminal, card } = PAYMENT_METHODS
/**
 * Picked by order number, so three in five go to the terminal: order 7 gives 7 % 5 = 2, which is
 * cash.
 */
const USUAL_METHODS = [terminal, terminal, cash, terminal, card]

const orderOf = (store: Store, { orderId }: Visit) => store.linked(orders, orderId)

function depositOfVisit(store: Store, visit: Visit) {
  const deposit = depositOf(store, orderOf(store, visit))
  if (!deposit) throw new Error('The story has asked for no deposit')
  return { deposit, proof: deposit.proofs.at(-1) ?? { id: '', hash: '' } }
}

/** Pays what is left of an order, unless an amount is named. */
export function pay(act: Act, order: Stored<Order>, invoiceId: string, amount?: number) {
  const { store } = act
  // A second payment goes to the invoice that is already there, so invoiceId matters only for the
  // first.
  const invoice = liveInvoiceOf(store, order.id) ?? invoiceOrder(act, order, invoiceId)
  const usual = store.linked(paymentMethods, USUAL_METHODS[Number(order.orderNumber) % USUAL_METHODS.length]?.id ?? '')
  // An empty list makes the default apply. The usual methods belong to one workspace, so an order
  // of another one takes the first method of its own, or the usual one if it has none.
  const [method = usual] = usual.workspaceId === order.workspaceId ? [] : paymentMethodsOf(store, order.workspaceId)
  startPayment(act, createPayment(act, invoice, method, amount ?? remainingOf(invoice)))
}

/**
 * Two days before the visit, or two days before now if the visit is still to come. Counting from
 * the start alone would put the booking of next week's visit in the future, and replay would leave
 * it out.
 */
const madeAt = ({ start, now }: Visit) => Math.min(start, now) - 2 * DAY

/**
 * Books under the visit's own ids, which is how the later steps find the appointment and the
 * order.
 */
function bookAs(status: 'pending' | 'booked', visit: Visit) {
  const { appointmentId, orderId, lines, notes } = visit
  const span = { startTime: instantToWire(visit.start), endTime: instantToWire(visit.end) }
  return (act: Act) => {
    const customer = act.store.linked(customers, visit.customerId)
    book(act, { ...span, customer, lines, notes, status, ids: { appointmentId, orderId } })
  }
}

const moveTo = (status: AppointmentStatus, visit: Visit, cancelReason?: CancelReason) => (act: Act) =>
  changeStatus(act, act.store.linked(appointments, visit.appointmentId), { status, cancelReason })

/**
 * Names no actor, so the owner is the one who takes the payment.
 */
const paying = (visit: Visit, amount?: number): Step => [
  visit.end,
  (act) => pay(act, orderOf(act.store, visit), visit.invoiceId, amount),
]

const arriving = (visit: Visit): Step => [visit.start, moveTo('in_progress', visit), BY.desk]
/**
 * Falls on the same moment as the payment, so it has to be listed after it.
 */
const closing = (visit: Visit): Step => [visit.end, (act) => closeOrder(act, orderOf(act.store, visit))]

export const booked: Story = (visit) => [[madeAt(visit), bookAs('booked', visit), BY.desk]]

/**
 * Goes no further than the arrival, so a past visit told this way stays under way.
 */
export const arrived: Story = (visit) => [...booked(visit), arriving(visit)]

/** The clock decides how far it has got: booked, under way, or paid and closed. */
export const usual: Story = (visit) => [
  // About every third customer books by herself.
  [madeAt(visit), bookAs('booked', visit), Math.floor(visit.start / HOUR) % 3 === 0 ? BY.customer : BY.desk],
  ...(visit.end > visit.now ? [arriving(visit)] : []),
  paying(visit),
  closing(visit),
]

const completed: Story = (visit) => [...arrived(visit), [visit.end, moveTo('completed', visit), BY.desk]]

/**
 * Completed and invoiced at the same moment, with no payment to follow.
 */
export const invoiced: Story = (visit) => [
  ...completed(visit),
  [visit.end, (act) => invoiceOrder(act, orderOf(act.store, visit), visit.invoiceId), BY.desk],
]

/**
 * Leaves out the closing step. Without an amount the whole remainder is paid; leftPartlyPaid pays
 * 500,000 on a rootColour of 1,400,000.
 */
export const paidButOpen =
  (amount?: number): Story =>
  (visit) => [...completed(visit), paying(visit, amount)]

const askedAt = (at: number, visit: Visit): Step => [at, bookAs('pending', visit), BY.customer]

/**
 * Asked half an hour before seeding, whatever the day of the visit, so the request always looks
 * fresh.
 */
export const requested: Story = (visit) => [askedAt(visit.now - HOUR / 2, visit)]

/**
 * The credit is attached at the moment of booking, so this step must stay behind booked, which
 * creates the order. The held credit itself has to be in the store by then.
 */
export const withHeldCredit: Story = (visit) => [
  ...booked(visit),
  [
    madeAt(visit),
    (act) => attachCredit(act, orderOf(act.store, visit), act.store.linked(credits, CREDITS.held.id)),
    BY.desk,
  ],
]

/**
 * The request for the deposit comes in the same moment as the booking, from the system and not
 * from a person.
 */
function depositAsked(at: number, visit: Visit): Step[] {
  return [askedAt(at, visit), [at, (act) => requestDeposit(act, orderOf(act.store, visit)), BY.time]]
}

function receiptSent(at: number, visit: Visit): Step[] {
  const send = (act: Act) => {
    const { deposit } = depositOfVisit(act.store, visit)
    // The picture is dated two minutes before it is sent, thus ten minutes after the booking.
    submitProof(act, deposit, receiptPictureOf(act.store, deposit, act.now - 2 * MINUTE))
  }
  return [...depositAsked(at, visit), [at + 12 * MINUTE, send, BY.customer]]
}

export const awaitingDeposit: Story = (visit) => depositAsked(visit.now - 20 * MINUTE, visit)

/**
 * Asked 50 minutes ago and the receipt sent 38 minutes ago, with no step that answers it.
 */
export const depositToReview: Story = (visit) => receiptSent(visit.now - 50 * MINUTE, visit)

/**
 * Counted back from now: asked at 120 minutes, first receipt at 108, rejected at 60, sent again at
 * 25. The second receipt is left waiting.
 */
export const depositSentTwice: Story = (visit) => {
  const reject = (act: Act) => {
    const { deposit, proof } = depositOfVisit(act.store, visit)
    rejectProof(act, deposit, { proofId: proof.id, reason: 'not_received', note: 'این واریز را در حساب ندیدیم.' })
  }
  const sendAgain = (act: Act) => {
    const { deposit, proof } = depositOfVisit(act.store, visit)
    // Sends the very same picture again, found by the hash of the rejected proof, which is still
    // the latest one. If the blob is gone, nothing is sent.
    const image = act.store.getBlob(proofBlobKey(proof.hash))
    if (image) submitProof(act, deposit, image)
  }
  return [
    ...receiptSent(visit.now - 2 * HOUR, visit),
    [visit.now - HOUR, reject],
    [visit.now - 25 * MINUTE, sendAgain, BY.customer],
  ]
}

/**
 * Verified for the full amount an hour after the booking, 48 minutes after the receipt came in.
 */
export const depositPaid: Story = (visit) => {
  const verify = (act: Act) => {
    const { deposit, proof } = depositOfVisit(act.store, visit)
    verifyProof(act, deposit, { proofId: proof.id, amount: deposit.amount })
  }
  return [...receiptSent(madeAt(visit), visit), [madeAt(visit) + HOUR, verify]]
}

const unanswered: Story = (visit) => [askedAt(madeAt(visit), visit)]

/** How a visit began that ended for this reason, who ended it, and how long after it was made. */
const ENDINGS = {
  by_customer: [booked, BY.customer, DAY],
  by_business: [booked, BY.owner, DAY],
  no_show: [booked, BY.desk, 2 * DAY + HOUR / 2],
  rejected: [unanswered, BY.owner, HOUR],
  expired: [unanswered, BY.time, 12 * HOUR],
  deposit_unpaid: [(visit) => depositAsked(madeAt(visit), visit), BY.time, 3 * HOUR],
} satisfies Record<CancelReason, [Story, Step[2], number]>

export const cancelled =
  (reason: CancelReason, beginning?: Story): Story =>
  (visit) => {
    const [usualBeginning, actor, after] = ENDINGS[reason]
    // The delay counts from the booking even when another beginning is given, so that beginning
    // must be over by then: depositPaid takes one hour, well within the day of by_business. For a
    // past visit, no_show falls half an hour after the start.
    return [...(beginning ?? usualBeginning)(visit), [madeAt(visit) + after, moveTo('cancelled', visit, reason), actor]]
  }

/** Nearly everything that can happen to a visit that ends well. It was first booked for an hour earlier. */
export const eventful: Story = (visit) => {
  const { start, end } = visit
  const onOrder = (at: number, run: (act: Act, order: Stored<Order>) => unknown, actor: Step[2] = BY.desk): Step => [
    at,
    (act) => run(act, orderOf(act.store, visit)),
    actor,
  ]
  const text = (at: number, action: string, title: string) =>
    onOrder(at, (act, order) => noteEvent(act, order, 'sms', action, { title }), BY.time)
  const add = (at: number, { id }: { id: string }) =>
    onOrder(at, (act, order) =>
      addItem(act, order, { service: act.store.linked(services, id), staffId: visit.lines[0]?.staffId }),
    )
  // Relies on new items being added at the end: it finds the updo to remove and later the haircut
  // to reprice.
  const lastItem = ({ items }: Order) => items.at(-1)?.id ?? ''
  const span = { startTime: instantToWire(start), endTime: instantToWire(end) }
  // Issues the voucher and attaches it in one step, before the first payment draws up the invoice.
  const giveVoucher = (act: Act, order: Stored<Order>) => {
    const gift = { kind: 'voucher', title: 'جبران جابه‌جایی نوبت', amount: 150_000 } as const
    attachCredit(act, order, issueCredit(act, act.store.linked(customers, visit.customerId), gift))
  }

  // The shifted copy books the visit an hour early, and its deposit is verified at start minus two
  // days, just when the first text is noted. A day before the visit, reschedule moves it to the
  // real span. At the end 500,000 is paid first, then whatever the same invoice still has open,
  // and closing must stay last.
  return [
    ...depositPaid({ ...visit, start: start - HOUR, end: end - HOUR }),
    text(madeAt(visit), 'sent', 'تأیید نوبت'),
    [start - DAY, (act) => reschedule(act, act.store.linked(appointments, visit.appointmentId), span), BY.desk],
    text(start - DAY, 'sent', 'تغییر زمان نوبت'),
    text(start - 3 * HOUR, 'failed', 'یادآوری نوبت'),
    arriving(visit),
    add(start + 10 * MINUTE, SERVICES.updo),
    onOrder(start + 15 * MINUTE, (act, order) => removeItem(act, order, lastItem(order))),
    add(start + 16 * MINUTE, SERVICES.haircut),
    onOrder(end - 10 * MINUTE, (act, order) => changeItem(act, order, lastItem(order), { price: 550_000 })),
    onOrder(end - 5 * MINUTE, giveVoucher, BY.owner),
    paying(visit, 500_000),
    paying(visit),
    onOrder(end, (act, order) => changeOrderNotes(act, order, 'از رنگ راضی بود. دفعهٔ بعد نیم‌درجه روشن‌تر.'), BY.owner),
    closing(visit),
  ]
}
