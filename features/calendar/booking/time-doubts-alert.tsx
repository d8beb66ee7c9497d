import { TriangleAlert } from 'lucide-react'
import { useConnectionStore } from '@/core/api/connection-store'
import { useWorkspaceMembers } from '@/features/team/use-workspace-members'
import { Alert } from '@/kit/feedback/alert'
import { InlineRetryAlert } from '@/kit/feedback/inline-retry-alert'
import { useTeamHours } from '../loading/use-member-off-ranges'
import { useVisitsAround } from '../loading/use-visits-around'
import { useAppointmentFormContext } from './appointment-form-context'
import { BOOKING_COPY } from './booking-copy'
import { bookingDoubts } from './time-doubts'

/** Stands by the button, where it moves nothing when it comes late. The form waits for none of it. */
export function TimeDoubtsAlert() {
  const { workspaceId, services, start, startTime, watchedServices, customerId, isSubmitting, isUnsure } =
    useAppointmentFormContext()
  const { activeMembers: members } = useWorkspaceMembers()
  const around = useVisitsAround(workspaceId, start.day)
  const hours = useTeamHours(workspaceId, start.day)
  const isConnected = useConnectionStore(({ status }) => status === 'connected')
  // A visit that has just been booked would stand in its own way, also when only the answer was lost.
  if (isSubmitting) return null
  const visits = (around.data ?? []).filter((visit) => !isUnsure || visit.customerId !== customerId)

  const doubts = bookingDoubts({ visits, team: hours.data ?? [], services, members }, startTime, watchedServices)
  const isUnknown = !isConnected || around.error || hours.error
  return (
    <>
      {isUnknown && (
        <InlineRetryAlert
          message={BOOKING_COPY.timeUnknown}
          onRetry={() => void Promise.allSettled([around.mutate(), hours.mutate()])}
        />
      )}
      {doubts.length > 0 && (
        <Alert role="status" variant="warning">
          <TriangleAlert aria-hidden />
          <p>{doubts.join(' ')}</p>
        </Alert>
      )}
    </>
  )
}
