import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react'
import { onReturn } from '@/core/on-return'
import { useChanges } from '@/core/use-changes'
import { useMembership } from '@/core/workspace/use-workspace-access'
import { VISITS } from '@/features/orders/visit-sources'
import { onWorkingHoursChanged } from '@/features/working-hours/working-hours-bus'
import { useAppointmentsStore } from '../appointments-store'
import { CalendarWindow } from './calendar-window'

/** A `CalendarWindow` that lives as long as the screen and loads whenever it has to, and what it knows of the day. */
export function useCalendarWindow(workspaceId: string | null, day: string) {
  const memberId = useMembership()?.id ?? null
  const [calendarWindow] = useState(() => new CalendarWindow())

  useLayoutEffect(() => {
    if (workspaceId) return () => calendarWindow.close()
  }, [calendarWindow, workspaceId])

  // A layout effect: the requests leave ahead of the first paint, which never shows an earlier screen's error.
  useLayoutEffect(() => {
    if (!workspaceId) return
    calendarWindow.open(workspaceId, memberId)
    // A link may have chosen another day since this drawing, and the next one loads that.
    if (day === useAppointmentsStore.getState().selectedDate) void calendarWindow.ensureCalendarWindow()
  }, [calendarWindow, workspaceId, memberId, day])

  useChanges(VISITS, () => void calendarWindow.fetchAppointments())

  useEffect(() => onWorkingHoursChanged(() => void calendarWindow.reloadHours()), [calendarWindow])
  useEffect(() => onReturn(() => void calendarWindow.reloadQuietly()), [calendarWindow])

  const { subscribe } = calendarWindow
  return {
    calendarWindow,
    openRows: useSyncExternalStore(subscribe, () => calendarWindow.openRows(day)),
    closedRows: useSyncExternalStore(subscribe, () => calendarWindow.closedRows(day)),
    knowsDay: useSyncExternalStore(subscribe, () => calendarWindow.knowsDay(day)),
    isCalendarLoading: useSyncExternalStore(subscribe, () => workspaceId !== null && calendarWindow.isLoading(day)),
  }
}
