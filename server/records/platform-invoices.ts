import type { BillingCycle } from '@/core/workspace/subscription'
import type { PlatformInvoiceStatus } from '@/features/billing/platform-invoice'
import type { PaymentMethodType, PaymentProvider } from '@/features/payments/payment-method'
import { defineKind } from '../platform/store'
import type { Payment } from './payments'

export interface TermOrder {
  itemType: 'SUBSCRIPTION'
  planNumber: number
  billingCycle: BillingCycle
  userCount: number
  couponId: string | null
  /** An account. */
  buyerId: string
}

export interface Price {
  subtotalAmount: number
  discountAmount: number
  taxAmount: number
  totalAmount: number
}

/** The platform's invoice to a workspace. It has one line. */
export interface PlatformInvoice extends Price {
  workspaceId: string
  invoiceNumber: string
  status: PlatformInvoiceStatus
  /** What is delivered when it is paid. A top-up credits the subtotal. */
  buys: TermOrder | { itemType: 'WALLET_TOP_UP' }
  title: string
  description: string | null
  paidAmount: number
  paidAt: number | null
  settledAt: number | null
}

export const platformInvoices = defineKind<PlatformInvoice>('platformInvoice', {
  missing: ['INVOICE_NOT_FOUND', 'فاکتور پیدا نشد.'],
})

export const amountDueOf = ({ totalAmount, paidAmount }: PlatformInvoice) => totalAmount - paidAmount

export const platformPayments = defineKind<Payment>('platformPayment', {
  missing: ['PAYMENT_NOT_FOUND', 'پرداخت پیدا نشد.'],
})

/** The last two are a gateway's: it is offered, and then fails. */
export const PLATFORM_METHOD_STATES = ['on', 'off', 'unconfigured', 'unreachable'] as const

/** A way to pay the platform; the same for every workspace. */
export interface PlatformMethod {
  name: string
  type: PaymentMethodType
  provider: PaymentProvider | null
  state: (typeof PLATFORM_METHOD_STATES)[number]
}

export const platformMethods = defineKind<PlatformMethod>('platformMethod')
