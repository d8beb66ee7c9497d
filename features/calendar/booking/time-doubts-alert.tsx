import { TriangleAlert } from 'lucide-react'
import { useWorkspaceMembers } from '@/features/team/use-workspace-members'
import { isTimeWithinRanges } from '@/features/working-hours/availability'
import { useWorkspaceClosures } from '@/features/working-hours/workspace-closures'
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
  const team = hours.data ?? []
  // Nobody works all week: a holiday, or opening hours that were never set and so close nothing.
  const isBlankWeek = team.length > 0 && team.every(({ days }) => days.every(({ ranges }) => ranges.length === 0))
  const isHoliday = isTimeWithinRanges(start.time, useWorkspaceClosures(isBlankWeek ? workspaceId : null)(start.day))
  // A visit that has just been booked would stand in its own way, also when only the answer was lost.
  const visits = (around.data ?? []).filter((visit) => !isUnsure || visit.customerId !== customerId)
  const known = { visits, team: isBlankWeek && !isHoliday ? [] : team, services, members }
  const doubts = isSubmitting ? [] : bookingDoubts(known, startTime, watchedServices)
  return (
    // On a wide screen the button lies below and not at the window's edge: a line that comes late finds its room there.
    <div className="flex flex-col gap-2 empty:max-lg:hidden lg:min-h-12">
      {!isSubmitting && <TimeUnknownAlert reads={[around, hours]} />}
      {doubts.length > 0 && (
        <Alert role="status" variant="warning">
          <TriangleAlert aria-hidden />
          <p>{doubts.join(' ')}</p>
        </Alert>
      )}
    </div>
  )
}
