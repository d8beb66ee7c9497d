/*
 * Offers the answers to one booking request, chosen by the state of its deposit. A receipt under
 * review leads to the review page, while other requests can be rejected and, unless payment is
 * awaited, confirmed. A confirmation can still run into a deposit, and the action hook's callbacks
 * then open the waiver dialog or the review. One sheet state serves both overlays, so they cannot
 * be open together.
 */
import { useState } from 'react'
import { useRouter } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { formatCustomerName } from '@/features/customers/customer'
import { depositReviewPath } from '@/features/orders/order-paths'
import { WaiveDepositDialog } from '@/features/payments/waive-deposit-dialog'
import { Button } from '@/kit/actions/button'
import { afterSheetClosed } from '@/kit/overlays/overlay-history'
import type { Appointment } from '../appointment'
import { CancelAppointmentSheet } from '../cancel-appointment-sheet'
import { useAppointmentActions } from '../use-appointment-actions'
import { DECISION_COPY } from './pending-copy'

interface PendingDecisionActionsProps {
  appointment: Appointment
  onDecided?: (updated: Appointment) => void
}

/** The answers to a request. A deposit that is unpaid or unreviewed stands in the way of a plain yes. */
export function PendingDecisionActions({ appointment, onDecided }: PendingDecisionActionsProps) {
  const { id, orderId, customer, deposit } = appointment
  const router = useRouter()
  const [sheet, setSheet] = useState<'reject' | 'waive' | null>(null)
  const close = () => setSheet(null)

  // The push waits until the sheet has closed. Without an order there is no page to go to, and
  // only the sheet closes.
  function reviewReceipt() {
    close()
    if (orderId) afterSheetClosed(() => router.push(depositReviewPath(orderId)))
  }

  const { busyId, confirm, cancel } = useAppointmentActions({
    workspaceId: useWorkspaceId(),
    // The sheet closes before the parent hears of the change, because the parent may then remove
    // this card.
    onChanged: (updated) => {
      close()
      onDecided?.(updated)
    },
    // Confirming there calls confirm again, this time with waiveDeposit set.
    onDepositRequired: () => setSheet('waive'),
    onDepositUnderReview: reviewReceipt,
  })
  const busy = busyId === id
  const customerName = formatCustomerName(customer?.firstName, customer?.lastName) || DECISION_COPY.noCustomer

  // Neither rejecting nor confirming is offered here; the button is disabled when no order id is
  // known.
  if (deposit?.status === 'under_review') {
    return (
      <Button variant="tonal" disabled={!orderId} onClick={reviewReceipt}>
        {DECISION_COPY.reviewReceipt}
      </Button>
    )
  }
  // Awaiting payment leaves only the reject button. The confirm button shows its busy state only
  // while no sheet is open; otherwise the open sheet shows it.
  return (
    <>
      <Button variant="neutral" disabled={busy} onClick={() => setSheet('reject')}>
        {DECISION_COPY.reject}
      </Button>
      {deposit?.status !== 'awaiting_payment' && (
        <Button variant="tonal" busy={busy && sheet === null} disabled={busy} onClick={() => confirm(appointment)}>
          {DECISION_COPY.confirm}
        </Button>
      )}
      <CancelAppointmentSheet
        open={sheet === 'reject'}
        onOpenChange={close}
        mode="reject"
        customerName={customerName}
        busy={busy}
        deposit={deposit ?? null}
        onSubmit={(submission) => cancel(appointment, 'reject', submission)}
      />
      <WaiveDepositDialog
        open={sheet === 'waive'}
        onOpenChange={close}
        customerName={customerName}
        amount={deposit?.amount}
        busy={busy}
        onConfirm={() => confirm(appointment, { waiveDeposit: true })}
      />
    </>
  )
}
