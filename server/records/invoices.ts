import type { InvoiceStatus } from '@/features/payments/invoice'
import { defineKind, type Store } from '../platform/store'

/** A workspace's invoice to a customer. Money is whole toman. */
export interface Invoice {
  workspaceId: string
  invoiceNumber: string
  status: InvoiceStatus
  kind: 'sale' | 'cancellation_fee'
  /** "deposit" once a booking deposit stands on it. */
  issuedFor: 'sale' | 'deposit'
  /** Null for an invoice with amounts typed by hand. */
  orderId: string | null
  customerId: string | null
  subtotalAmount: number
  discountAmount: number
  taxAmount: number
  totalAmount: number
  /** The sum of its successful payments. */
  paidAmount: number
  paidAt: number | null
  voidAt: number | null
  voidReason: string | null
}

export const invoices = defineKind<Invoice>('invoice', { missing: ['INVOICE_NOT_FOUND', 'فاکتور پیدا نشد.'] })

export const nextInvoiceNumber = (store: Store, workspaceId: string) =>
  String(50_000 + store.next(`invoices/${workspaceId}`))

export const remainingOf = ({ totalAmount, paidAmount }: Invoice) => totalAmount - paidAmount

/** An order has one invoice at most that is not voided. */
export const liveInvoiceOf = (store: Store, orderId: string) =>
  store.list(invoices, { orderId }).find(({ status }) => status !== 'VOID')
