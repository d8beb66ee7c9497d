/*
 * Takes a payment on a workspace's invoice from request to receipt. A payment is created PENDING;
 * starting it either receives the money at once or opens a gateway session and marks it
 * PROCESSING, and the session's verdict later makes it SUCCESS or FAILED. What is due is checked
 * at creation, again at the start and again at the verdict, because other payments or a
 * cancellation can come in between. State lives in the store: a change is a new record put in
 * place of the old one.
 */
import { toPersianDigits } from '@/core/digits'
import { isInvoicePayable } from '@/features/payments/invoice'
import { isOfflineSettlementPaymentMethod, isOnlineGatewayPaymentMethod } from '@/features/payments/payment-method'
import type { PaymentStartBody } from '@/features/payments/workspace-payment'
import { refuse } from '../platform/answers'
import { newId } from '../platform/ids'
import type { Store, Stored } from '../platform/store'
import type { GatewaySession } from '../records/gateway-sessions'
import { type Invoice, invoices, remainingOf } from '../records/invoices'
import { orders } from '../records/orders'
import { hasCredentials, type PaymentMethod, paymentMethods } from '../records/payment-methods'
import { type Payment, payments } from '../records/payments'
import { workspaces } from '../records/workspaces'
import { type Act, noteEvent } from './act'
import { openGatewaySession, type TakeVerdict } from './gateway'
import { recountInvoice } from './invoices'
import { spendCredit } from './order-credit'

export const PAYMENTS_COPY = {
  notPayable: 'این فاکتور پرداخت‌شدنی نیست.',
  badAmount: 'مبلغ پرداخت درست نیست.',
  forbiddenMethod: 'این روش پرداخت برای این کار نیست.',
  noGateway: 'به درگاه پرداخت وصل نشدیم. دوباره امتحان کنید.',
  over: 'این پرداخت دیگر انجام نمی‌شود.',
  refusedByBank: 'پرداخت در درگاه انجام نشد.',
  noLongerDue: 'این مبلغ دیگر از فاکتور باقی نمانده بود.',
  invoice: (invoiceNumber: string) => `فاکتور ${toPersianDigits(invoiceNumber)}`,
}

/** Only the owner says that money has arrived in person. */
const isOwnersMethod = (method: PaymentMethod) =>
  isOfflineSettlementPaymentMethod(method) || method.checkoutVisibility === 'WORKSPACE_OWNER'

function requireMethod({ actor }: Act, method: PaymentMethod) {
  // Two separate bars: an inactive method is refused even to the owner, and an active owner's
  // method is refused to other actors.
  if (!method.isActive || (isOwnersMethod(method) && actor.kind !== 'owner'))
    refuse(422, 'PAYMENT_METHOD_FORBIDDEN', PAYMENTS_COPY.forbiddenMethod)
}

/**
 * An order that is not found does not block payment; only one found as cancelled does.
 */
const takesPayments = (store: Store, { status, orderId }: Invoice) =>
  isInvoicePayable(status) && store.get(orders, orderId)?.orderStatus !== 'cancelled'

function requireDue(store: Store, invoice: Invoice, amount: number) {
  if (!takesPayments(store, invoice)) refuse(409, 'INVOICE_NOT_PAYABLE', PAYMENTS_COPY.notPayable)
  // With 300,000 remaining, 300,000 passes, while 300,001, 0 and 0.5 are refused.
  if (!Number.isInteger(amount) || amount <= 0 || amount > remainingOf(invoice))
    refuse(422, 'INVALID_PAYMENT_AMOUNT', PAYMENTS_COPY.badAmount)
}

/**
 * Checks nothing itself, so callers test method and amount first. Platform payments are built from
 * it too.
 */
export const newPayment = (
  act: Act,
  invoice: { id: string; workspaceId: string },
  paymentMethodId: string,
  amount: number,
) => ({
  workspaceId: invoice.workspaceId,
  invoiceId: invoice.id,
  paymentMethodId,
  amount,
  status: 'PENDING' as const,
  note: null,
  failedReason: null,
  paidAt: null,
  transactions: [],
  createdAt: act.now,
})

/**
 * The new attempt goes last and earlier ones stay, because isLatestAttempt reads the last entry.
 * The session's id is kept as `authority`, which is how a verdict finds its attempt again.
 */
export const withAttempt = (payment: Stored<Payment>, session: Stored<GatewaySession>): Stored<Payment> => ({
  ...payment,
  status: 'PROCESSING',
  failedReason: null,
  transactions: [...payment.transactions, { id: newId(), referenceNumber: null, authority: session.id }],
})

/** An older page of the same payment may still be open in another tab: only the latest attempt counts. */
export const isLatestAttempt = ({ status, transactions }: Payment, session: Stored<GatewaySession>) =>
  status === 'PROCESSING' && transactions.at(-1)?.authority === session.id

/**
 * Matches by session id, so the reference number lands on the attempt that earned it and the
 * others keep theirs.
 */
export const withReference = (payment: Stored<Payment>, { id, referenceNumber }: Stored<GatewaySession>) => ({
  ...payment,
  transactions: payment.transactions.map((one) => (one.authority === id ? { ...one, referenceNumber } : one)),
})

/** The money has arrived. Every way of paying ends here. */
export function receivePayment(act: Act, due: Payment & { id?: string; createdAt: number }) {
  // Stored before the recount, which is handed just the invoice's id and so has to find this
  // payment in the store.
  const payment = act.store.put(payments, { ...due, status: 'SUCCESS', failedReason: null, paidAt: act.now })
  const order = act.store.get(orders, recountInvoice(act, payment.invoiceId).orderId)
  if (order) {
    noteEvent(act, order, 'payment', 'started', { amount: payment.amount })
    spendCredit(act, order)
  }
  return payment
}

