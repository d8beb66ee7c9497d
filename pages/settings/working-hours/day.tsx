/*
 * Default-exports the page for one working day, beside the hours page.
 */
import { WorkingHoursDayPage } from '@/features/working-hours/opening/working-hours-day-page'

export default WorkingHoursDayPage
