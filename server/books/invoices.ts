/*
 * Issues, recounts and withdraws invoices. Every write ends in putInvoice, which derives status,
 * paid amount and paid date from the successful payments stored for that invoice, so callers
 * supply amounts and never the paid sum. Payments must therefore be stored before an invoice is
 * recounted. An order has one live invoice at a time: invoiceOrder creates it from the order's
 * totals, and followOrder keeps it in step with them.
 */
import { type InvoiceStatus, isInvoiceVoidable } from '@/features/payments/invoice'
import { refuse } from '../platform/answers'
import type { Stored } from '../platform/store'
import { type Invoice, invoices, liveInvoiceOf, nextInvoiceNumber } from '../records/invoices'
import { type Order, totalsOf } from '../records/orders'
import { payments } from '../records/payments'
import type { Act } from './act'

const INVOICES_COPY = {
  exists: 'این سفارش فاکتور دارد.',
  orderCancelled: 'برای نوبت لغوشده فاکتور صادر نمی‌شود.',
  notVoidable: 'وضعیت این فاکتور عوض نمی‌شود.',
  belowPaid: 'جمع جدید نوبت از پرداخت‌شدهٔ فاکتور کمتر می‌شود.',
}

type Amounts = Pick<Invoice, 'subtotalAmount' | 'discountAmount' | 'taxAmount' | 'totalAmount'>

type NewInvoice = Amounts &
  Pick<Invoice, 'workspaceId' | 'customerId'> &
  Partial<Pick<Stored<Invoice>, 'id' | 'orderId' | 'kind' | 'issuedFor'>>

/**
 * Leaves out paidAmount and paidAt because putInvoice works them out; a whole stored invoice fits
 * as well, and its old values are overwritten.
 */
type Putting = Omit<Invoice, 'paidAmount' | 'paidAt'> & { id?: string; createdAt: number }

function statusOf({ status, totalAmount }: Putting, paidAmount: number): InvoiceStatus {
  // Void is final: unwindMoney recounts a withdrawn invoice after moving its payment away, and
  // that must not bring it back to life.
  if (status === 'VOID') return status
  // For a total of 100, payments of 100 or more give PAID, 40 gives PARTIAL_PAID and 0 gives
  // ISSUED. A total of 0 is PAID at once, with no payment.
  if (paidAmount >= totalAmount) return 'PAID'
  return paidAmount > 0 ? 'PARTIAL_PAID' : 'ISSUED'
}

/** Stores an invoice with what its payments make of it. It is dated by the last of them, not by a change of its total. */
export function putInvoice({ store }: Act, invoice: Putting) {
  const received = store.list(payments, { invoiceId: invoice.id ?? '', status: 'SUCCESS' })
  const paidAmount = received.reduce((sum, { amount }) => sum + amount, 0)
  const status = statusOf(invoice, paidAmount)
  // Starting from createdAt gives an invoice with no payments a date, and keeps the date from
  // falling before the invoice itself.
  const lastPaidAt = Math.max(invoice.createdAt, ...received.map(({ paidAt }) => paidAt ?? 0))
  return store.put(invoices, { ...invoice, status, paidAmount, paidAt: status === 'PAID' ? lastPaidAt : null })
}

/** Call it after a payment has succeeded, been refunded or moved. */
export const recountInvoice = (act: Act, invoiceId: string) => putInvoice(act, act.store.linked(invoices, invoiceId))

export function issueInvoice(act: Act, fields: NewInvoice) {
  // The defaults above the spread can be replaced by the caller; the number, status and dates
  // below it cannot.
  return putInvoice(act, {
    kind: 'sale',
    issuedFor: 'sale',
    orderId: null,
    ...fields,
    invoiceNumber: nextInvoiceNumber(act.store, fields.workspaceId),
    status: 'ISSUED',
    voidAt: null,
    voidReason: null,
    createdAt: act.now,
  })
}

/** The amounts of an invoice over one sum. */
export const plainly = (totalAmount: number): Amounts => ({
  subtotalAmount: totalAmount,
  discountAmount: 0,
  taxAmount: 0,
  totalAmount,
})

export function invoiceAmountsOf(order: Order): Amounts {
  const { subtotal, ...amounts } = totalsOf(order)
  return { subtotalAmount: subtotal, ...amounts }
}

export function invoiceOrder(act: Act, order: Stored<Order>, id?: string) {
  // Since only a live invoice blocks, an order whose invoice was withdrawn can be invoiced anew.
  if (liveInvoiceOf(act.store, order.id)) refuse(409, 'ORDER_INVOICE_EXISTS', INVOICES_COPY.exists)
  if (order.orderStatus === 'cancelled') refuse(409, 'ORDER_CANCELLED', INVOICES_COPY.orderCancelled)
  const { workspaceId, customerId } = order
  return issueInvoice(act, { id, workspaceId, customerId, orderId: order.id, ...invoiceAmountsOf(order) })
}

/** Brings an order's invoice up to the order's present totals. */
export function followOrder(act: Act, order: Stored<Order>) {
  const invoice = liveInvoiceOf(act.store, order.id)
  if (!invoice) return
  const amounts = invoiceAmountsOf(order)
  // A new total equal to the paid sum is allowed and turns the invoice PAID. Anything lower would
  // leave money on it that no total covers.
  if (amounts.totalAmount < invoice.paidAmount) refuse(409, 'ORDER_TOTAL_BELOW_PAID', INVOICES_COPY.belowPaid)
  putInvoice(act, { ...invoice, ...amounts })
}

/** Whatever has been paid on it: the caller answers for that money. */
export const withdrawInvoice = (act: Act, invoice: Stored<Invoice>, voidReason: string) =>
  putInvoice(act, { ...invoice, status: 'VOID', voidAt: act.now, voidReason })

export function voidInvoice(act: Act, invoice: Stored<Invoice>, reason: string) {
  // This check is what sets the direct void apart from withdrawInvoice, which other flows call
  // whatever the status.
  if (!isInvoiceVoidable(invoice.status)) refuse(409, 'INVALID_STATUS_TRANSITION', INVOICES_COPY.notVoidable)
  return withdrawInvoice(act, invoice, reason)
}