/** What a customer was asked to pay through a gateway, on her own page, and has not begun to. */
export const openRequestsOf = (store: Store, of: { workspaceId: string; invoiceId?: string }) =>
  store
    .list(payments, { ...of, status: 'PENDING' })
    .filter(({ paymentMethodId }) => isOnlineGatewayPaymentMethod(store.linked(paymentMethods, paymentMethodId)))

/** Requests that ask for more than is due give way to the newest: only one of them could be paid. */
function withdrawRequests({ store }: Act, invoice: Stored<Invoice>, amount: number) {
  // Read before the new request is stored, so `open` holds the older ones and `amount` is added
  // once. With 500,000 remaining, an open 300,000 and a new 250,000 make 550,000, so the older is
  // cancelled; a new 200,000 would leave both standing.
  const open = openRequestsOf(store, { workspaceId: invoice.workspaceId, invoiceId: invoice.id })
  const asked = open.reduce((sum, request) => sum + request.amount, amount)
  if (asked <= remainingOf(invoice)) return
  for (const request of open) store.put(payments, { ...request, status: 'CANCELLED' })
}

/** It has no effect on the invoice until it is started. */
export function createPayment(
  act: Act,
  invoice: Stored<Invoice>,
  method: Stored<PaymentMethod>,
  amount: number,
  id?: string,
) {
  requireMethod(act, method)
  requireDue(act.store, invoice, amount)
  // Comes after the checks, so a refused request cancels nothing. A payment by another method
  // leaves open requests alone.
  if (isOnlineGatewayPaymentMethod(method)) withdrawRequests(act, invoice, amount)
  return act.store.put(payments, { ...newPayment(act, invoice, method.id, amount), id })
}

/**
 * Receives a request without a gateway session. What is due is checked again, as the invoice may
 * have changed since the request was made; the method and the request's status are not looked at
 * here.
 */
export function payRequest(act: Act, request: Stored<Payment>) {
  requireDue(act.store, act.store.linked(invoices, request.invoiceId), request.amount)
  return receivePayment(act, request)
}

/**
 * An empty note becomes null and an empty reference number gives no transaction. `authority` is
 * null because no gateway session stands behind it.
 */
const detailsOf = ({ referenceNumber, note }: PaymentStartBody) => ({
  note: note || null,
  transactions: referenceNumber ? [{ id: newId(), referenceNumber, authority: null }] : [],
})

/** A start is repeated when its answer was lost, perhaps with a corrected number or note. */
function withDetails(act: Act, payment: Stored<Payment>, method: PaymentMethod, details: PaymentStartBody) {
  if (!isOfflineSettlementPaymentMethod(method) || !(details.note || details.referenceNumber)) return payment
  requireMethod(act, method)
  return act.store.put(payments, { ...payment, ...detailsOf(details) })
}

/** In person the money is received at once; a gateway's payment gets a session. A paid one stays as it is. */
export function startPayment(act: Act, payment: Stored<Payment>, details: PaymentStartBody = {}) {
  const { store } = act
  const method = store.linked(paymentMethods, payment.paymentMethodId)
  const invoice = store.linked(invoices, payment.invoiceId)
  // Must come before requireDue: this payment is already counted in the invoice, so a repeated
  // start would be refused for an amount no longer due.
  if (payment.status === 'SUCCESS') return { payment: withDetails(act, payment, method, details) }
  // PENDING, PROCESSING, FAILED and CANCELLED payments go on from here, so a failed one can be
  // tried again under the same id.
  if (payment.status === 'REFUNDED') refuse(409, 'PAYMENT_NOT_STARTABLE', PAYMENTS_COPY.over)
  requireMethod(act, method)
  requireDue(store, invoice, payment.amount)

  if (isOfflineSettlementPaymentMethod(method))
    return { payment: receivePayment(act, { ...payment, ...detailsOf(details) }) }

  // Asked before the session is opened, so a method without credentials leaves no session behind.
  if (!hasCredentials(method)) refuse(422, 'GATEWAY_INITIATE_FAILED', PAYMENTS_COPY.noGateway)
  const session = openGatewaySession(act, {
    workspaceId: payment.workspaceId,
    purpose: 'workspaceInvoice',
    paymentId: payment.id,
    payee: store.linked(workspaces, payment.workspaceId).name,
    description: PAYMENTS_COPY.invoice(invoice.invoiceNumber),
    amount: payment.amount,
    returnUrl: details.returnUrl ?? '',
  })
  // Starting again while PROCESSING appends another attempt, and the verdict of the earlier
  // session then no longer counts.
  return { payment: store.put(payments, withAttempt(payment, session)), session }
}

export const takeInvoiceVerdict: TakeVerdict = (act, session) => {
  const { store } = act
  const { paymentId, status } = session
  const payment = store.linked(payments, paymentId)
  // Also makes a repeated verdict harmless: after the first one the payment is no longer
  // PROCESSING.
  if (!isLatestAttempt(payment, session)) return false

  const invoice = store.linked(invoices, payment.invoiceId)
  // The invoice may have changed while the customer was at the bank. If 200,000 was asked and a
  // cash payment has left 150,000, the payment fails with `noLongerDue` although the verdict is
  // `paid`.
  const isDue = takesPayments(store, invoice) && payment.amount <= remainingOf(invoice)
  if (status !== 'paid' || !isDue) {
    const failedReason = status === 'paid' ? PAYMENTS_COPY.noLongerDue : PAYMENTS_COPY.refusedByBank
    store.put(payments, { ...payment, status: 'FAILED', failedReason })
    return false
  }
  // The reference goes in before receipt, so both are stored in one write.
  receivePayment(act, withReference(payment, session))
  return true
}
