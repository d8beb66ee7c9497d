import { isInvoiceVoidable } from '@/features/payments/invoice'
import { refuse } from '../platform/answers'
import type { Store, Stored } from '../platform/store'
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

type Putting = Invoice & { id?: string; createdAt: number }

/** When the last of its money came: a total that falls to what is paid is no payment. */
const lastPaidAt = (store: Store, { id = '', createdAt }: Putting) =>
  Math.max(createdAt, ...store.list(payments, { invoiceId: id, status: 'SUCCESS' }).map(({ paidAt }) => paidAt ?? 0))

/** Stores an invoice with the status that its amounts give it. */
export function putInvoice({ store }: Act, invoice: Putting) {
  const { status, paidAmount, totalAmount } = invoice
  if (status === 'VOID') return store.put(invoices, invoice)
  if (paidAmount >= totalAmount)
    return store.put(invoices, { ...invoice, status: 'PAID', paidAt: lastPaidAt(store, invoice) })
  return store.put(invoices, { ...invoice, status: paidAmount > 0 ? 'PARTIAL_PAID' : 'ISSUED', paidAt: null })
}

export function issueInvoice(act: Act, fields: NewInvoice) {
  return putInvoice(act, {
    kind: 'sale',
    issuedFor: 'sale',
    orderId: null,
    ...fields,
    invoiceNumber: nextInvoiceNumber(act.store, fields.workspaceId),
    status: 'ISSUED',
    paidAmount: 0,
    paidAt: null,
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
  if (amounts.totalAmount < invoice.paidAmount) refuse(409, 'ORDER_TOTAL_BELOW_PAID', INVOICES_COPY.belowPaid)
  putInvoice(act, { ...invoice, ...amounts })
}

/** Whatever has been paid on it: the caller answers for that money. */
export const withdrawInvoice = (act: Act, invoice: Stored<Invoice>, voidReason: string) =>
  putInvoice(act, { ...invoice, status: 'VOID', paidAt: null, voidAt: act.now, voidReason })

export function voidInvoice(act: Act, invoice: Stored<Invoice>, reason: string) {
  if (!isInvoiceVoidable(invoice.status)) refuse(409, 'INVALID_STATUS_TRANSITION', INVOICES_COPY.notVoidable)
  return withdrawInvoice(act, invoice, reason)
}
