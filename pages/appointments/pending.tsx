/*
 * Default-exports the pending appointments page, which the calendar feature owns.
 */
import { PendingAppointmentsPage } from '@/features/calendar/pending/pending-appointments-page'

export default PendingAppointmentsPage
