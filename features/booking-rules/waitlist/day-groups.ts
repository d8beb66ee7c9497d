import { isValidDate } from '@/core/dates/days'
import { toGregorian } from '@/core/dates/jalali'
import { formatJalaliDate } from '@/core/dates/wire'
import { formatJalaliDay } from '@/kit/format/day-and-time'
import type { WaitlistEntry } from '../booking-rules'
import { parseJalaliDayKey } from '../rule-vocabulary'

interface DayGroup {
  day: string
  entries: [WaitlistEntry, ...WaitlistEntry[]]
}

/** Neighbours of one day form a group; the order is the server's. */
export function groupByDay(entries: WaitlistEntry[]): DayGroup[] {
  const groups: DayGroup[] = []
  for (const entry of entries) {
    const last = groups.at(-1)
    if (last?.day === entry.day) last.entries.push(entry)
    else groups.push({ day: entry.day, entries: [entry] })
  }
  return groups
}

export function dayTitle(dayKey: string): string {
  const parts = parseJalaliDayKey(dayKey)
  const date = parts && toGregorian(parts.year, parts.month, parts.day)
  // As text: a `Date` would count as an instant, and noon on a device far west is the next day in Tehran.
  return (date && isValidDate(date) && formatJalaliDay(formatJalaliDate(date))) || dayKey
}
