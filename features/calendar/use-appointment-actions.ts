/*
 * Changes a visit's status on the server and tells the user how it went. The three actions share
 * one path: it marks the visit busy, sends the status that belongs to the action's kind, and on a
 * failure may settle the matter by reading the stored visit. A change that stands gives a success
 * toast, then the callback, then the visit as the result. Any other failure goes to a deposit
 * callback or an error message, and resolves to null.
 */
import { useState } from 'react'
import { tellFailure } from '@/core/api/tell-failure'
import { getErrorMessage } from '@/core/errors/error-message'
import { orAsStored } from '@/core/lost-answers'
import { depositCodeMessage, depositErrorCode } from '@/features/payments/deposit-errors'
import { toast } from '@/kit/feedback/toast'
import type { Appointment, StatusChangeOptions } from './appointment'
import type { AppointmentStatus, CancelReason } from './appointment-status'
import { appointmentsApi } from './appointments-api'

export const APPOINTMENT_ACTION_COPY = {
  confirm: 'نوبت تأیید شد',
  arrived: 'نوبت در حال انجام است',
  cancel: 'نوبت لغو شد',
  reject: 'درخواست رد شد',
  no_show: 'به‌عنوان «مشتری نیامد» ثبت شد',
}

export type AppointmentActionKind = keyof typeof APPOINTMENT_ACTION_COPY

const STATUS_CHANGE_COPY = {
  waived: 'نوبت بدون بیعانه تأیید شد',
  smsSent: ' · پیامک برای مشتری رفت',
  failed: 'تغییر وضعیت نوبت انجام نشد',
}

export const SMS_NOT_SENT = ' · پیامک برای مشتری نرفت'

/**
 * Three kinds send the same status; the cancel reason in the options tells them apart for the
 * server, while the kind picks the toast. A kind added to the copy above must get a status here
 * too, or the types fail.
 */
const REQUESTED_STATUS = {
  confirm: 'booked',
  arrived: 'in_progress',
  cancel: 'cancelled',
  reject: 'cancelled',
  no_show: 'cancelled',
} satisfies Record<AppointmentActionKind, AppointmentStatus>

const KINDS_THAT_TELL_OF_SMS: AppointmentActionKind[] = ['confirm', 'cancel', 'reject']

/** An SMS may be switched off or unpaid for, so only the server's word counts. One that was promised is missed aloud. */
function smsText(kind: AppointmentActionKind, isPromised = false, hasTexted?: boolean) {
  if (!KINDS_THAT_TELL_OF_SMS.includes(kind)) return ''
  if (hasTexted) return STATUS_CHANGE_COPY.smsSent
  // Undefined means that the answer said nothing about an SMS, so nothing is claimed. A cancel
  // with sendNotif true ends in the "not sent" text on false, and in no addition on undefined.
  return isPromised && hasTexted === false ? SMS_NOT_SENT : ''
}

interface AppointmentActionOptions<Target> {
  workspaceId: string | null | undefined
  onChanged?: (updated: Appointment) => void
  /** With these given, the two deposit conflicts come here instead of into a toast. */
  onDepositRequired?: (appointment: Target) => void
  onDepositUnderReview?: (appointment: Target) => void
}

/** Every status change made by hand. Each action tells its own outcome, and resolves null when nothing changed. */
export function useAppointmentActions<Target extends { id: string } = { id: string }>({
  workspaceId,
  onChanged,
  onDepositRequired,
  onDepositUnderReview,
}: AppointmentActionOptions<Target>) {
  const [busyId, setBusyId] = useState<string | null>(null)

  function explain(error: unknown, appointment: Target) {
    const code = depositErrorCode(error)
    // A deposit conflict whose callback was not given falls through to the message below.
    if (code === 'DEPOSIT_REQUIRED' && onDepositRequired) onDepositRequired(appointment)
    else if (code === 'DEPOSIT_UNDER_REVIEW' && onDepositUnderReview) onDepositUnderReview(appointment)
    else tellFailure(error, () => depositCodeMessage(error) ?? getErrorMessage(error, STATUS_CHANGE_COPY.failed))
  }

  async function change(appointment: Target, kind: AppointmentActionKind, options: StatusChangeOptions = {}) {
    // Without a workspace nothing is sent and nothing is told.
    if (!workspaceId) return null
    setBusyId(appointment.id)
    let updated: Appointment
    try {
      const status = REQUESTED_STATUS[kind]
      updated = await orAsStored(
        appointmentsApi.updateAppointmentStatus(workspaceId, appointment.id, status, options),
        async () => {
          const stored = await appointmentsApi.getAppointmentById(workspaceId, appointment.id)
          // The status alone would not do: a visit cancelled as by_business must not pass for a
          // requested no_show. An omitted reason is compared as null.
          const isSame = stored.status === status && stored.cancelReason === (options.cancelReason ?? null)
          return isSame && stored
        },
      )
    } catch (error) {
      explain(error, appointment)
      return null
    } finally {
      // Also runs after the return in the catch, and before the success toast and the callback.
      setBusyId(null)
    }
    // A colleague may have accepted the deposit first.
    const isWaived = options.waiveDeposit && updated.deposit?.status !== 'paid'
    // With a waiver asked for, a visit without a deposit gets the waived text, and one whose
    // deposit is paid gets the plain one.
    const text = isWaived ? STATUS_CHANGE_COPY.waived : APPOINTMENT_ACTION_COPY[kind]
    // A waiver counts as a promised SMS, so a false answer is told; a plain confirm promises none.
    toast.success(text + smsText(kind, options.sendNotif || options.waiveDeposit, updated.customerTexted))
    onChanged?.(updated)
    return updated
  }

  return {
    /** The appointment whose change is under way. */
    busyId,
    // A false waiver is left out of the request instead of being sent as false.
    confirm: (appointment: Target, { waiveDeposit }: { waiveDeposit?: boolean } = {}) =>
      change(appointment, 'confirm', waiveDeposit ? { waiveDeposit } : {}),
    arrived: (appointment: Target) => change(appointment, 'arrived'),
    cancel: (
      appointment: Target,
      kind: Exclude<AppointmentActionKind, 'confirm' | 'arrived'>,
      { reason, sendNotif }: { reason: CancelReason; sendNotif: boolean },
    ) => change(appointment, kind, { cancelReason: reason, sendNotif }),
  }
}
