import { parseServerDateTime } from '@/core/dates/server-dates'
import { toPersianDigits } from '@/core/digits'
import type { ClosureEntry } from '../closures'
import { rangeMinutes } from '../day-ranges'
import type { LeaveConflict } from '../working-hours'

/** Each appointment once, in time order: leave is recorded day by day, and every day answers a list of its own. */
export function mergeLeaveConflicts(lists: readonly LeaveConflict[][]): LeaveConflict[] {
  const byAppointment = new Map<string, LeaveConflict>()
  for (const conflict of lists.flat()) {
    if (conflict.appointmentId && !byAppointment.has(conflict.appointmentId))
      byAppointment.set(conflict.appointmentId, conflict)
  }
  return [...byAppointment.values()].sort((a, b) => a.startTime.localeCompare(b.startTime))
}

const momentOf = (day: Date, minutes: number) => day.getTime() + minutes * 60_000

/** Not any more once the leave has been taken back. */
export const liesIn = (leave: readonly ClosureEntry[]) => (visit: LeaveConflict) => {
  const start = parseServerDateTime(visit.startTime)?.getTime()
  const end = parseServerDateTime(visit.endTime)?.getTime()
  if (!start || !end) return true
  return leave.some(
    ({ day, startTime, endTime }) =>
      momentOf(day, rangeMinutes(startTime)) < end && start < momentOf(day, rangeMinutes(endTime, true)),
  )
}

export const leaveConflictsTitle = (count: number) => `${toPersianDigits(count)} نوبت در این بازه هست`
