/*
 * Holds which status sheet is open and runs the appointment actions behind it. Confirming and
 * arrival go straight to the action, while cancelling, rejecting, a no-show and waiving pass
 * through a sheet that closes once the action succeeds. When the action reports that the deposit
 * stands in the way, the hook reloads the order and leads on to the waive dialog or the deposit
 * review.
 */
import { useState } from 'react'
import { useRouter } from '@/core/router'
import type { CancelSheetMode, CancelSheetSubmission } from '@/features/calendar/cancel-appointment-sheet'
import { useAppointmentActions } from '@/features/calendar/use-appointment-actions'
import { toast } from '@/kit/feedback/toast'
import { afterSheetClosed } from '@/kit/overlays/overlay-history'
import { useFormExit } from '@/shell/base/use-form-exit'
import { depositReviewPath } from '../order-paths'
import { forgiveAfterCancel } from './forgive-after-cancel'
import { ACTION_COPY } from './order-view-copy'
import type { OrderViewModel } from './use-order-view'

/** Confirming, arrival and the three ways to cancel, with the sheet that each of them asks in. */
export function useStatusChanges({ order, workspaceId, stage, managesDeposits, reload, isReloading }: OrderViewModel) {
  const router = useRouter()
  const [sheet, setSheet] = useState<CancelSheetMode | 'waive' | null>(null)
  const { canCancel, canNoShow, canReject } = stage
  // Waiving is offered wherever rejecting is, so a stage that stops allowing one closes the sheet
  // of either.
  const isOffered = { cancel: canCancel, no_show: canNoShow, reject: canReject, waive: canReject }
  // What a colleague has done meanwhile may leave nothing to ask.
  if (sheet && !isOffered[sheet]) setSheet(null)
  const { appointment, deposit } = order
  const goToReview = useFormExit(() => router.push(depositReviewPath(order.id)))

  function review() {
    setSheet(null)
    afterSheetClosed(goToReview)
  }

  const actions = useAppointmentActions({
    workspaceId,
    onChanged: () => void reload(),
    async onDepositRequired() {
      // The reload comes first: while the old stage still has `canReject` false, the check above
      // would close the waive dialog as soon as it opened.
      await reload()
      setSheet('waive')
    },
    async onDepositUnderReview() {
      setSheet(null)
      if (!managesDeposits) toast.error(ACTION_COPY.ownerReviews)
      await reload()
      if (managesDeposits) review()
    },
  })

  async function waive() {
    if (appointment && (await actions.confirm(appointment, { waiveDeposit: true }))) setSheet(null)
  }

  async function cancel(submission: CancelSheetSubmission) {
    if (!appointment || !sheet || sheet === 'waive') return
    const cancelled = await actions.cancel(appointment, sheet, submission)
    // A cancel that did not go through leaves the sheet open for another try.
    if (!cancelled) return
    setSheet(null)
    const cancellation = { workspaceId, deposit, submission, cancelled }
    if (await forgiveAfterCancel(cancellation, ACTION_COPY.stillForfeited)) await reload()
  }

  // Without the first check, an order that has no appointment would match an undefined `busyId`
  // and look busy.
  const isChanging = Boolean(appointment) && actions.busyId === appointment?.id
  return {
    sheet,
    setSheet,
    isChanging,
    /** Until the order is read again the footer still shows the buttons of the stage that was left. */
    busy: isChanging || isReloading,
    confirm: () => appointment && actions.confirm(appointment),
    arrived: () => appointment && actions.arrived(appointment),
    waive,
    cancel,
    review,
  }
}

export type StatusChanges = ReturnType<typeof useStatusChanges>
