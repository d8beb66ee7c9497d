/*
 * Works out which parts of a day are closed, tests a time against a set of ranges, and reshapes
 * rows and day strings for the calendar. Opening ranges are sorted, merged and then walked with a
 * cursor that emits the gaps between them. The arithmetic runs on minutes since midnight and turns
 * back into time strings only when a closed range is built. No state is shared, and the ranges
 * passed in are left as they were.
 */
import { getWeekdayIndex } from '@/core/dates/days'
import { minutesToTime, timeToMinutes } from '@/core/dates/time-of-day'
import { addDaysToJalaliString, parseJalaliDateTime } from '@/core/dates/wire'
import { DAY_MINUTES, rangeMinutes, sortRanges } from './day-ranges'
import type { DayRange, WorkingHoursRange } from './working-hours'

/** A stretch of a day in which the workspace is closed; it may end at "24:00". */
export interface ClosedRange extends DayRange {
  id: string
}

/** A member's closed hours as the calendar draws them. */
export interface WorkingHoursBlockEvent extends DayRange {
  id: string
  workingHoursId: string
  workspaceId: string
  userId: string
  date: string
  formattedTime?: string
  isActive: boolean
}

/** 0 is Saturday, 6 is Friday. */
export function getWeekDayFromJalaliDate(day: string): number {
  return getWeekdayIndex(parseJalaliDateTime(`${day}T00:00:00`))
}

export function getCalendarAdjacentWindow(current: string) {
  const previous = addDaysToJalaliString(current, -1)
  const next = addDaysToJalaliString(current, 1)
  return { previous, current, next, dates: [previous, current, next] }
}

/**
 * Relies on the sort: with starts ascending, a range can only join the last merged one. Ranges
 * that touch join too, so 10:00–12:00 and 12:00–14:00 become 600–840.
 */
function mergeRanges(ranges: readonly DayRange[]) {
  const merged: { start: number; end: number }[] = []
  for (const { startTime, endTime } of sortRanges(ranges)) {
    const [start, end] = [timeToMinutes(startTime), timeToMinutes(endTime)]
    const last = merged.at(-1)
    // The maximum keeps a nested range from shortening the one around it: 10:00–12:00 inside
    // 09:00–18:00 still ends at 1080.
    if (last && start <= last.end) last.end = Math.max(last.end, end)
    else merged.push({ start, end })
  }
  return merged
}

const closedRange = (id: string, start: number, end: number): ClosedRange => ({
  id,
  startTime: minutesToTime(start),
  endTime: minutesToTime(end),
})

/** What a day's active opening ranges leave closed, in time order. */
export function buildInverseAllowRanges(ranges: readonly DayRange[]): ClosedRange[] {
  // Without this case the tail below would cover the same whole day, but under the id
  // "unavailable-tail-0".
  if (ranges.length === 0) return [closedRange('full-day-unavailable', 0, DAY_MINUTES)]
  const closed: ClosedRange[] = []
  let cursor = 0
  // For 10:00–14:00 and 16:00–20:00 the gaps are 0–600, 840–960 and, as the tail, 1200–1440.
  for (const [index, { start, end }] of mergeRanges(ranges).entries()) {
    if (start > cursor) closed.push(closedRange(`unavailable-${index}-${cursor}`, cursor, start))
    cursor = Math.max(cursor, end)
  }
  if (cursor < DAY_MINUTES) closed.push(closedRange(`unavailable-tail-${cursor}`, cursor, DAY_MINUTES))
  return closed
}

/** A range holds its start minute and not its end minute. */
export function isTimeWithinRanges(time: string, ranges: readonly DayRange[]): boolean {
  const minutes = timeToMinutes(time)
  return ranges.some(
    ({ startTime, endTime }) => timeToMinutes(startTime) <= minutes && minutes < timeToMinutes(endTime),
  )
}

export const isTimeBlocked = (time: string, blocks: readonly DayRange[]) => isTimeWithinRanges(time, blocks)

/**
 * The event gets a prefixed id of its own; the row's bare id stays in workingHoursId, which is the
 * one the edit address needs.
 */
export function mapWorkingHoursBlockToCalendarEvent(row: WorkingHoursRange): WorkingHoursBlockEvent {
  return {
    id: `block-${row.id}`,
    workingHoursId: row.id,
    workspaceId: row.workspaceId,
    userId: row.entityId,
    date: row.date ?? '',
    startTime: row.startTime,
    endTime: row.endTime,
    formattedTime: row.formattedTime,
    isActive: row.isActive,
  }
}

/** "24:00" carries over to the next day's midnight. */
export function combineDateAndTime(date: Date, time: string): Date {
  // Only the local calendar day of the date counts, its time of day is dropped. The minutes may
  // exceed 59, as Date rolls them over: "09:30" goes in as 570.
  return new Date(date.getFullYear(), date.getMonth(), date.getDate(), 0, rangeMinutes(time))
}
