// How this device last showed the calendar.
import { useCallback, useEffect, useState } from 'react'
import { localStore, parseJson } from '@/core/local-store'
import type { AppointmentStatus } from '../appointment-status'

export type CalendarViewMode = 'timeGridDay' | 'listDay'
export type CalendarSpan = 'day' | 'week'

/** Pending requests are always shown. */
export const FILTERABLE_STATUSES: AppointmentStatus[] = ['booked', 'in_progress', 'completed', 'cancelled']
/**
 * Cancelled visits can be filtered but stay hidden until somebody chooses them.
 */
export const DEFAULT_VISIBLE_STATUSES: AppointmentStatus[] = ['booked', 'in_progress', 'completed']

/**
 * These names are what earlier visits stored under; changing one makes the device forget that
 * preference.
 */
const VIEW_MODE_KEY = 'calendar-view-mode'
const VISIBLE_STATUSES_KEY = 'calendar-visible-statuses'
const DESKTOP_SPAN_KEY = 'calendar-desktop-span'

/**
 * Anything stored other than 'listDay', or nothing at all, opens the time grid. The effect also
 * runs on mount, so the default gets written too.
 */
export function useViewMode() {
  const [viewMode, setViewMode] = useState<CalendarViewMode>(() =>
    localStore.get(VIEW_MODE_KEY) === 'listDay' ? 'listDay' : 'timeGridDay',
  )
  useEffect(() => localStore.set(VIEW_MODE_KEY, viewMode), [viewMode])
  const toggleViewMode = useCallback(() => setViewMode((mode) => (mode === 'listDay' ? 'timeGridDay' : 'listDay')), [])
  return { viewMode, toggleViewMode }
}

/**
 * Drops entries that are not filterable: ["booked","pending"] becomes ["booked"]. A stored empty
 * list stays empty; the defaults apply only when the stored value is not an array.
 */
function storedStatuses(): AppointmentStatus[] {
  const stored = parseJson(localStore.get(VISIBLE_STATUSES_KEY))
  return Array.isArray(stored)
    ? stored.filter((status) => FILTERABLE_STATUSES.includes(status))
    : [...DEFAULT_VISIBLE_STATUSES]
}

/**
 * Storage is read once on mount and written with each change. Each caller holds its own state, so
 * another mounted one does not hear of the change.
 */
export function useVisibleStatuses() {
  const [visibleStatuses, setStatuses] = useState(storedStatuses)
  const setVisibleStatuses = useCallback((statuses: AppointmentStatus[]) => {
    setStatuses(statuses)
    localStore.set(VISIBLE_STATUSES_KEY, JSON.stringify(statuses))
  }, [])
  return { visibleStatuses, setVisibleStatuses }
}

/**
 * Unlike the view mode, the span is stored only when it is set, not on mount.
 */
export function useDesktopSpan() {
  const [desktopSpan, setSpan] = useState<CalendarSpan>(() =>
    localStore.get(DESKTOP_SPAN_KEY) === 'week' ? 'week' : 'day',
  )
  const setDesktopSpan = useCallback((span: CalendarSpan) => {
    setSpan(span)
    localStore.set(DESKTOP_SPAN_KEY, span)
  }, [])
  return { desktopSpan, setDesktopSpan }
}
