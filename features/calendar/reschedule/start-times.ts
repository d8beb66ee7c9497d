import { readInstant } from '@/core/dates/tehran'
import { minutesToTime, timeToMinutes } from '@/core/dates/time-of-day'
import { DAY_MINUTES } from '@/features/working-hours/day-ranges'
import type { DayRange } from '@/features/working-hours/working-hours'
import type { Appointment, AppointmentServiceLine } from '../appointment'
import { DAY_PART_LABELS } from './reschedule-copy'

const STEP_MINUTES = 30

/** Minutes after midnight; `to` belongs to the next part. */
const DAY_PARTS = [
  { label: DAY_PART_LABELS.morning, from: 0, to: 720 },
  { label: DAY_PART_LABELS.noon, from: 720, to: 960 },
  { label: DAY_PART_LABELS.afternoon, from: 960, to: 1140 },
  { label: DAY_PART_LABELS.night, from: 1140, to: DAY_MINUTES },
]

export type Span = Pick<Appointment, 'startTime' | 'endTime'>

/** The half hours at which a visit of this length fits into the open ranges, by part of the day. */
export function buildDayPartSlots(duration: number, openRanges: readonly DayRange[]) {
  const starts = Array.from({ length: DAY_MINUTES / STEP_MINUTES }, (_, index) => index * STEP_MINUTES).filter(
    (start) =>
      openRanges.some(
        ({ startTime, endTime }) =>
          timeToMinutes(startTime) <= start && start + duration <= Math.min(timeToMinutes(endTime), DAY_MINUTES),
      ),
  )
  return DAY_PARTS.map(({ label, from, to }) => ({
    label,
    times: starts.filter((start) => from <= start && start < to).map(minutesToTime),
  })).filter(({ times }) => times.length > 0)
}

const staffIdsOf = ({ services }: Served) => services.flatMap(({ staffId }) => staffId || [])

// As instants: of two texts for the same minute, only one may carry seconds.
const isBefore = (one: string, other: string) => (readInstant(one) ?? Number.NaN) < (readInstant(other) ?? Number.NaN)

/** A visit as far as it stands in another's way. */
type Served = Pick<Appointment, 'id'> & { services: Pick<AppointmentServiceLine, 'staffId'>[] }

/** The visits that `moved` would run into at `span`. A visit without a member could be anybody's. */
export function findOverlappingAppointments(others: readonly Appointment[], moved: Served, span: Span) {
  const staffIds = staffIdsOf(moved)
  const mayShareStaff = (theirs: string[]) =>
    staffIds.length === 0 || theirs.length === 0 || theirs.some((id) => staffIds.includes(id))

  return others.filter(
    (other) =>
      other.id !== moved.id &&
      other.status !== 'cancelled' &&
      mayShareStaff(staffIdsOf(other)) &&
      isBefore(other.startTime, span.endTime) &&
      isBefore(span.startTime, other.endTime),
  )
}
