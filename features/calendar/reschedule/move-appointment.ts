import { tellFailure } from '@/core/api/tell-failure'
import { formatPersianDateWithContext, formatPersianTime } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import { TOUCH_TOAST_ACTION_STYLE, toast } from '@/kit/feedback/toast'
import type { Appointment } from '../appointment'
import { appointmentsApi } from '../appointments-api'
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

  const undo = () =>
    write(appointment).then(
      () => toast.success(RESCHEDULE_COPY.undone),
      (error) => tellFailure(error, RESCHEDULE_COPY.undoFailed),
    )

  await write(to)
  toast.success(RESCHEDULE_COPY.moved, {
    description: spanText(to),
    action: { label: RESCHEDULE_COPY.undo, onClick: undo },
    actionButtonStyle: TOUCH_TOAST_ACTION_STYLE,
  })
}
