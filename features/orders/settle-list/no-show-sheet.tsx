/*
 * Reports that a customer did not come, by cancelling the appointment in the no_show mode of the
 * shared cancel sheet. Opening it with a row reads the order for its deposit, and submitting
 * cancels first, then settles the deposit, then closes the sheet.
 */
import { trackEvent } from '@/core/telemetry/session-recording'
import { useRead } from '@/core/use-read'
import { CancelAppointmentSheet, type CancelSheetSubmission } from '@/features/calendar/cancel-appointment-sheet'
import { useAppointmentActions } from '@/features/calendar/use-appointment-actions'
import { toast } from '@/kit/feedback/toast'
import { ordersApi } from '../orders-api'
import { forgiveAfterCancel } from '../view/forgive-after-cancel'
import { SETTLE_COPY } from './settle-copy'
import type { SettleRow } from './settle-row'

/**
 * Translates the read's states into the words the cancel sheet expects.
 */
const DEPOSIT_STATES = { loading: 'loading', failed: 'error', loaded: 'ready' } as const

interface NoShowSheetProps {
  /** The sheet is open while there is one. */
  row: SettleRow | null
  workspaceId: string
  onClose: () => void
}

export function NoShowSheet({ row, workspaceId, onClose }: NoShowSheetProps) {
  // Read at every opening and never cached: the sheet tells what becomes of the customer's money.
  const order = useRead(ordersApi.getOrderById, row?.id ?? null, workspaceId, { include: 'deposit' })
  // Null while the read is running or has failed too, so depositState has to tell those cases from
  // an order without a deposit.
  const deposit = order.status === 'loaded' ? order.data?.deposit : null
  const { busyId, cancel } = useAppointmentActions({
    workspaceId,
    onDepositUnderReview: () => toast.error(SETTLE_COPY.reviewFirst),
  })

  async function submit(submission: CancelSheetSubmission) {
    // A row without an appointment has nothing to cancel; the sheet stays open under the message.
    if (!row?.appointmentId) return void toast.error(SETTLE_COPY.noAppointment)
    const cancelled = await cancel({ id: row.appointmentId }, 'no_show', submission)
    // Leaves the sheet and its input in place, and counts no event, when the cancellation did not
    // go through.
    if (!cancelled) return
    trackEvent('settle_no_show')
    const cancellation = { workspaceId, deposit, submission, cancelled }
    // Needs the result of the cancellation, so it cannot run earlier; the sheet waits for it
    // before closing.
    await forgiveAfterCancel(cancellation, SETTLE_COPY.stillForfeited)
    onClose()
  }

  return (
    <CancelAppointmentSheet
      open={row !== null}
      onOpenChange={(open) => !open && onClose()}
      mode="no_show"
      customerName={row?.customerName ?? ''}
      busy={busyId !== null && busyId === row?.appointmentId}
      deposit={deposit}
      depositState={row ? DEPOSIT_STATES[order.status] : 'ready'}
      onRetryDeposit={order.reload}
      startTime={row?.start}
      onSubmit={submit}
    />
  )
}
