// A booking's deposit from the request to its end. What a deposit does to the visit itself is in deposit-review.ts.

import { createHash } from 'node:crypto'
import { tehranNow } from '@/core/dates/tehran'
import { parseJalaliDateTime } from '@/core/dates/wire'
import type { CancelReason } from '@/features/calendar/appointment-status'
import {
  type DepositRefundBody,
  type DepositStatus,
  forfeitedSum,
  isDepositBlockingConfirm,
} from '@/features/payments/deposit'
import { depositCancelOutcome } from '@/features/payments/deposit-cancel-outcome'
import { DEPOSIT_ERROR_MESSAGES, type DepositErrorCode } from '@/features/payments/deposit-errors'
import { computeDepositAmount } from '@/features/payments/deposit-settings'
import { isWithinForgiveWindow } from '@/features/payments/deposit-times'
import { refuse } from '../platform/answers'
import { MINUTE } from '../platform/clock'
import { newId } from '../platform/ids'
import type { Stored } from '../platform/store'
import { appointmentOf } from '../records/appointments'
import { depositSettingsOf } from '../records/deposit-settings'
import { type Deposit, depositOf, deposits, type Proof, proofBlobKey } from '../records/deposits'
import { type Invoice, liveInvoiceOf } from '../records/invoices'
import type { OrderEvent } from '../records/order-histories'
import { type Order, orders, totalsOf } from '../records/orders'
import { depositCardOf } from '../records/payment-methods'
import { type Payment, payments } from '../records/payments'
import { type Act, noteEvent } from './act'
import { textCustomer } from './customer-texts'
import { issueInvoice, plainly, putInvoice, recountInvoice, withdrawInvoice } from './invoices'
import { announceReceipt } from './team-notices'

const VOID_REASONS = { visitCancelled: 'نوبت لغو شد', feeForgiven: 'حق لغو بخشیده شد' }

const UNRESOLVED: DepositStatus[] = ['awaiting_payment', 'under_review', 'paid', 'refund_pending']

export function refuseDeposit(status: 403 | 409 | 422, code: DepositErrorCode, details?: object): never {
  refuse(status, code, DEPOSIT_ERROR_MESSAGES[code], details)
}

export function moveDeposit(
  act: Act,
  deposit: Deposit & { id?: string; createdAt: number },
  status: DepositStatus,
  details?: OrderEvent['details'],
) {
  noteEvent(act, { id: deposit.orderId, workspaceId: deposit.workspaceId }, 'deposit', status, details)
  return act.store.put(deposits, { ...deposit, status, resolvedAt: UNRESOLVED.includes(status) ? null : act.now })
}

/** What the policy asks for a booking of this price, and to which card; null for nothing. */
export function depositTermsOf({ store }: Act, workspaceId: string, price: number) {
  const settings = depositSettingsOf(store, workspaceId)
  const card = depositCardOf(store, workspaceId)
  const amount = computeDepositAmount(settings, price)
  return settings.enabled && card && amount ? { settings, card, amount } : null
}

export function requestDeposit(act: Act, order: Stored<Order>) {
  const terms = depositTermsOf(act, order.workspaceId, totalsOf(order).totalAmount)
  if (!terms) refuseDeposit(409, 'DEPOSIT_NOT_ELIGIBLE')
  const { refundableUntilHours, lateCancelOutcome, paymentWindowMinutes } = terms.settings
  const asked = {
    workspaceId: order.workspaceId,
    orderId: order.id,
    status: 'awaiting_payment' as const,
    amount: terms.amount,
    dueAt: act.now + paymentWindowMinutes * MINUTE,
    resolvedAt: null,
    paymentMethodId: terms.card.id,
    paymentId: null,
    proofs: [],
    refunds: [],
    policySnapshot: { refundableUntilHours, lateCancelOutcome, paymentWindowMinutes },
    createdAt: act.now,
  }
  const deposit = moveDeposit(act, asked, asked.status)
  textCustomer(act, order, 'depositRequested')
  return deposit
}

export function submitProof(act: Act, deposit: Stored<Deposit>, image: { type: string; bytes: Uint8Array }) {
  if (deposit.status !== 'awaiting_payment') refuseDeposit(409, 'INVALID_STATUS_TRANSITION')
  const hash = createHash('sha256').update(image.bytes).digest('hex')
  act.store.putBlob(proofBlobKey(hash), image.type, image.bytes)
  const proof: Proof = {
    id: newId(),
    status: 'pending_review',
    hash,
    isLate: act.now > deposit.dueAt,
    createdAt: act.now,
  }
  announceReceipt(act, appointmentOf(act.store, act.store.linked(orders, deposit.orderId)))
  return moveDeposit(act, { ...deposit, proofs: [...deposit.proofs, proof] }, 'under_review')
}

/** A request is not confirmed over an open deposit, unless that is waived. */
export function clearDepositForConfirming(act: Act, order: Stored<Order>, waive: boolean) {
  const deposit = depositOf(act.store, order)
  if (deposit?.status === 'under_review') refuseDeposit(409, 'DEPOSIT_UNDER_REVIEW')
  if (deposit?.status !== 'awaiting_payment') return
  if (!waive) refuseDeposit(409, 'DEPOSIT_REQUIRED')
  moveDeposit(act, deposit, 'waived')
}

