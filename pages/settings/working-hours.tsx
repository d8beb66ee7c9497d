/*
 * Default-exports the working hours page from the feature's opening folder.
 */
import { WorkingHoursPage } from '@/features/working-hours/opening/working-hours-page'

export default WorkingHoursPage
