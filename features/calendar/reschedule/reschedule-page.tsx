/*
 * Reads the visit named by `?id=` together with the opening hours of the week, and hands both to
 * the editor. The two come from one live read, so the editor never starts with only half of its
 * data. Leaving by the back button goes through `requestLeave` first.
 */
import { useQuery } from '@/core/router'
import { useLiveRead } from '@/core/use-changes'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { VISITS } from '@/features/orders/visit-sources'
import { WEEKDAYS } from '@/features/working-hours/working-hours'
import { workingHoursApi } from '@/features/working-hours/working-hours-api'
import { ErrorState } from '@/kit/feedback/error-state'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Spinner } from '@/kit/feedback/spinner'
import { FlowPage } from '@/shell/base/flow-page'
import { requestLeave } from '@/shell/base/leave-guards'
import { useFormExit } from '@/shell/base/use-form-exit'
import { appointmentsApi } from '../appointments-api'
import { RESCHEDULE_COPY as COPY } from './reschedule-copy'
import { RescheduleEditor } from './reschedule-editor'

async function readVisitAndHours(workspaceId: string, appointmentId: string) {
  // One failed request fails the whole read. The results keep the order of `WEEKDAYS`, which the
  // editor relies on when it looks up a day's ranges by index.
  const [appointment, week] = await Promise.all([
    appointmentsApi.getAppointmentById(workspaceId, appointmentId),
    Promise.all(WEEKDAYS.map((dayOfWeek) => workingHoursApi.getWorkspaceAllowRulesForDay({ workspaceId, dayOfWeek }))),
  ])
  // Inactive rules are dropped, so a weekday that has no others ends up with an empty list and
  // counts as closed.
  return {
    appointment: { ...appointment, workspaceId: appointment.workspaceId || workspaceId },
    openRanges: week.map((rows) => rows.filter(({ isActive }) => isActive)),
  }
}

export function ReschedulePage() {
  // An empty `id` is treated like a missing one.
  const id = useQuery().get('id') || null
  const exit = useFormExit('/calendar')
  const { status, data, reload } = useLiveRead(VISITS, readVisitAndHours, useWorkspaceId(), id)

  function body() {
    if (!id) return <ErrorState title={COPY.noId} body={COPY.noIdHint} onRetry={() => exit()} />
    // Has to come before the check for data, or a failed first load would show the spinner for
    // good.
    if (status === 'failed') return <ErrorState title={COPY.loadFailed} body={COPY.loadFailedHint} onRetry={reload} />
    if (!data) return <Spinner size="lg" aria-label={FEEDBACK_COPY.loading} className="mx-auto mt-24" />
    // The key gives another visit a fresh editor, as the editor takes its chosen day and time from
    // the visit only once.
    return <RescheduleEditor key={id} {...data} />
  }

  return (
    <FlowPage title={COPY.title} onBack={() => requestLeave(exit)}>
      {body()}
    </FlowPage>
  )
}
