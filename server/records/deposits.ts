import type { DepositProof, DepositStatus } from '@/features/payments/deposit'
import type { DepositSettings } from '@/features/payments/deposit-settings'
import { defineKind, type Store } from '../platform/store'

/** The receipt of a transfer, as the customer sent it. */
export interface Proof extends Pick<DepositProof, 'id' | 'status' | 'rejectReason' | 'rejectNote'> {
  /** SHA-256 of the image, which is the blob `proofBlobKey` of it. */
  hash: string
  isLate: boolean
  createdAt: number
}

export interface Deposit {
  workspaceId: string
  orderId: string
  status: DepositStatus
  /** What was asked; what arrived is the amount of its payment. */
  amount: number
  dueAt: number
  resolvedAt: number | null
  /** The card that the customer was shown. */
  paymentMethodId: string
  paymentId: string | null
  /** What came above a deposit that was forfeited, until it has been given back. */
  surplusPaymentId?: string | null
  /** Oldest first. */
  proofs: Proof[]
  refunds: { id: string; amount: number; createdAt: number }[]
  policySnapshot: Pick<DepositSettings, 'refundableUntilHours' | 'lateCancelOutcome' | 'paymentWindowMinutes'>
}

export const deposits = defineKind<Deposit>('deposit', {
  unique: ({ orderId }) => orderId,
  missing: ['DEPOSIT_NOT_FOUND', 'بیعانه پیدا نشد.'],
})

export const depositOf = (store: Store, order: { id: string; workspaceId: string }) =>
  store.findUnique(deposits, order.id, order.workspaceId)

export const proofBlobKey = (hash: string) => `proof/${hash}`
