/*
 * Default-exports the reschedule page; its behaviour lives in the calendar feature.
 */
import { ReschedulePage } from '@/features/calendar/reschedule/reschedule-page'

export default ReschedulePage
