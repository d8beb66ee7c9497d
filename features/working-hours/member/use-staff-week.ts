import useSWR from 'swr'
import type { StaffDay } from '../working-hours'
import { workingHoursApi } from '../working-hours-api'
import { onWorkingHoursChanged } from '../working-hours-bus'
import { invalidateStaffWeeks, staffWeekKey } from '../working-hours-keys'

/** A save of a member's day brings the whole week with it, so its announcement calls for no read. */
let runningSaves = 0

// A week carries the opening hours, and those are changed on another page, while no week is on screen to listen.
onWorkingHoursChanged((workspaceId) => {
  if (runningSaves === 0) void invalidateStaffWeeks(workspaceId)
})

export function useStaffWeek(workspaceId: string, memberId: string) {
  const { data, error, mutate } = useSWR(
    staffWeekKey(workspaceId, memberId),
    () => workingHoursApi.getStaffWeeklyHours(workspaceId, memberId),
    { revalidateIfStale: true },
  )

  async function saveDay(day: StaffDay) {
    runningSaves++
    try {
      await mutate(await workingHoursApi.updateStaffWeeklyHours(workspaceId, memberId, [day]), { revalidate: false })
    } finally {
      runningSaves--
    }
  }

  return { week: data, error, refresh: () => mutate(), saveDay }
}
