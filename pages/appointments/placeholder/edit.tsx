/*
 * Default-exports the calendar feature's forward page in place of an edit form.
 */
import { AppointmentForwardPage } from '@/features/calendar/screen/appointment-forward-page'

export default AppointmentForwardPage
