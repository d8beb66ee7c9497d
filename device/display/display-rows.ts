import { readInstant } from '@/core/dates/tehran'
import type { DesktopSummary, DesktopSummaryItem } from '../app-records'

const ENDED_STAYS_MS = 900_000
const MOST_ROWS = 8

export interface DisplayRow {
  item: DesktopSummaryItem
  state: 'past' | 'now' | 'next' | 'later'
}

/** What is left of the day at `now`. The rows move on with the clock, also while the summary cannot be read again. */
export function displayRows({ next, upcoming }: Pick<DesktopSummary, 'next' | 'upcoming'>, now: number): DisplayRow[] {
  const visits = [next ?? [], upcoming ?? []]
    .flat()
    .filter((item, index, all) => all.findIndex((other) => other.appointmentId === item.appointmentId) === index)
    .map((item) => ({ item, start: readInstant(item.startTime) ?? 0, end: readInstant(item.endTime) ?? 0 }))
    .filter(({ end }) => end + ENDED_STAYS_MS > now)
    .sort((a, b) => a.start - b.start)
  const firstToCome = visits.find(({ start }) => start > now)

  function stateOf(visit: (typeof visits)[number]) {
    if (visit.end <= now) return 'past'
    if (visit.start <= now) return 'now'
    return visit === firstToCome ? 'next' : 'later'
  }

  return visits.slice(0, MOST_ROWS).map((visit) => ({ item: visit.item, state: stateOf(visit) }))
}
