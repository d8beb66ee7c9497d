import { addDays, daysBetween, isSameDay, isValidDate, startOfDay } from '@/core/dates/days'
import { parseServerDay } from '@/core/dates/server-dates'
import { tehranNow } from '@/core/dates/tehran'
import { DAY_MINUTES, rangeMinutes } from './day-ranges'
import type { DayRange, WorkingHoursRange } from './working-hours'

export const WHOLE_DAY_START = '00:00'
export const WHOLE_DAY_END = '23:59'
export const WHOLE_DAY: DayRange = { startTime: WHOLE_DAY_START, endTime: WHOLE_DAY_END }

const MAX_CLOSURE_DAYS = 31

export const CLOSURE_RANGE_ERRORS = {
  missing: 'تاریخ روز تعطیل را انتخاب کنید.',
  past: 'این تاریخ گذشته است. از امروز به بعد را انتخاب کنید.',
  reversed: 'تاریخ پایان باید بعد از تاریخ شروع باشد.',
  too_long: 'هر بار حداکثر ۳۱ روز پشت سر هم ثبت می‌شود.',
}

export type ClosureRange = { days: Date[]; error: null } | { days: null; error: keyof typeof CLOSURE_RANGE_ERRORS }

/** A day off of the workspace or a day of a member's leave, whole or in part. */
export interface ClosureEntry extends DayRange {
  id: string
  /** At local midnight. */
  day: Date
}

/** One row of the upcoming list: a run of whole days, or part of one day. */
export interface ClosureGroup extends DayRange {
  ids: string[]
  from: Date
  to: Date
  days: number
  wholeDay: boolean
}

const isWholeDay = ({ startTime, endTime }: DayRange) =>
  rangeMinutes(startTime) === 0 && rangeMinutes(endTime, true) === DAY_MINUTES

/** The rows that are switched on and name a readable day. */
export function toClosureEntries(rows: readonly WorkingHoursRange[]): ClosureEntry[] {
  return rows.flatMap(({ id, date, startTime, endTime, isActive }) => {
    const day = parseServerDay(date)
    return day && isActive !== false ? { id, day, startTime, endTime } : []
  })
}

/** Every day from `from` to `to`, both counted; without `to`, that one day. */
export function expandClosureRange(from: Date | null | undefined, to?: Date | null, now = tehranNow()): ClosureRange {
  if (!isValidDate(from)) return { days: null, error: 'missing' }
  if (daysBetween(now, from) < 0) return { days: null, error: 'past' }
  const length = isValidDate(to) ? daysBetween(from, to) + 1 : 1
  if (length < 1) return { days: null, error: 'reversed' }
  if (length > MAX_CLOSURE_DAYS) return { days: null, error: 'too_long' }
  return { days: Array.from({ length }, (_, index) => startOfDay(addDays(from, index))), error: null }
}

/** A day that is closed only in part can still be closed whole. */
export function daysNotClosedYet(days: readonly Date[], entries: readonly ClosureEntry[]): Date[] {
  const closed = entries.filter(isWholeDay)
  return days.filter((day) => !closed.some((entry) => isSameDay(entry.day, day)))
}

export function groupUpcomingClosures(entries: readonly ClosureEntry[], now = tehranNow()): ClosureGroup[] {
  const upcoming = entries
    .filter(({ day }) => isValidDate(day) && daysBetween(now, day) >= 0)
    .sort((a, b) => daysBetween(b.day, a.day) || rangeMinutes(a.startTime) - rangeMinutes(b.startTime))

  const groups: ClosureGroup[] = []
  for (const entry of upcoming) {
    const { id, day, startTime, endTime } = entry
    const wholeDay = isWholeDay(entry)
    const run = groups.at(-1)
    if (wholeDay && run?.wholeDay && daysBetween(run.to, day) <= 1) {
      run.ids.push(id)
      run.to = day
      run.days = daysBetween(run.from, day) + 1
    } else {
      groups.push({
        ids: [id],
        from: day,
        to: day,
        days: 1,
        wholeDay,
        startTime: startTime.slice(0, 5),
        endTime: endTime.slice(0, 5),
      })
    }
  }
  return groups
}
