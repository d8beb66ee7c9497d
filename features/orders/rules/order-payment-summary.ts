/*
 * Decides from an order and its invoice which payment actions a screen may offer. These are pure
 * checks that accept a missing invoice.
 */
import { getInvoiceRemaining, type Invoice, isInvoicePayable, isInvoiceVoidable } from '@/features/payments/invoice'
import type { Order } from '../order'

type OrderInvoice = Invoice | null | undefined

export const canCollectPayment = (invoice: OrderInvoice) =>
  Boolean(invoice && isInvoicePayable(invoice.status) && getInvoiceRemaining(invoice) > 0)

export const canCloseOrder = (order: Pick<Order, 'isOpen'>, invoice: OrderInvoice) =>
  order.isOpen && invoice?.status === 'PAID'

/**
 * A voided invoice counts as none, so a new one may take its place.
 */
export const canIssueInvoice = (invoice: OrderInvoice) => !invoice || invoice.status === 'VOID'

export const canVoidInvoice = (invoice: OrderInvoice) => isInvoiceVoidable(invoice?.status)
