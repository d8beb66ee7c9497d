import { toPersianDigits } from '@/core/digits'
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

export const leaveConflictsTitle = (count: number) => `${toPersianDigits(count)} نوبت در این بازه هست`
