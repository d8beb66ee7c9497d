/*
 * Turns a report's day count and date text into the words of one tile. The count decides label and
 * value, the text gives the note, and a long absence replaces that note with follow-up advice.
 */
import type { CustomerReport } from '@/features/home/reports-api'
import { formatJalaliDay, formatTime } from '@/kit/format/day-and-time'
import { STATS_COPY } from './profile-copy'

/**
 * Inclusive: 30 days already asks for a follow-up, 29 does not.
 */
const FOLLOW_UP_AFTER_DAYS = 30

/**
 * A negative count lies ahead: -6 becomes the next visit, in 6 days.
 */
function distanceOf(days: number | null) {
  if (days === null) return { label: STATS_COPY.last, value: STATS_COPY.never }
  if (days < 0) return { label: STATS_COPY.next, value: STATS_COPY.daysAhead(-days) }
  return { label: STATS_COPY.last, value: days === 0 ? STATS_COPY.today : STATS_COPY.daysAgo(days) }
}

/**
 * Seconds are dropped and the time is optional: ' 1405-08-17T09:05:00' gives the day 1405-08-17
 * and 09:05. Text that does not match, or null, gives an empty note.
 */
function momentOf(text: string | null) {
  const [, day, time] = /^(\d{4}-\d{2}-\d{2})(?:T(\d{2}:\d{2}))?/.exec(text?.trim() ?? '') ?? []
  const dayLabel = day ? formatJalaliDay(day) : ''
  return dayLabel && time ? STATS_COPY.dayAndTime(dayLabel, formatTime(time)) : dayLabel
}

/** The words of the tile about a customer's last or next visit. */
export function nearestVisitOf(report: Pick<CustomerReport, 'daysSinceLastAppointment' | 'lastAppointmentAt'>) {
  const days = report.daysSinceLastAppointment ?? null
  const needsFollowUp = days !== null && days >= FOLLOW_UP_AFTER_DAYS
  const note = needsFollowUp ? STATS_COPY.followUp : momentOf(report.lastAppointmentAt)
  return { ...distanceOf(days), note, needsFollowUp }
}
