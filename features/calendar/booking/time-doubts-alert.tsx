import { TriangleAlert } from 'lucide-react'
import { useWorkspaceMembers } from '@/features/team/use-workspace-members'
import { Alert } from '@/kit/feedback/alert'
import { useTeamHours } from '../loading/use-member-off-ranges'
import { useVisitsAround } from '../loading/use-visits-around'
import { useAppointmentFormContext } from './appointment-form-context'
import { bookingDoubts } from './time-doubts'
import { TimeUnknownAlert } from './time-unknown-alert'

/** Comes when it is known; the form waits for none of it. By the button, so that it pushes no field from under a finger. */
export function TimeDoubtsAlert() {
  const { workspaceId, services, start, startTime, watchedServices, customerId, isSubmitting, isUnsure } =
    useAppointmentFormContext()
  const { activeMembers: members } = useWorkspaceMembers()
  const around = useVisitsAround(workspaceId, start.day)
  const hours = useTeamHours(workspaceId, start.day)
  // A visit that has just been booked would stand in its own way, also when only the answer was lost.
  if (isSubmitting) return null
  const visits = (around.data ?? []).filter((visit) => !isUnsure || visit.customerId !== customerId)

  const doubts = bookingDoubts({ visits, team: hours.data ?? [], services, members }, startTime, watchedServices)
  return (
    <>
      <TimeUnknownAlert reads={[around, hours]} />
      {doubts.length > 0 && (
        <Alert role="status" variant="warning">
          <TriangleAlert aria-hidden />
          <p>{doubts.join(' ')}</p>
        </Alert>
      )}
    </>
  )
}
