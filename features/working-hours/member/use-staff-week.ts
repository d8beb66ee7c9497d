import useSWR from 'swr'
import { keepAnswer } from '@/core/follow-changes'
import { orAsStored } from '@/core/lost-answers'
import { formatRanges } from '../day-ranges'
import type { StaffDay } from '../working-hours'
import { workingHoursApi } from '../working-hours-api'
import { staffWeekKey } from '../working-hours-keys'

const isSameDay = (one: StaffDay, other: StaffDay) =>
  one.dayOfWeek === other.dayOfWeek &&
  one.mode === other.mode &&
  (one.mode !== 'custom' || formatRanges(one.ranges) === formatRanges(other.ranges))

export function useStaffWeek(workspaceId: string, memberId: string) {
  const key = staffWeekKey(workspaceId, memberId)
  const { data, error, mutate } = useSWR(key, ([, ...ids]) => workingHoursApi.getStaffWeeklyHours(...ids), {
    revalidateIfStale: true,
  })

  /** The answer is the whole week. */
  async function saveDay(day: StaffDay) {
    const saved = await orAsStored(workingHoursApi.updateStaffWeeklyHours(workspaceId, memberId, [day]), async () => {
      const stored = await workingHoursApi.getStaffWeeklyHours(workspaceId, memberId)
      return stored.days.some((other) => isSameDay(other, day)) && stored
    })
    await keepAnswer(key, saved)
  }

  return { week: data, error, refresh: () => mutate(), saveDay }
}
