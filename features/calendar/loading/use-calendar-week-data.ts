import { useCallback, useEffect, useMemo, useRef } from 'react'
import useSWR from 'swr'
import { readAgainOnReturn } from '@/core/read-again'
import { sameJson } from '@/core/same-json'
import { useMembership } from '@/core/workspace/use-workspace-access'
import {
  buildInverseAllowRanges,
  type ClosedRange,
  mapWorkingHoursBlockToCalendarEvent,
  type WorkingHoursBlockEvent,
} from '@/features/working-hours/availability'
import { WEEKDAYS } from '@/features/working-hours/working-hours'
import { workingHoursApi } from '@/features/working-hours/working-hours-api'
import { useWorkspaceClosures, withoutClosures } from '@/features/working-hours/workspace-closures'
import type { AppointmentStatus } from '../appointment-status'
import { appointmentsApi } from '../appointments-api'
import { weekAppointmentsKey, weekBlocksKey, weekHoursKey } from './calendar-keys'
import { weekFrom, weekStartOf } from './week'

export interface CalendarWeekDay {
  date: string
  closedRanges: ClosedRange[]
  /** The workspace does not open on this day. */
  closed: boolean
  /** Nor on this weekday of any other week. */
  closedWeekly: boolean
}

interface WeekOptions {
  workspaceId?: string | null
  selectedDate: string
  visibleStatuses: AppointmentStatus[]
  enabled: boolean
  withBlocks?: boolean
  /** Shows what is cached and asks for nothing yet. Only from the start: once false, it stays so. */
  waits?: boolean
}

const GAPS_RETRY_MS = 5000

const NO_BLOCKS: WorkingHoursBlockEvent[] = []

/** A week seen before shows at once and is read again behind the picture. */
const KEPT_FRESH = { ...readAgainOnReturn(10_000), compare: sameJson }

async function readAppointments([, workspaceId, weekStart]: ReturnType<typeof weekAppointmentsKey>) {
  return { weekStart, ...(await appointmentsApi.getAppointmentsOfDays(workspaceId, weekFrom(weekStart))) }
}

const readOpenHours = ([, workspaceId]: ReturnType<typeof weekHoursKey>) =>
  Promise.all(WEEKDAYS.map((dayOfWeek) => workingHoursApi.getWorkspaceAllowRulesForDay({ workspaceId, dayOfWeek })))

async function readBlocks([, workspaceId, userId, weekStart]: ReturnType<typeof weekBlocksKey>) {
  const days = weekFrom(weekStart).map(async (date) => {
    const rows = await workingHoursApi.getUserOnceBlocksForDate({ userId, workspaceId, date })
    return rows.filter(({ isActive }) => isActive).map((row) => ({ ...mapWorkingHoursBlockToCalendarEvent(row), date }))
  })
  return (await Promise.all(days)).flat()
}

/** The selected day's week, Saturday to Friday. */
export function useCalendarWeekData({
  selectedDate,
  visibleStatuses,
  enabled,
  withBlocks = true,
  waits = false,
  ...options
}: WeekOptions) {
  const workspaceId = (enabled && options.workspaceId) || null
  const memberId = useMembership()?.id
  const weekStart = weekStartOf(selectedDate)
  const dates = useMemo(() => weekFrom(weekStart), [weekStart])

  const keptFresh = { ...KEPT_FRESH, isPaused: () => waits }
  const visits = useSWR(workspaceId && weekAppointmentsKey(workspaceId, weekStart), readAppointments, {
    ...keptFresh,
    keepPreviousData: true,
    dedupingInterval: 5000,
  })
  const hasGaps = Boolean(visits.data?.unknownDays.length)
  const readVisits = visits.mutate
  // Not by SWR's own interval, which gives up after one failed read.
  useEffect(() => {
    if (!hasGaps) return
    const timer = setInterval(() => void readVisits(), GAPS_RETRY_MS)
    return () => clearInterval(timer)
  }, [hasGaps, readVisits])

  const hours = useSWR(workspaceId && weekHoursKey(workspaceId), readOpenHours, keptFresh)
  const blocks = useSWR(
    workspaceId && withBlocks && memberId ? weekBlocksKey(workspaceId, memberId, weekStart) : null,
    readBlocks,
    { ...keptFresh, keepPreviousData: true },
  )

  const appointments = useMemo(
    () => visits.data?.appointments.filter(({ status }) => visibleStatuses.includes(status)) ?? [],
    [visits.data, visibleStatuses],
  )
  const closuresOf = useWorkspaceClosures(workspaceId)
  const days = useMemo(
    (): CalendarWeekDay[] =>
      hours.data
        ? dates.map((date, weekday) => {
            const weekly = hours.data?.[weekday]?.filter(({ isActive }) => isActive) ?? []
            const open = withoutClosures(weekly, closuresOf(date))
            const closedRanges = buildInverseAllowRanges(open)
            return { date, closedRanges, closed: open.length === 0, closedWeekly: weekly.length === 0 }
          })
        : [],
    [hours.data, dates, closuresOf],
  )
  const refresh = useCallback(
    () => Promise.all([visits.mutate(), hours.mutate(), blocks.mutate()]),
    [visits.mutate, hours.mutate, blocks.mutate],
  )

  // The appointments that SWR keeps of the week shown before lie on none of this one's days, which would look free.
  const hasWeek = visits.data?.weekStart === weekStart && hours.data !== undefined
  const hasWaited = useRef(waits)
  useEffect(() => {
    if (hasWaited.current && !waits) void refresh()
  }, [waits, refresh])

  return {
    weekStart,
    dates,
    appointments,
    /** Could not be read, for want of a network or because everything failed. */
    unknownDays: visits.error && visits.data?.weekStart !== weekStart ? dates : visits.data?.unknownDays,
    blockEvents: blocks.data ?? NO_BLOCKS,
    days,
    isLoading: workspaceId !== null && !hasWeek,
    hasWeek,
    error: (visits.error ?? hours.error ?? null) as unknown,
    refresh,
  }
}