/** The visit has taken place: a paid deposit is now part of its price, and its invoice one like any other. */
export function applyDeposit(act: Act, order: Stored<Order>) {
  const deposit = depositOf(act.store, order)
  if (isDepositBlockingConfirm(deposit?.status)) refuseDeposit(409, 'DEPOSIT_ACTIVE', { status: deposit?.status })
  if (deposit?.status !== 'paid') return
  moveDeposit(act, deposit, 'applied')
  const invoice = liveInvoiceOf(act.store, order.id)
  if (invoice) putInvoice(act, { ...invoice, issuedFor: 'sale' })
}

/** A cancelled visit owes nothing more: its invoice ends at the money that was kept. */
const endAtPaid = (act: Act, invoice: Stored<Invoice>) =>
  putInvoice(act, { ...invoice, ...plainly(invoice.paidAmount) })

/** Parts the money above a forfeited deposit from it: that is owed to the customer, like a deposit to be refunded. */
function forfeit(act: Act, deposit: Stored<Deposit>, received: Stored<Payment>) {
  const { store } = act
  const amount = forfeitedSum({ amount: deposit.amount, receivedAmount: received.amount })
  const forfeited = moveDeposit(act, deposit, 'forfeited')
  if (amount === received.amount) return received
  const surplus = store.put(payments, { ...received, id: newId(), amount: received.amount - amount })
  moveDeposit(act, { ...forfeited, surplusPaymentId: surplus.id }, 'refund_pending')
  return store.put(payments, { ...received, amount })
}

/**
 * What a cancellation does to the money. The invoice is withdrawn, and a forfeited deposit moves to an invoice of its
 * own; but an invoice with other payments stands, for that money was really taken and nothing here gives it back.
 */
export function unwindMoney(act: Act, order: Stored<Order>, reason: CancelReason, startTime: string) {
  const { store } = act
  const deposit = depositOf(store, order)
  const outcome = depositCancelOutcome({
    status: deposit?.status,
    reason,
    startTime: parseJalaliDateTime(startTime),
    snapshot: deposit?.policySnapshot,
    now: tehranNow(act.now),
  })
  if (outcome === 'blocked') refuseDeposit(409, 'DEPOSIT_UNDER_REVIEW')
  const paid = store.get(payments, deposit?.paymentId)
  if (deposit && outcome === 'release') moveDeposit(act, deposit, reason === 'deposit_unpaid' ? 'expired' : 'cancelled')
  if (deposit && outcome === 'refund') moveDeposit(act, deposit, 'refund_pending')
  const fee = deposit && paid && outcome === 'forfeit' ? forfeit(act, deposit, paid) : null

  const invoice = liveInvoiceOf(store, order.id)
  if (!invoice) return
  if (invoice.paidAmount > (paid?.amount ?? 0)) {
    endAtPaid(act, invoice)
    return
  }
  withdrawInvoice(act, invoice, VOID_REASONS.visitCancelled)
  if (!fee) return

  const { workspaceId, customerId, orderId } = invoice
  const feeInvoice = issueInvoice(act, {
    workspaceId,
    customerId,
    orderId,
    kind: 'cancellation_fee',
    issuedFor: 'deposit',
    ...plainly(fee.amount),
  })
  store.put(payments, { ...fee, invoiceId: feeInvoice.id })
  recountInvoice(act, invoice.id)
  recountInvoice(act, feeInvoice.id)
}

/**
 * Records that the deposit was given back: one that was owed, or a forfeited one that is forgiven. When only the money
 * above it was owed, the deposit stays forfeited, and is forgiven in so many words only: the second of two people who
 * record the same refund must not give the fee away.
 */
export function refundDeposit(act: Act, deposit: Stored<Deposit>, { forgive }: DepositRefundBody) {
  const { store, now } = act
  const { status, surplusPaymentId } = deposit
  const mayForgive = status === 'forfeited' && (forgive || deposit.refunds.length === 0)
  if (status !== 'refund_pending' && !mayForgive) refuseDeposit(409, 'DEPOSIT_NOT_REFUNDABLE')
  if (deposit.resolvedAt !== null && !isWithinForgiveWindow(tehranNow(deposit.resolvedAt), tehranNow(now)))
    refuseDeposit(409, 'DEPOSIT_FORGIVE_EXPIRED')

  const { invoiceId, amount } = store.put(payments, {
    ...store.linked(payments, surplusPaymentId ?? deposit.paymentId ?? ''),
    status: 'REFUNDED',
  })
  const invoice = recountInvoice(act, invoiceId)
  if (invoice.kind === 'cancellation_fee') withdrawInvoice(act, invoice, VOID_REASONS.feeForgiven)
  else if (invoice.status !== 'VOID') endAtPaid(act, invoice)
  const refunds = [...deposit.refunds, { id: newId(), amount, createdAt: now }]
  const refunded = moveDeposit(act, { ...deposit, surplusPaymentId: null, refunds }, 'refunded')
  return surplusPaymentId ? store.put(deposits, { ...refunded, status: 'forfeited' }) : refunded
}
