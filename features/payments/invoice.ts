import type { AmountValue } from '@/kit/format/numbers'

export type InvoiceStatus = 'ISSUED' | 'PARTIAL_PAID' | 'PAID' | 'VOID'

/** The workspace's invoice to a customer, as far as its order reads it. */
export interface Invoice {
  id: string
  invoiceNumber: string
  status: InvoiceStatus
  kind?: string
  issuedFor?: string
  discountAmount: AmountValue
  totalAmount: AmountValue
  paidAmount?: AmountValue
  remainingAmount?: AmountValue
}
