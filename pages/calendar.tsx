/*
 * Default-exports the calendar page and adds no props or state.
 */
import { CalendarPage } from '@/features/calendar/screen/calendar-page'

export default CalendarPage
