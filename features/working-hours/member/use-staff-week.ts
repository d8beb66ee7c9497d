/*
 * Reads a member's week through SWR and saves single days, with both working on the same cache
 * key.
 */
import useSWR from 'swr'
import { keepAnswer } from '@/core/follow-changes'
import { readAgainWhenShown } from '@/core/read-again'
import type { StaffDay } from '../working-hours'
import { workingHoursApi } from '../working-hours-api'
import { staffWeekKey } from '../working-hours-keys'

export function useStaffWeek(workspaceId: string, memberId: string) {
  const key = staffWeekKey(workspaceId, memberId)
  // The first part of the key is dropped, and the rest become the arguments of the request.
  const { data, error, mutate } = useSWR(
    key,
    ([, ...ids]) => workingHoursApi.getStaffWeeklyHours(...ids),
    readAgainWhenShown(),
  )

  /** The answer is the whole week. */
  async function saveDay(day: StaffDay) {
    // The day goes out as a list of one. If the update rejects, keepAnswer isn't reached and the
    // caller gets the error.
    await keepAnswer(key, await workingHoursApi.updateStaffWeeklyHours(workspaceId, memberId, [day]))
  }

  return { week: data, error, refresh: () => mutate(), saveDay }
}
