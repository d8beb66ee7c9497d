/*
 * Sends the refund of a deposit after its appointment was cancelled and turns the result into a
 * toast. A lost answer is settled by reading the appointment again, so a refund that was stored
 * still counts as a success. The caller gets true for each attempt, also for one that failed,
 * because the failure has been told by then.
 */
import { takeFailure } from '@/core/api/handle-api-error'
import { createIdempotencyKey } from '@/core/api/idempotency'
import { orAsStored } from '@/core/lost-answers'
import type { Appointment } from '@/features/calendar/appointment'
import { appointmentsApi } from '@/features/calendar/appointments-api'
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
  cancelled: Pick<Appointment, 'id' | 'deposit'>
}

/**
 * Gives back the deposit that a cancellation has just forfeited, when the owner ticked that box, and tells the
 * outcome; `failureHint` says where to try again. False when there was nothing to send.
 */
export async function forgiveAfterCancel(cancellation: Cancellation, failureHint: string): Promise<boolean> {
  const { workspaceId, deposit, submission, cancelled } = cancellation
  // A cancelled appointment that carries no deposit status counts as forfeited, so the refund is
  // still tried. Any other status, such as refunded, ends in false below.
  const isForfeited = (cancelled.deposit?.status ?? 'forfeited') === 'forfeited'
  if (!submission.forgiveDeposit || !deposit || !isForfeited) return false

  try {
    const idempotencyKey = createIdempotencyKey()
    await orAsStored<unknown>(
      depositsApi.refund(workspaceId, deposit.id, submission.forgiveDeposit, { idempotencyKey }),
      async () => {
        // Reads by the id of the cancelled appointment, since the deposit's status comes with it.
        const stored = await appointmentsApi.getAppointmentById(workspaceId, cancelled.id)
        return stored.deposit?.status === 'refunded'
      },
    )
    toast.success(ORDERS_COPY.depositRefunded)
  } catch (error) {
    takeFailure(error)
    toast.error(depositErrorMessage(error), { description: failureHint })
  }
  return true
}
