// Invoices, payments and deposits as the panel reads them, on their own and inside an order.

import { instantToWire } from '@/core/dates/tehran'
import type { Deposit as DepositAnswer, DepositProof } from '@/features/payments/deposit'
import type { Invoice as InvoiceAnswer } from '@/features/payments/invoice'
import type { WorkspacePayment } from '@/features/payments/workspace-payment'
import type { Store, Stored } from '../platform/store'
import { customers } from '../records/customers'
import type { Deposit, Proof } from '../records/deposits'
import { type Invoice, remainingOf } from '../records/invoices'
import { orders } from '../records/orders'
import { paymentMethods } from '../records/payment-methods'
import { type Payment, payments } from '../records/payments'
import { wireOrNull } from './wire-times'

/**
 * The record's fields go out under their own names, so a field newly added to the invoice record
 * reaches the panel as well, unless it is taken out in the first line.
 */
export function invoiceAnswer(store: Store, invoice: Stored<Invoice>): InvoiceAnswer {
  // createdAt is held back because it leaves as issuedAt, and updatedAt does not leave at all. The
  // stored paidAt and voidAt are still among the fields, so the spread has to come first for their
  // wire forms to replace them.
  const { createdAt, updatedAt: _, ...fields } = invoice
  // An order or a customer that the store does not find becomes null in the answer; the invoice is
  // still given.
  const order = store.get(orders, invoice.orderId)
  const customer = store.get(customers, invoice.customerId)
  return {
    ...fields,
    order: order ? { orderNumber: order.orderNumber } : null,
    customer: customer ? { firstName: customer.firstName, lastName: customer.lastName } : null,
    remainingAmount: remainingOf(invoice),
    issuedAt: instantToWire(createdAt),
    paidAt: wireOrNull(invoice.paidAt),
    voidAt: wireOrNull(invoice.voidAt),
  }
}

/**
 * The fields come back without the invoice's id, so it is added here under the name this answer
 * uses for it.
 */
export const paymentAnswer = (store: Store, payment: Stored<Payment>): WorkspacePayment => ({
  ...paymentFields(payment, store.linked(paymentMethods, payment.paymentMethodId)),
  invoiceWorkspaceId: payment.invoiceId,
})

/** All of a payment's answer but the invoice, whose field depends on who issued it. */
export function paymentFields(
  { invoiceId: _, ...payment }: Stored<Payment>,
  { type, name }: NonNullable<WorkspacePayment['paymentMethod']>,
): WorkspacePayment {
  // The spread stands first, so that the wire times replace the stored instants of the same names.
  // Only type and name of the method are copied, which keeps the rest of its record out of the
  // answer.
  return {
    ...payment,
    paymentMethod: { type, name },
    createdAt: instantToWire(payment.createdAt),
    updatedAt: instantToWire(payment.updatedAt),
    paidAt: wireOrNull(payment.paidAt),
  }
}

export function proofAnswer({ id, status, rejectReason, rejectNote, createdAt }: Proof): DepositProof {
  return { id, status, rejectReason, rejectNote, createdAt: instantToWire(createdAt) }
}

/** While money above a forfeited deposit waits to be given back, that money is what the status speaks of. */
export const depositSummary = (store: Store, deposit: Stored<Deposit>) => ({
  id: deposit.id,
  status: deposit.status,
  amount: deposit.amount,
  receivedAmount: store.get(payments, deposit.surplusPaymentId ?? deposit.paymentId)?.amount ?? null,
  dueAt: instantToWire(deposit.dueAt),
})

export function depositAnswer(store: Store, deposit: Stored<Deposit>): DepositAnswer {
  // Converted once for both uses: the last of them is also latestProof, so the record has to keep
  // its proofs oldest first. Without proofs the list is empty and latestProof is null.
  const proofs = deposit.proofs.map(proofAnswer)
  return {
    ...depositSummary(store, deposit),
    resolvedAt: wireOrNull(deposit.resolvedAt),
    proofs,
    latestProof: proofs.at(-1) ?? null,
    refunds: deposit.refunds.map((refund) => ({ ...refund, createdAt: instantToWire(refund.createdAt) })),
    paymentId: deposit.paymentId,
    policySnapshot: deposit.policySnapshot,
  }
}
