/*
 * Default-exports the new appointment page from the calendar feature's booking folder.
 */
import { NewAppointmentPage } from '@/features/calendar/booking/new-appointment-page'

export default NewAppointmentPage
