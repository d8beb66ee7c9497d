import { type AmountValue, readAmount } from '@/kit/format/numbers'

export const INVOICE_STATUSES = ['ISSUED', 'PARTIAL_PAID', 'PAID', 'VOID'] as const

export type InvoiceStatus = (typeof INVOICE_STATUSES)[number]

/** The workspace's invoice to a customer. Dates are wire texts. */
export interface Invoice {
  id: string
  invoiceNumber: string
  status: InvoiceStatus
  /** "cancellation_fee" marks the invoice of a forfeited deposit. */
  kind?: string | null
  /** "deposit" marks an invoice that was issued for a booking deposit. */
  issuedFor?: string | null
  /** None for an invoice that stands alone. */
  orderId?: string | null
  order?: { orderNumber: string } | null
  customer?: { firstName: string; lastName: string } | null
  subtotalAmount: AmountValue
  discountAmount: AmountValue
  taxAmount: AmountValue
  totalAmount: AmountValue
  paidAmount?: AmountValue
  remainingAmount?: AmountValue
  issuedAt?: string | null
  paidAt?: string | null
  voidAt?: string | null
}

export interface InvoicePage {
  invoices: Invoice[]
  pagination: { page: number; pages: number; hasPrev: boolean; hasNext: boolean } | null
}

/** The invoice of an order takes its customer and its amounts from the order. */
export type InvoiceCreateBody =
  | { orderId: string }
  | { customerId: string; totalAmount: number; subtotalAmount?: number; discountAmount?: number; taxAmount?: number }

export interface InvoiceFilter {
  page?: number
  limit?: number
  status?: InvoiceStatus | ''
  startDate?: string
  endDate?: string
  issuedFor?: string
  kind?: string
  search?: string
  sortOrder?: 'ASC' | 'DESC'
}

export function getInvoiceRemaining({
  remainingAmount,
  totalAmount,
  paidAmount,
}: Pick<Invoice, 'remainingAmount' | 'totalAmount' | 'paidAmount'>): number {
  if (typeof remainingAmount === 'number') return remainingAmount
  return Math.max(0, readAmount(totalAmount) - readAmount(paidAmount))
}

export const isInvoicePayable = (status: string | undefined) => status === 'ISSUED' || status === 'PARTIAL_PAID'

export const isInvoiceVoidable = (status: string | undefined) => status === 'ISSUED'

/** The platform's invoices to the workspace are open in the same two statuses. */
export const isPlatformInvoicePayable = isInvoicePayable
