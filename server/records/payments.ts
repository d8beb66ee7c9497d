import type { PaymentStatus, PaymentTransaction } from '@/features/payments/workspace-payment'
import { defineKind } from '../platform/store'

/** Money paid, or asked to be paid, on an invoice. Only "SUCCESS" counts. */
export interface Payment {
  workspaceId: string
  invoiceId: string
  paymentMethodId: string
  amount: number
  status: PaymentStatus
  note: string | null
  failedReason: string | null
  paidAt: number | null
  /** The latest last. */
  transactions: PaymentTransaction[]
}

export const payments = defineKind<Payment>('payment', { missing: ['PAYMENT_NOT_FOUND', 'پرداخت پیدا نشد.'] })
