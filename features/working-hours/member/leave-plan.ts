/*
 * Turns the draft of the leave form into the days and times to record, or into one error text. The
 * two kinds part after the day range is expanded: hours are checked for order, whole days against
 * the entries that exist.
 */
import { CLOSURE_RANGE_ERRORS, type ClosureEntry, daysNotClosedYet, expandClosureRange, WHOLE_DAY } from '../closures'
import { rangeMinutes } from '../day-ranges'
import type { DayRange } from '../working-hours'
import { LEAVE_COPY } from '../working-hours-copy'

export interface LeaveDraft extends DayRange {
  kind: 'whole' | 'hours'
  from?: Date
  to?: Date
}

export interface LeavePlan {
  days: Date[]
  times: DayRange
}

const LEAVE_RANGE_ERRORS = { ...CLOSURE_RANGE_ERRORS, missing: LEAVE_COPY.missingDay }

/** The blocks that the form asks for and that are not there yet, or what is wrong with it. */
export function planLeave(draft: LeaveDraft, entries: readonly ClosureEntry[]): LeavePlan | { error: string } {
  const { kind, from, to, startTime, endTime } = draft
  // With hours, a last day picked earlier for whole days is ignored.
  const { days, error } = expandClosureRange(from, kind === 'whole' ? to : null)
  if (error) return { error: LEAVE_RANGE_ERRORS[error] }

  if (kind === 'hours') {
    const inOrder = rangeMinutes(startTime) < rangeMinutes(endTime, true)
    return inOrder ? { days, times: { startTime, endTime } } : { error: LEAVE_COPY.endBeforeStart }
  }

  // Days already taken drop out silently: of three days with one taken, two are planned. Only when
  // none is left is it an error.
  const newDays = daysNotClosedYet(days, entries)
  if (newDays.length === 0) return { error: days.length === 1 ? LEAVE_COPY.dayTaken : LEAVE_COPY.daysTaken }
  return { days: newDays, times: WHOLE_DAY }
}
