import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react'
import { useMembership } from '@/core/workspace/use-workspace-access'
import { onWorkingHoursChanged } from '@/features/working-hours/working-hours-bus'
import { useAppointmentsStore } from '../appointments-store'
import { CalendarWindow } from './calendar-window'

const RETURN_RELOAD_GAP_MS = 10_000

function reloadOnReturn(calendarWindow: CalendarWindow) {
  let reloadedAt = Date.now()
  function reload() {
    if (document.visibilityState !== 'visible' || Date.now() - reloadedAt < RETURN_RELOAD_GAP_MS) return
    reloadedAt = Date.now()
    void calendarWindow.reloadQuietly()
  }
  window.addEventListener('focus', reload)
  document.addEventListener('visibilitychange', reload)
  return () => {
    window.removeEventListener('focus', reload)
    document.removeEventListener('visibilitychange', reload)
  }
}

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

  useEffect(
    () =>
      onWorkingHoursChanged((changed) => {
        if (changed === null || changed === workspaceId) void calendarWindow.reloadHours()
      }),
    [calendarWindow, workspaceId],
  )

  useEffect(() => reloadOnReturn(calendarWindow), [calendarWindow])

  const { subscribe } = calendarWindow
  return {
    calendarWindow,
    openRows: useSyncExternalStore(subscribe, () => calendarWindow.openRows(day)),
    closedRows: useSyncExternalStore(subscribe, () => calendarWindow.closedRows(day)),
    isCalendarLoading: useSyncExternalStore(subscribe, () => workspaceId !== null && calendarWindow.isLoading(day)),
  }
}
