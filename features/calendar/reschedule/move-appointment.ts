/*
 * Writes a visit's new start and end, then shows a toast whose action writes the old ones back.
 * Both directions go through the same inner `write`, so an undo carries the same `sendNotif`
 * choice as the move. A failed move rejects to the caller, while a failed undo is reported here,
 * as no caller waits for it.
 */
import { tellFailure } from '@/core/api/tell-failure'
import { formatPersianDateWithContext, formatPersianTime } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import { TOUCH_TOAST_ACTION_STYLE, toast } from '@/kit/feedback/toast'
import type { Appointment } from '../appointment'
import { appointmentsApi } from '../appointments-api'
import { SMS_NOT_SENT } from '../use-appointment-actions'
import { RESCHEDULE_COPY } from './reschedule-copy'
import type { Span } from './start-times'

export const dayText = (day: string) => toPersianDigits(formatPersianDateWithContext(day))

export const spanText = ({ startTime, endTime }: Span) =>
  RESCHEDULE_COPY.range(dayText(startTime), formatPersianTime(startTime), formatPersianTime(endTime))

/** Saves the new time and offers to take it back. The offer outlives the screen, so it uses nothing of it. */
export async function moveAppointment(appointment: Appointment, to: Span, sendNotif: boolean) {
  const write = ({ startTime, endTime }: Span) => {
    const { workspaceId, id } = appointment
    return appointmentsApi.updateAppointment(workspaceId, id, { startTime, endTime, sendNotif })
  }
  /** The customer may not have been told after all. */
  const remarkOn = ({ customerTexted }: Appointment) => (sendNotif && customerTexted === false ? SMS_NOT_SENT : '')

  // `appointment` still carries the start and end from before the move, because the answer to the
  // write goes into `moved`. Passing it as the span therefore restores them.
  const undo = () =>
    write(appointment).then(
      (moved) => toast.success(RESCHEDULE_COPY.undone + remarkOn(moved)),
      (error) => tellFailure(error, RESCHEDULE_COPY.undoFailed),
    )

  // A rejection leaves the function here, so neither the success toast nor its undo appears for a
  // move that failed.
  const moved = await write(to)
  toast.success(RESCHEDULE_COPY.moved, {
    description: spanText(moved) + remarkOn(moved),
    action: { label: RESCHEDULE_COPY.undo, onClick: undo },
    actionButtonStyle: TOUCH_TOAST_ACTION_STYLE,
  })
}
