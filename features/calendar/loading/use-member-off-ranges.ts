/*
 * Works out when one member is off on a given day, as ranges the calendar can draw. The team's
 * hours are read for the whole week, cached under the week's first day, so days of one week share
 * an entry. From that answer the member's day is picked, and the gaps around its working ranges
 * become the result. Null means unknown, which differs from an empty list, a day without time off.
 */
import { useMemo } from 'react'
import useSWR from 'swr'
import { gregorianDayKey, parseServerDay } from '@/core/dates/server-dates'
import { minutesToTime } from '@/core/dates/time-of-day'
import { readAgainOnReturn } from '@/core/read-again'
import { type ClosedRange, getWeekDayFromJalaliDate } from '@/features/working-hours/availability'
import { DAY_MINUTES, rangeMinutes, sortRanges } from '@/features/working-hours/day-ranges'
import type { DayRange, TeamHours } from '@/features/working-hours/working-hours'
import { workingHoursApi } from '@/features/working-hours/working-hours-api'
import { teamHoursKey } from './calendar-keys'
import { dateOfDay, weekStartOf } from './week'

export type MemberOffRange = ClosedRange

const offRange = (start: number, end: number): MemberOffRange => ({
  id: `member-off-${start}`,
  startTime: minutesToTime(start),
  endTime: minutesToTime(end),
})

/**
 * Walks the sorted ranges with a cursor at the end of the time covered so far. Working minutes 540
 * to 780 and 720 to 1080 give off ranges 0 to 540 and 1080 to DAY_MINUTES; the overlap leaves no
 * gap. No working ranges at all give one range over the full day.
 */
function offRangesAround(working: DayRange[]) {
  const off: MemberOffRange[] = []
  let cursor = 0
  for (const { startTime, endTime } of sortRanges(working)) {
    const [start, end] = [rangeMinutes(startTime), rangeMinutes(endTime, true)]
    // An empty or backward range is skipped before it can open a gap or move the cursor.
    if (end <= start) continue
    if (start > cursor) off.push(offRange(cursor, start))
    // The maximum keeps a short range inside a longer one from pulling the cursor back.
    cursor = Math.max(cursor, end)
  }
  return cursor < DAY_MINUTES ? [...off, offRange(cursor, DAY_MINUTES)] : off
}

/** Null when the week's hours say nothing of that member on that day. */
export function memberOffRangesOf(team: TeamHours[], memberId: string, day: string): MemberOffRange[] | null {
  const days = team.find(({ userId }) => userId === memberId)?.days ?? []
  const dayKey = gregorianDayKey(dateOfDay(day))
  const isTheDay = ({ date }: { date: string }) => {
    const parsed = parseServerDay(date)
    return parsed !== null && gregorianDayKey(parsed) === dayKey
  }
  // A matching date wins. Otherwise the weekday serves as an index, which relies on the days being
  // listed from the week's start, as they are requested.
  const found = days.find(isTheDay) ?? days[getWeekDayFromJalaliDate(day)]
  return found ? offRangesAround(found.ranges) : null
}

/** Everybody's hours in the week of the day: the opening hours, less what is off for all or for one. */
export function useTeamHours(workspaceId: string | null, day: string) {
  const from = gregorianDayKey(dateOfDay(weekStartOf(day)))
  return useSWR(
    workspaceId ? teamHoursKey(workspaceId, from) : null,
    ([, workspaceId, from]) => workingHoursApi.getTeamHours({ workspaceId, from, days: 7 }),
    readAgainOnReturn(10_000),
  )
}

/** When the one member on screen does not work on the day. */
export function useMemberOffRanges(workspaceId: string | null, day: string, enabled: boolean, memberId: string | null) {
  // A null workspace makes the SWR key null, so nothing is requested until exactly one member is
  // on screen.
  const { data: team } = useTeamHours(enabled && memberId ? workspaceId : null, day)

  const memberOffRanges = useMemo(
    () => (team && memberId ? memberOffRangesOf(team, memberId, day) : null),
    [team, memberId, day],
  )
  return { memberOffRanges }
}
