/*
 * Recasts a workspace payment in a flatter legacy shape, using a pure function and one table of
 * statuses. Nullable fields that the source leaves out become null, and the subscription and
 * wallet ids are null for every payment mapped here. The whole list of transactions travels in
 * metadata, while one of them also fills gateway.
 */
import type { PaymentStatus, WorkspacePayment } from '@/features/payments/workspace-payment'
import type { AmountValue } from '@/kit/format/numbers'

export type LegacyPaymentStatus = 'pending' | 'processing' | 'successful' | 'failed' | 'refunded'

/** A payment as the receipt pages read it, and as it is served under "/payments". */
export interface LegacyPayment {
  id: string
  workspaceId: string
  subscriptionId: string | null
  walletId: string | null
  amount: AmountValue
  /** Toman when absent. */
  currency?: string
  taxAmount?: AmountValue
  feeAmount?: AmountValue
  payableAmount?: AmountValue
  status: LegacyPaymentStatus
  /** The method's type. */
  paymentMethod: string
  paymentMethodLabel?: string
  description: string | null
  metadata: Record<string, unknown>
  failedReason: string | null
  gateway: { transactionId: string; refNumber: string | null; authority: string | null } | null
  createdAt: string
  updatedAt: string
  paidAt: string | null
}

/**
 * FAILED and CANCELLED both become 'failed', so the result cannot tell them apart.
 */
const LEGACY_STATUSES = {
  PENDING: 'pending',
  PROCESSING: 'processing',
  SUCCESS: 'successful',
  FAILED: 'failed',
  CANCELLED: 'failed',
  REFUNDED: 'refunded',
} as const satisfies Record<PaymentStatus, LegacyPaymentStatus>

/**
 * A status missing from the table is passed on as 'pending', and a payment without its method
 * object gives the method's id in place of the type.
 */
export function mapWorkspacePaymentToLegacy(payment: WorkspacePayment): LegacyPayment {
  const { id, workspaceId, amount, invoiceWorkspaceId, invoicePlatformId, createdAt, updatedAt } = payment
  const transactions = payment.transactions ?? []
  // The last by position, not by date: transactions a and b give b's id and numbers, and an empty
  // list gives undefined, which makes gateway null.
  const last = transactions.at(-1)
  return {
    id,
    workspaceId,
    subscriptionId: null,
    walletId: null,
    amount,
    status: LEGACY_STATUSES[payment.status] ?? 'pending',
    paymentMethod: payment.paymentMethod?.type ?? payment.paymentMethodId,
    paymentMethodLabel: payment.paymentMethod?.name,
    description: payment.note ?? null,
    metadata: { invoiceWorkspaceId, invoicePlatformId, transactions },
    failedReason: payment.failedReason ?? null,
    gateway: last
      ? { transactionId: last.id, refNumber: last.referenceNumber ?? null, authority: last.authority ?? null }
      : null,
    createdAt,
    updatedAt,
    paidAt: payment.paidAt ?? null,
  }
}
