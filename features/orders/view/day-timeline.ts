import { HOUR_MS } from '@/core/dates/jalali'
import { readJalaliDateTime } from '@/core/dates/wire'
import type { Appointment } from '@/features/calendar/appointment'
import type { AppointmentStatus } from '@/features/calendar/appointment-status'

const MARGIN_MS = 3 * HOUR_MS
const THINNEST_BLOCK = 1

/** Every `Date` in this module is a wall-clock `Date`. */
export interface TimelineVisit {
  id: string
  start: Date
  end: Date
  staffIds: string[]
  status: AppointmentStatus
}

export interface TimelineBlock extends Pick<TimelineVisit, 'id' | 'status' | 'start'> {
  /** Both in percent of the window. */
  offset: number
  width: number
  kind: 'self' | 'same_staff' | 'other'
}

/** Null when a time cannot be read. */
export function toTimelineVisit(
  { id, status, startTime, endTime }: Pick<Appointment, 'id' | 'status' | 'startTime' | 'endTime'>,
  staffIds: string[],
): TimelineVisit | null {
  const start = readJalaliDateTime(startTime)
  const end = readJalaliDateTime(endTime)
  return start && end && { id, status, start, end, staffIds }
}

// By the local fields: Tehran's whole hours are half hours since the epoch.
const wholeHourBefore = (timeMs: number) => new Date(timeMs).setMinutes(0, 0, 0)

const overlaps = ({ start, end }: TimelineVisit, fromMs: number, toMs: number) =>
  end.getTime() > fromMs && start.getTime() < toMs

/** The visit among the others of its day, from three hours before it to three hours after. */
export function buildDayTimeline(visit: TimelineVisit, day: TimelineVisit[], now: Date) {
  const startMs = wholeHourBefore(visit.start.getTime() - MARGIN_MS)
  const endMs = wholeHourBefore(visit.end.getTime() + MARGIN_MS + HOUR_MS - 1)
  const positionOf = (time: Date) => Math.min(100, Math.max(0, (100 * (time.getTime() - startMs)) / (endMs - startMs)))

  const blockOf = ({ id, status, start, end }: TimelineVisit, kind: TimelineBlock['kind']): TimelineBlock => {
    const offset = positionOf(start)
    return { id, status, start, kind, offset, width: Math.max(THINNEST_BLOCK, positionOf(end) - offset) }
  }
  const sharesStaff = ({ staffIds }: TimelineVisit) => staffIds.some((id) => visit.staffIds.includes(id))
  const others = day.filter(
    (other) => other.id !== visit.id && other.status !== 'cancelled' && overlaps(other, startMs, endMs),
  )

  const hours: number[] = []
  for (let hourMs = startMs; hourMs <= endMs; hourMs += HOUR_MS) hours.push(new Date(hourMs).getHours())

  return {
    hours,
    // The visit comes last, so that it is drawn on top.
    blocks: [
      ...others.map((other) => blockOf(other, sharesStaff(other) ? 'same_staff' : 'other')),
      blockOf(visit, 'self'),
    ],
    nowOffset: now.getTime() >= startMs && now.getTime() <= endMs ? positionOf(now) : null,
    hasConflict: others.some(
      (other) => sharesStaff(other) && overlaps(other, visit.start.getTime(), visit.end.getTime()),
    ),
  }
}
