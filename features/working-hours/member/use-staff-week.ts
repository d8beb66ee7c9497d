import useSWR, { mutate as mutateKeys } from 'swr'
import type { StaffDay } from '../working-hours'
import { workingHoursApi } from '../working-hours-api'
import { onWorkingHoursChanged } from '../working-hours-bus'

const RESOURCE = 'staff-weekly-hours'

/** A save of a member's day brings the whole week with it, so its announcement calls for no read. */
let runningSaves = 0

// A week carries the opening hours, and those are changed on another page, while no week is on screen to listen.
onWorkingHoursChanged((workspaceId) => {
  if (runningSaves > 0) return
  mutateKeys((key) => Array.isArray(key) && key[0] === RESOURCE && (workspaceId === null || key[1] === workspaceId))
})

export function useStaffWeek(workspaceId: string, memberId: string) {
  const { data, error, mutate } = useSWR(
    [RESOURCE, workspaceId, memberId],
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
