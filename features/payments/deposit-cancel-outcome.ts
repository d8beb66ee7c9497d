import { HOUR_MS } from '@/core/dates/jalali'
import { tehranNow } from '@/core/dates/tehran'
import type { CancelReason } from '@/features/calendar/appointment-status'
import type { DepositPolicySnapshot, DepositStatus } from './deposit'
import { DEFAULT_DEPOSIT_SETTINGS } from './deposit-settings'

/**
 * release: the unpaid request is dropped with the booking. blocked: a receipt must be reviewed first.
 * refund: the money is owed back. forfeit: it stays, as a cancellation fee.
 */
export type DepositCancelOutcome = 'release' | 'blocked' | 'refund' | 'forfeit' | 'none'

/** Both times are wall-clock `Date`s. */
export interface DepositCancelInput {
  status?: DepositStatus | null
  reason: CancelReason
  startTime?: Date | null
  snapshot?: DepositPolicySnapshot | null
  now?: Date
}

export function depositCancelOutcome(input: DepositCancelInput): DepositCancelOutcome {
  const { status, reason, startTime, snapshot, now = tehranNow() } = input
  if (status === 'awaiting_payment') return 'release'
  if (status === 'under_review') return 'blocked'
  if (status !== 'paid') return 'none'
  if (reason === 'no_show') return 'forfeit'
  if (reason !== 'by_customer') return 'refund'

  const hours = snapshot?.refundableUntilHours ?? DEFAULT_DEPOSIT_SETTINGS.refundableUntilHours
  const isInTime = startTime && now.getTime() <= startTime.getTime() - hours * HOUR_MS
  return isInTime || snapshot?.lateCancelOutcome === 'refund' ? 'refund' : 'forfeit'
}
