import { useLayoutEffect } from 'react'
import { tehranToday } from '@/core/dates/tehran'
import { useToday } from '@/core/use-today'
import { useAppointmentsStore } from '../appointments-store'

/** What was today when a calendar last looked. The selected day outlives the screen, which may open again next morning. */
let lastToday = tehranToday()

/** Today. A calendar that stands on it goes on with it at midnight; any other day stays selected. */
export function useCalendarToday(): string {
  const today = useToday()
  useLayoutEffect(() => {
    const { selectedDate, setSelectedDate } = useAppointmentsStore.getState()
    if (today !== lastToday && selectedDate === lastToday) setSelectedDate(today)
    lastToday = today
  }, [today])
  return today
}
