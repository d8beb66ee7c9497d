// What decides a booking that waits for its deposit: the owner's word on a receipt, or the end of the window.

import type { ProofRejectBody } from '@/features/payments/deposit'
import { PROOF_REJECT_REASON_LABELS } from '@/features/payments/deposit-labels'
import { MINUTE } from '../platform/clock'
import type { Stored } from '../platform/store'
import { appointmentOf } from '../records/appointments'
import { type Deposit, deposits, type Proof } from '../records/deposits'
import { liveInvoiceOf, remainingOf } from '../records/invoices'
import { orders } from '../records/orders'
import type { Act } from './act'
import { changeStatus } from './appointments'
import { textCustomer } from './customer-texts'
import { moveDeposit, refuseDeposit } from './deposits'
import { invoiceOrder, putInvoice } from './invoices'
import { newPayment, receivePayment } from './payments'

/**
 * Returns a changed copy and stores nothing; the callers pass it on to moveDeposit, which does the
 * storing. A proof that is unknown or already decided is refused, so a second decision on the same
 * receipt fails.
 */
function withDecision(deposit: Stored<Deposit>, proofId: string, decision: Partial<Proof>): Stored<Deposit> {
  if (!deposit.proofs.some(({ id, status }) => id === proofId && status === 'pending_review'))
    refuseDeposit(409, 'PROOF_NOT_PENDING')
  const proofs = deposit.proofs.map((proof) => (proof.id === proofId ? { ...proof, ...decision } : proof))
  return { ...deposit, proofs }
}

/** The money has been seen: it is paid on the order's invoice, and the visit is confirmed. */
export function verifyProof(
  act: Act,
  deposit: Stored<Deposit>,
  { proofId, amount, acceptShortfall }: { proofId: string; amount: number; acceptShortfall?: boolean },
) {
  const { store } = act
  const accepted = withDecision(deposit, proofId, { status: 'accepted' })
  // With 200,000 asked and 150,000 seen, this refuses unless the shortfall is accepted. A larger
  // sum than the deposit is fine up to what remains on the invoice.
  if (amount < deposit.amount && !acceptShortfall) refuseDeposit(422, 'DEPOSIT_SHORTFALL')
  const order = store.linked(orders, deposit.orderId)
  // An order may already have a live invoice, and invoiceOrder would refuse a second one.
  const due = liveInvoiceOf(store, order.id) ?? invoiceOrder(act, order)
  if (amount > remainingOf(due)) refuseDeposit(422, 'OVERPAY_REJECTED')

  // The mark stays until applyDeposit turns the invoice into an ordinary sale after the visit.
  const invoice = putInvoice(act, { ...due, issuedFor: 'deposit' })
  const payment = receivePayment(act, newPayment(act, invoice, deposit.paymentMethodId, amount))
  // The payment's id is kept on the deposit because unwindMoney and refundDeposit find the money
  // through it.
  const paid = moveDeposit(act, { ...accepted, paymentId: payment.id }, 'paid')
  // clearDepositForConfirming refuses a deposit still under review; by now this one is stored as
  // paid and passes that check.
  changeStatus(act, appointmentOf(store, order), { status: 'booked' })
  return paid
}

/** The customer is told why, and has a whole window again to send another receipt. */
export function rejectProof(act: Act, deposit: Stored<Deposit>, { proofId, reason, note }: ProofRejectBody) {
  const rejected = withDecision(deposit, proofId, { status: 'rejected', rejectReason: reason, rejectNote: note })
  // The window comes from the snapshot taken at the request, so later changes of the settings do
  // not touch it. With 60 minutes, a rejection at 14:10 moves the due time to 15:10.
  const dueAt = act.now + deposit.policySnapshot.paymentWindowMinutes * MINUTE
  const waiting = moveDeposit(act, { ...rejected, dueAt }, 'awaiting_payment', { reason, proofId })
  // The reason "other" has no label worth sending, so only the note remains; a missing note is
  // dropped too.
  const why = [reason !== 'other' && PROOF_REJECT_REASON_LABELS[reason], note].filter(Boolean).join('\n')
  textCustomer(act, act.store.linked(orders, deposit.orderId), 'proofRejected', why)
  return waiting
}

/**
 * Only deposits awaiting payment are listed: a receipt under review keeps its booking alive even
 * past the due time.
 */
export function expireDeposits(act: Act, workspaceId: string) {
  const { store } = act
  for (const { orderId, dueAt } of store.list(deposits, { status: 'awaiting_payment', workspaceId })) {
    if (dueAt > act.now) continue
    const appointment = appointmentOf(store, store.linked(orders, orderId))
    // The act is dated at the due time, not at the run: a window that ended at 12:00 and is found
    // at 12:20 is cancelled as of 12:00. The reason makes unwindMoney mark the deposit expired
    // instead of cancelled.
    changeStatus({ ...act, now: dueAt }, appointment, { status: 'cancelled', cancelReason: 'deposit_unpaid' })
  }
}
