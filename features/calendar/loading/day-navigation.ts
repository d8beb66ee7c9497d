// Where the calendar can go. The selected day lives in the store, so none of these changes between drawings.
import { tehranToday } from '@/core/dates/tehran'
import { addDaysToJalaliString, formatJalaliDate } from '@/core/dates/wire'
import { push } from '@/core/router/history'
import { NEW_BLOCK_PATH } from '@/features/working-hours/block-paths'
import { NEW_APPOINTMENT_PATH } from '../appointment-paths'
import { useAppointmentsStore } from '../appointments-store'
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
/** For the day on screen; the form chooses the time, and for today the next half hour. */
export function openNewAppointmentPage() {
  const date = selectedDay()
  push(date === tehranToday() ? NEW_APPOINTMENT_PATH : `${NEW_APPOINTMENT_PATH}?${new URLSearchParams({ date })}`)
}

export function openNewAppointmentPageAt(date: Date, time: string) {
  push(`${NEW_APPOINTMENT_PATH}?${new URLSearchParams({ date: formatJalaliDate(date), time })}`)
}
