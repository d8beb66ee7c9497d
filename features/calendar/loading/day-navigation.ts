// Where the calendar can go. The selected day lives in the store, so none of these changes between drawings.
import { tehranToday } from '@/core/dates/tehran'
import { addDaysToJalaliString, formatJalaliDate } from '@/core/dates/wire'
import { push } from '@/core/router/history'
import { NEW_BLOCK_PATH } from '@/features/working-hours/block-paths'
import { NEW_APPOINTMENT_PATH } from '../appointment-paths'
import { useAppointmentsStore } from '../appointments-store'
import type { CalendarSpan } from './view-preferences'
import { weekStartOf } from './week'

const selectedDay = () => useAppointmentsStore.getState().selectedDate

export const setSelectedDate = (day: string) => useAppointmentsStore.getState().setSelectedDate(day)
export const handleDateChange = (date: Date) => setSelectedDate(formatJalaliDate(date))
export const goToToday = () => setSelectedDate(tehranToday())
export const goToPreviousDay = () => setSelectedDate(addDaysToJalaliString(selectedDay(), -1))
export const goToNextDay = () => setSelectedDate(addDaysToJalaliString(selectedDay(), 1))
export const goToPreviousWeek = () => setSelectedDate(weekStartOf(selectedDay(), -1))
export const goToNextWeek = () => setSelectedDate(weekStartOf(selectedDay(), 1))

export const openNewBlockHoursPage = () => push(NEW_BLOCK_PATH)
/**
 * For the day on screen, unless it is over; the form chooses the time, and for today the next half hour. A week's grid
 * marks no selected day, so the week that holds today stands for today.
 */
export function openNewAppointmentPage(span: CalendarSpan) {
  const date = selectedDay()
  const isAhead = (span === 'week' ? weekStartOf(date) : date) > tehranToday()
  push(isAhead ? `${NEW_APPOINTMENT_PATH}?${new URLSearchParams({ date })}` : NEW_APPOINTMENT_PATH)
}

export function openNewAppointmentPageAt(date: Date, time: string) {
  push(`${NEW_APPOINTMENT_PATH}?${new URLSearchParams({ date: formatJalaliDate(date), time })}`)
}
