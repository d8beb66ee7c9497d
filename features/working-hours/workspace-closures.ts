/*
 * Reads a workspace's one-off closures and cuts them out of opening ranges. The hook caches the
 * rows per workspace and hands back a lookup by Jalali day, while the cutting itself works on
 * times alone.
 */
import { useMemo } from 'react'
import useSWR from 'swr'
import { minutesToTime } from '@/core/dates/time-of-day'
import { formatJalaliDate } from '@/core/dates/wire'
import { readAgainOnReturn } from '@/core/read-again'
import { toClosureEntries } from './closures'
import { isInOrder, rangeMinutes } from './day-ranges'
import type { DayRange } from './working-hours'
import { workingHoursApi } from './working-hours-api'
import { workspaceClosuresKey } from './working-hours-keys'

export const workspaceClosureKind = (workspaceId: string) =>
  ({ entityType: 'workspace', entityId: workspaceId, format: 'block', period: 'once' }) as const

export const readWorkspaceClosures = (workspaceId: string) =>
  workingHoursApi.getWorkingHours(workspaceClosureKind(workspaceId))

/** When the workspace is closed on a Jalali day, beyond its weekly hours: a day off, or part of one. */
export function useWorkspaceClosures(workspaceId: string | null): (day: string) => DayRange[] {
  // A null key stops SWR from fetching until a workspace is known.
  const { data } = useSWR(
    workspaceId ? workspaceClosuresKey(workspaceId) : null,
    ([, id]) => readWorkspaceClosures(id),
    readAgainOnReturn(10_000),
  )
  // The lookup keeps its identity until the data changes. Before the first answer it reports no
  // closures.
  return useMemo(() => {
    const closures = toClosureEntries(data ?? []).map(({ day, ...times }) => ({ ...times, day: formatJalaliDate(day) }))
    return (day) => closures.filter((closure) => closure.day === day)
  }, [data])
}

/**
 * Reads an end of 23:59 as minute 1440, so a whole-day closure covers the last minute too.
 */
const endOf = ({ endTime }: DayRange) => minutesToTime(rangeMinutes(endTime, true))
const earlier = (one: string, other: string) => (rangeMinutes(one) < rangeMinutes(other) ? one : other)
const later = (one: string, other: string) => (rangeMinutes(one) > rangeMinutes(other) ? one : other)

/** What the closures of a day leave of its opening ranges. */
export function withoutClosures(open: DayRange[], closures: readonly DayRange[]): DayRange[] {
  return closures.reduce(
    (ranges, closure) =>
      ranges.flatMap((range) => {
        // What lies before and after the closure: 09:00-13:00 closed 12:30-18:00 gives 09:00-12:30
        // and 18:00-13:00, and the filter drops the second.
        const parts = [
          { startTime: range.startTime, endTime: earlier(range.endTime, closure.startTime) },
          { startTime: later(range.startTime, endOf(closure)), endTime: range.endTime },
        ]
        return parts.filter(isInOrder)
      }),
    open,
  )
}
