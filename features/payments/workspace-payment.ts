import { readWebAddress, required } from '@/core/api/read-answer'
import type { AmountValue } from '@/kit/format/numbers'
import type { PaymentMethod } from './payment-method'

export type PaymentStatus = 'PENDING' | 'PROCESSING' | 'SUCCESS' | 'FAILED' | 'CANCELLED' | 'REFUNDED'

export const isOpenWorkspacePayment = (status: string) => status === 'PENDING' || status === 'PROCESSING'

export interface PaymentTransaction {
  id: string
  referenceNumber?: string | null
  authority?: string | null
}

/** A payment against an invoice of the workspace, or against one of the platform's invoices to the workspace. */
export interface WorkspacePayment {
  id: string
  workspaceId: string
  amount: AmountValue
  status: PaymentStatus
  paymentMethodId: string
  paymentMethod?: Pick<PaymentMethod, 'type' | 'name'> | null
  note?: string | null
  failedReason?: string | null
  invoiceWorkspaceId?: string | null
  invoicePlatformId?: string | null
  /** The latest comes last. */
  transactions?: PaymentTransaction[]
  createdAt: string
  updatedAt: string
  paidAt?: string | null
}

export interface PaymentCreateBody {
  invoiceWorkspaceId: string
  paymentMethodId: string
  amount: number
}

/** The longest texts that the server stores with a payment taken in person. */
export const PAYMENT_REFERENCE_MAX = 100
export const PAYMENT_NOTE_MAX = 1000

export interface PaymentStartBody {
  // Of a payment taken in person.
  referenceNumber?: string
  note?: string
  /** Where the gateway sends the payer afterwards. */
  returnUrl?: string
}

export interface PaymentStart {
  /** The gateway's address, when the payer must be sent there. */
  checkoutUrl?: string | null
  payment?: WorkspacePayment
}

export const PAYMENT_MISSING = 'پرداخت پیدا نشد.'
const GATEWAY_MISSING = 'درگاه پرداخت باز نشد.'

/** Null when no gateway is needed. One that cannot be opened is a failure: the payment has not been made. */
export const readGatewayAddress = (sent: unknown) => (sent ? required(readWebAddress(sent), GATEWAY_MISSING) : null)

export const readPaymentStart = (answer: PaymentStart | null): PaymentStart => ({
  ...answer,
  checkoutUrl: readGatewayAddress(answer?.checkoutUrl),
})

/** The server answers the payment with its transactions beside it, or the payment itself. */
export function readPayment(answer: (WorkspacePayment & { payment?: WorkspacePayment }) | null): WorkspacePayment {
  const { payment, ...bare } = required(answer, PAYMENT_MISSING)
  return payment ? { ...payment, transactions: bare.transactions ?? payment.transactions } : bare
}
