import { takeFailure } from '@/core/api/handle-api-error'
import { createIdempotencyKey } from '@/core/api/idempotency'
import type { Appointment } from '@/features/calendar/appointment'
import type { CancelSheetSubmission } from '@/features/calendar/cancel-appointment-sheet'
import type { Deposit } from '@/features/payments/deposit'
import { depositErrorMessage } from '@/features/payments/deposit-errors'
import { depositsApi } from '@/features/payments/deposits-api'
import { toast } from '@/kit/feedback/toast'
import { ORDERS_COPY } from '../orders-copy'

interface Cancellation {
  workspaceId: string
  deposit: Pick<Deposit, 'id'> | null | undefined
  submission: CancelSheetSubmission
  cancelled: Pick<Appointment, 'deposit'>
}

/**
 * Gives back the deposit that a cancellation has just forfeited, when the owner ticked that box, and tells the
 * outcome; `failureHint` says where to try again. False when there was nothing to send.
 */
export async function forgiveAfterCancel(cancellation: Cancellation, failureHint: string): Promise<boolean> {
  const { workspaceId, deposit, submission, cancelled } = cancellation
  const status = cancelled.deposit?.status ?? 'forfeited'
  // Money above the deposit is owed anyway, and goes back together with it.
  const hasSurplus = status === 'refund_pending'
  if (!submission.forgiveDeposit || !deposit || (status !== 'forfeited' && !hasSurplus)) return false

  try {
    const idempotencyKey = createIdempotencyKey()
    const body = hasSurplus ? ({ forgive: true } as const) : submission.forgiveDeposit
    await depositsApi.refund(workspaceId, deposit.id, body, { idempotencyKey })
    toast.success(ORDERS_COPY.depositRefunded)
  } catch (error) {
    takeFailure(error)
    toast.error(depositErrorMessage(error), { description: failureHint })
  }
  return true
}
