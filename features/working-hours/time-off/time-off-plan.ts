/*
 * Turns a draft into the days and times to write, or into one error text. The range is expanded
 * and checked first; then hours need only be in order, while whole days lose those that are closed
 * already.
 */
import { CLOSURE_RANGE_ERRORS, type ClosureEntry, daysNotClosedYet, expandClosureRange, WHOLE_DAY } from '../closures'
import { isInOrder } from '../day-ranges'
import type { DayRange } from '../working-hours'
import { LEAVE_COPY } from '../working-hours-copy'

export interface TimeOffDraft extends DayRange {
  kind: 'whole' | 'hours'
  from?: Date
  to?: Date
}

export interface TimeOffPlan {
  days: Date[]
  times: DayRange
}

export interface TimeOffErrors {
  missingDay?: string
  dayTaken: string
  daysTaken: string
}

/** The blocks that the form asks for and that are not there yet, or what is wrong with it. */
export function planTimeOff(
  { kind, from, to, startTime, endTime }: TimeOffDraft,
  entries: readonly ClosureEntry[],
  copy: TimeOffErrors,
): TimeOffPlan | { error: string } {
  // A last day left over from whole days is ignored for hours, so these cover one day.
  const { days, error } = expandClosureRange(from, kind === 'whole' ? to : null)
  if (error) return { error: (error === 'missing' && copy.missingDay) || CLOSURE_RANGE_ERRORS[error] }

  if (kind === 'hours') {
    const times = { startTime, endTime }
    return isInOrder(times) ? { days, times } : { error: LEAVE_COPY.endBeforeStart }
  }

  const newDays = daysNotClosedYet(days, entries)
  // The wording follows the days asked for, as none are left: one gives `dayTaken`, two or more
  // `daysTaken`.
  if (newDays.length === 0) return { error: days.length === 1 ? copy.dayTaken : copy.daysTaken }
  return { days: newDays, times: WHOLE_DAY }
}
