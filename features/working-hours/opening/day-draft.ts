import { minutesToTime, timeToMinutes } from '@/core/dates/time-of-day'
import { isInOrder, overlap, sortRanges } from '../day-ranges'
import type { DayRange, WorkingHoursRange } from '../working-hours'
import { OPENING_COPY } from '../working-hours-copy'

export interface EditedRange extends DayRange {
  key: string
  /** Of the row that holds this range, once there is one. */
  id?: string
}

/** One weekday in the editor. A closed day keeps its ranges for when it opens again. */
export interface DayDraft {
  open: boolean
  ranges: EditedRange[]
}

const USUAL_HOURS: DayRange = { startTime: '09:00', endTime: '17:00' }

let lastKey = 0

function editedRange({ id, startTime, endTime }: DayRange & { id?: string }): EditedRange {
  return { key: `r${++lastKey}`, id, startTime: startTime.slice(0, 5), endTime: endTime.slice(0, 5) }
}

/** `rows` are all rows of the weekday, active or not. */
export function draftOf(rows: readonly WorkingHoursRange[]): DayDraft {
  const active = rows.filter((row) => row.isActive)
  const shown = sortRanges(active.length > 0 ? active : rows)
  return { open: active.length > 0, ranges: (shown.length > 0 ? shown : [USUAL_HOURS]).map(editedRange) }
}

export const snapshotOf = ({ open, ranges }: DayDraft) =>
  JSON.stringify([open, ranges.map(({ startTime, endTime }) => [startTime, endTime])])

/** Goes on where the last range ends, to a whole hour; when the day has no room for that, the usual hours. */
export function rangeAfter(ranges: readonly DayRange[]): EditedRange {
  const lastEnd = ranges.at(-1)?.endTime
  if (!lastEnd || timeToMinutes(lastEnd) > 22 * 60) return editedRange(USUAL_HOURS)
  const endHour = Math.min(Math.floor(timeToMinutes(lastEnd) / 60) + 2, 23)
  return editedRange({ startTime: lastEnd, endTime: minutesToTime(endHour * 60) })
}

/** One text or null for each range, in their order. */
export function rangeErrors(ranges: readonly DayRange[]): (string | null)[] {
  return ranges.map((range) => {
    if (!isInOrder(range)) return OPENING_COPY.endBeforeStart
    return ranges.some((other) => other !== range && isInOrder(other) && overlap(range, other))
      ? OPENING_COPY.overlap
      : null
  })
}
