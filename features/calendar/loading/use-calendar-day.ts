/*
 * Gathers what the day view draws and does. The selected day comes from the appointments store,
 * its hours and loading state from the calendar window, and the visible statuses from the view
 * preferences. From these it derives the list, the grid and the greyed ranges, each memoised on
 * its inputs. Reloads go back through the same window, whose results return by way of the store
 * and the window's state.
 */
import { useCallback, useMemo, useState } from 'react'
import { addDaysToJalaliString } from '@/core/dates/wire'
import { showErrorToast } from '@/core/toast'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import {
  buildInverseAllowRanges,
  isTimeBlocked,
  isTimeWithinRanges,
  mapWorkingHoursBlockToCalendarEvent,
} from '@/features/working-hours/availability'
import type { WorkingHoursRange } from '@/features/working-hours/working-hours'
import { useWorkspaceClosures, withoutClosures } from '@/features/working-hours/workspace-closures'
import type { Appointment } from '../appointment'
import { useAppointmentsStore } from '../appointments-store'
import { openNewAppointmentPageAt } from './day-navigation'
import { useCalendarWindow } from './use-calendar-window'
import { useViewMode, useVisibleStatuses } from './view-preferences'
import { dateOfDay } from './week'

const SLOT_WARNING_COPY = {
  blocked: 'این ساعت بسته است.',
  outsideHours: 'این زمان خارج از ساعات کاری مجموعه است',
}

/**
 * Undefined stays undefined, so hours that are not known remain distinct from hours without active
 * rows.
 */
const useActiveRows = (rows: WorkingHoursRange[] | undefined) =>
  useMemo(() => rows?.filter(({ isActive }) => isActive), [rows])

/** The selected day of the calendar: what it holds, how it is shown, and the ways to load it again. */
export function useCalendarDay(today: string) {
  const selectedWorkspace = useWorkspaceStore((state) => state.selectedWorkspace)
  const selectedDate = useAppointmentsStore((state) => state.selectedDate)
  const dayAppointments = useAppointmentsStore((state) => state.getAppointmentsByDate(selectedDate))
  // The eve is one of the two neighbours the window loads with the selected day, so its visits
  // need no request of their own.
  const eveBefore = addDaysToJalaliString(selectedDate, -1)
  const appointmentsOfEve = useAppointmentsStore((state) => state.getAppointmentsByDate(eveBefore))
  const error = useAppointmentsStore((state) => state.error)
  const { calendarWindow, isCalendarLoading, knowsDay, ...rows } = useCalendarWindow(
    selectedWorkspace?.id ?? null,
    selectedDate,
  )
  const { viewMode, toggleViewMode } = useViewMode()
  const { visibleStatuses, setVisibleStatuses } = useVisibleStatuses()
  const [isRetrying, setIsRetrying] = useState(false)

  const selectedDateObj = useMemo(() => dateOfDay(selectedDate), [selectedDate])
  const { filteredAppointments, gridAppointments } = useMemo(() => {
    // Pending visits are shown whatever statuses are chosen.
    const isVisible = ({ status }: Appointment) => status === 'pending' || visibleStatuses.includes(status)
    // Seconds are cut off so that an end at exactly midnight compares equal and is left out; with
    // them, the longer text would count as later. On 1405-08-18 an end of 1405-08-18T01:30 passes
    // and 1405-08-18T00:00 does not.
    const lastsOverMidnight = ({ endTime }: Appointment) => endTime.slice(0, 16) > `${selectedDate}T00:00`
    const ofDay = dayAppointments.filter(isVisible)
    return {
      filteredAppointments: ofDay,
      gridAppointments: [...appointmentsOfEve.filter(lastsOverMidnight).filter(isVisible), ...ofDay],
    }
  }, [dayAppointments, appointmentsOfEve, selectedDate, visibleStatuses])

  // Hours that could not be read are not closed hours: they grey nothing and warn of nothing.
  const weeklyRows = useActiveRows(rows.openRows)
  const closuresOf = useWorkspaceClosures(selectedWorkspace?.id ?? null)
  const openRows = useMemo(
    () => weeklyRows && withoutClosures(weeklyRows, closuresOf(selectedDate)),
    [weeklyRows, closuresOf, selectedDate],
  )
  const closedRows = useActiveRows(rows.closedRows)
  const blockEvents = useMemo(() => closedRows?.map(mapWorkingHoursBlockToCalendarEvent) ?? [], [closedRows])
  // Nothing is greyed while the day loads, even if its open hours have already arrived.
  const backgroundRanges = useMemo(
    () => (openRows && !isCalendarLoading ? buildInverseAllowRanges(openRows) : []),
    [openRows, isCalendarLoading],
  )

  /** The warnings never stop a booking: the business may take a customer whenever it likes. */
  const openNewAppointmentPageWithDateTime = useCallback(
    (date: Date, time: string) => {
      // Closed hours are checked first, so a time that fails both checks gets one toast, about the
      // closure. Unknown rows skip their check.
      if (closedRows && isTimeBlocked(time, closedRows)) void showErrorToast(SLOT_WARNING_COPY.blocked)
      else if (openRows && !isTimeWithinRanges(time, openRows)) void showErrorToast(SLOT_WARNING_COPY.outsideHours)
      openNewAppointmentPageAt(date, time)
    },
    [openRows, closedRows],
  )

  // Despite its name this reloads the appointments too: force forgets the days of the window as
  // well as the hours.
  const fetchWorkingHoursForDay = () => calendarWindow.ensureCalendarWindow({ force: true })

  function handlePullToRefresh() {
    // Without a workspace the window has no hours cache and returns before the step that ends
    // loading, so a flag raised here would stay up.
    if (selectedWorkspace) useAppointmentsStore.getState().setLoading(true)
    return fetchWorkingHoursForDay()
  }

  async function handleRetryFetch() {
    if (isRetrying) return
    setIsRetrying(true)
    // A failed load is caught inside ensureCalendarWindow and reported through the store, so the
    // flag below is lowered after a failure too.
    await fetchWorkingHoursForDay()
    setIsRetrying(false)
  }

  return {
    selectedWorkspace,
    selectedDate,
    selectedDateObj,
    isToday: selectedDate === today,
    viewMode,
    toggleViewMode,
    visibleStatuses,
    setVisibleStatuses,
    filteredAppointments,
    /** The same, with what began the day before and goes on after midnight. */
    gridAppointments,
    blockEvents,
    backgroundRanges,
    error,
    isCalendarLoading,
    /** It could not be read, so it only looks free. */
    isUnknown: !isCalendarLoading && !knowsDay && dayAppointments.length === 0,
    isRetrying,
    fetchWorkingHoursForDay,
    handlePullToRefresh,
    handleRetryFetch,
    openNewAppointmentPageWithDateTime,
  }
}
