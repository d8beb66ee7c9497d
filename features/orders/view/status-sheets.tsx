/*
 * Mounts both sheets for changing an appointment's status and opens at most one of them. Which one
 * follows from the single `sheet` value in `changes`, so dismissing either is just setting it back
 * to null.
 */
import { CancelAppointmentSheet } from '@/features/calendar/cancel-appointment-sheet'
import { WaiveDepositDialog } from '@/features/payments/waive-deposit-dialog'
import type { OrderViewModel } from './use-order-view'
import type { StatusChanges } from './use-status-changes'

export function StatusSheets({ view, changes }: { view: OrderViewModel; changes: StatusChanges }) {
  const { order, customerName, startTime, managesDeposits } = view
  // 'waive' has a dialog of its own, so it becomes null here; otherwise both would open together.
  const cancelMode = changes.sheet === 'waive' ? null : changes.sheet
  const shared = {
    customerName,
    busy: changes.isChanging,
    onOpenChange: (open: boolean) => !open && changes.setSheet(null),
  }

  return (
    <>
      <CancelAppointmentSheet
        {...shared}
        open={cancelMode !== null}
        mode={cancelMode ?? 'cancel'}
        deposit={order.deposit}
        startTime={startTime}
        onReviewDeposit={managesDeposits ? changes.review : undefined}
        onSubmit={changes.cancel}
      />
      <WaiveDepositDialog
        {...shared}
        open={changes.sheet === 'waive'}
        amount={order.deposit?.amount}
        onConfirm={changes.waive}
      />
    </>
  )
}
