import type { AmountValue } from '@/kit/format/numbers'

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

/** The deposit of one booking, as far as its order reads it. */
export interface Deposit {
  id: string
  status: DepositStatus
  amount: AmountValue
  /** The end of the payment window. */
  dueAt: string
}
