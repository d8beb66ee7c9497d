import { type AmountValue, readAmount } from '@/kit/format/numbers'
import type { DepositSettings } from './deposit-settings'

export { readAmount as toAmount } from '@/kit/format/numbers'

export type DepositStatus =
  | 'awaiting_payment'
  | 'under_review'
  | 'paid'
  | 'applied'
  | 'refund_pending'
  | 'refunded'
  | 'forfeited'
  | 'waived'
  | 'expired'
  | 'cancelled'

export type ProofStatus = 'pending_review' | 'accepted' | 'rejected'

export const OWNER_REJECT_REASONS = ['not_received', 'wrong_amount', 'unreadable', 'duplicate', 'other'] as const

export type OwnerRejectReason = (typeof OWNER_REJECT_REASONS)[number]

/** "booking_cancelled" is the server's own. */
export type ProofRejectReason = OwnerRejectReason | 'booking_cancelled'

export interface ProofFlags {
  /** How many other receipts carried the same image. */
  duplicateFile?: { sameWorkspace?: number; otherWorkspaces?: number } | null
  /** Sent after the payment window. */
  lateSubmission?: boolean
}

/** The photo of a transfer receipt that the customer sent. */
export interface DepositProof {
  id: string
  status: ProofStatus
  createdAt: string
  rejectReason?: ProofRejectReason | null
  /** Sent to the customer. */
  rejectNote?: string | null
  flags?: ProofFlags | null
}

export interface DepositRefund {
  id: string
  createdAt: string
  /** The bank's. */
  trackingCode?: string | null
  amount: AmountValue
}

/** The terms in force when the booking was made. */
export type DepositPolicySnapshot = Partial<Pick<DepositSettings, 'refundableUntilHours' | 'lateCancelOutcome'>>

/** The deposit of one booking. Its times are read with `parseApiDate`. */
export interface Deposit {
  id: string
  status: DepositStatus
  /** What was asked. */
  amount: AmountValue
  /** What came: the owner may accept another sum. Null until then. */
  receivedAmount?: AmountValue
  /** The end of the payment window. */
  dueAt: string | null
  /** When it was settled; a forfeited deposit can be forgiven for 30 days from then. */
  resolvedAt?: string | null
  proofs?: DepositProof[]
  latestProof?: DepositProof | null
  refunds?: DepositRefund[]
  /** The payment recorded for it once it is paid. */
  paymentId?: string | null
  policySnapshot?: DepositPolicySnapshot | null
}

export interface DepositVerifyBody {
  proofId: string
  amount: number
  /** Only when the amount is below the deposit. */
  acceptShortfall?: true
}

export interface ProofRejectBody {
  proofId: string
  reason: OwnerRejectReason
  note?: string
}

export interface DepositRefundBody {
  /** Also gives back the forfeited deposit, once the money above it has been given back. */
  forgive?: true
}

/** A request with such a deposit is confirmed by reviewing the receipt or by waiving the deposit, not plainly. */
export const isDepositBlockingConfirm = (status: DepositStatus | null | undefined) =>
  status === 'awaiting_payment' || status === 'under_review'

/** The money that came, or before it has come the money that was asked. */
export const depositSum = ({ amount, receivedAmount }: Partial<Pick<Deposit, 'amount' | 'receivedAmount'>>) =>
  readAmount(receivedAmount ?? amount)

/** What a forfeit keeps. Money above the deposit that was asked stays the customer's. */
export const forfeitedSum = (deposit: Pick<Deposit, 'amount' | 'receivedAmount'>) =>
  Math.min(readAmount(deposit.amount), depositSum(deposit))

export function reviewableProof(deposit: Pick<Deposit, 'proofs' | 'latestProof'> | null | undefined) {
  const proofs = deposit?.proofs ?? []
  return proofs.find(({ status }) => status === 'pending_review') ?? deposit?.latestProof ?? proofs[0] ?? null
}
