import { useMemo, useState } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { useMinBreakpoint } from '@/kit/foundation/breakpoints'
import { appointmentDay } from '../appointment'
import type { AppointmentStatus } from '../appointment-status'
import { CALENDAR_LOAD_COPY } from '../loading/loading-copy'
import { useCalendarDay } from '../loading/use-calendar-day'
import { useCalendarPendingCount } from '../loading/use-calendar-pending-count'
import { useCalendarStaffFilter } from '../loading/use-calendar-staff-filter'
import { useCalendarToday } from '../loading/use-calendar-today'
import { useCalendarWeekData } from '../loading/use-calendar-week-data'
import { type CalendarSpan, useDesktopSpan } from '../loading/view-preferences'
import { useCalendarLinks } from './use-calendar-links'
import { useDateLink } from './use-date-link'

/** Runs the calendar's loaders side by side, and reloads them together. */
export function useCalendarScreen() {
  const workspaceId = useWorkspaceId()
  const isWide = useMinBreakpoint('expanded')
  // Ahead of a link, which may ask for yesterday.
  const today = useCalendarToday()
  // Ahead of the day's loader, which then asks for the linked day alone.
  useDateLink()
  const day = useCalendarDay(today)
  const { selectedDate, filteredAppointments, gridAppointments } = day
  const staff = useCalendarStaffFilter(selectedDate)
  const { pendingCount, refreshPendingAppointments } = useCalendarPendingCount()
  const links = useCalendarLinks({ workspaceId, isWide })
  const { desktopSpan, setDesktopSpan } = useDesktopSpan()
  const span: CalendarSpan = isWide && day.viewMode === 'timeGridDay' ? desktopSpan : 'day'

  // One loader serves the week's grid and, in the day views, the marks of the strip.
  const visibleStatuses = useMemo((): AppointmentStatus[] => [...day.visibleStatuses, 'pending'], [day.visibleStatuses])
  const withBlocks = span === 'week'
  // The marks wait for the first day: a full week's ten pages would take the connections and the thread from it.
  const [waits, setWaits] = useState(span === 'day')
  if (waits && (span === 'week' || !day.isCalendarLoading)) setWaits(false)
  const week = useCalendarWeekData({ workspaceId, selectedDate, visibleStatuses, enabled: true, withBlocks, waits })
  const refreshWeek = week.refresh

  const { filterAppointments } = staff
  const dayAppointments = useMemo(
    () => filterAppointments(filteredAppointments),
    [filterAppointments, filteredAppointments],
  )
  const dayOnGrid = useMemo(() => filterAppointments(gridAppointments), [filterAppointments, gridAppointments])
  const weekAppointments = useMemo(() => filterAppointments(week.appointments), [filterAppointments, week.appointments])

  // Back from a visit's page, the day as the cached week has it stands in for the skeleton until it is read again.
  const showsLastSeen = waits && week.hasWeek
  const lastSeenDay = useMemo(
    () =>
      showsLastSeen
        ? {
            appointments: weekAppointments.filter((appointment) => appointmentDay(appointment) === selectedDate),
            backgroundRanges: week.days.find(({ date }) => date === selectedDate)?.closedRanges,
          }
        : null,
    [showsLastSeen, weekAppointments, week.days, selectedDate],
  )

  const hasWeekFailed = span === 'week' && !week.hasWeek && week.error !== null
  return {
    isWide,
    span,
    today,
    setDesktopSpan,
    day,
    week,
    staff,
    links,
    dayAppointments,
    dayOnGrid,
    lastSeenDay,
    weekAppointments,
    pendingCount,
    hasWeekFailed,
    error: hasWeekFailed ? getErrorMessage(week.error, CALENDAR_LOAD_COPY.windowFailed) : day.error,
    retry: () => Promise.all([day.handleRetryFetch(), refreshPendingAppointments(), refreshWeek()]),
    pullToRefresh: () => Promise.all([day.handlePullToRefresh(), refreshPendingAppointments(), refreshWeek()]),
    handleBlockDeleted: day.fetchWorkingHoursForDay,
  }
}

export type CalendarScreen = ReturnType<typeof useCalendarScreen>
