/*
 * Default-exports the booking rules page; the rules live in their feature.
 */
import { BookingRulesPage } from '@/features/booking-rules/rules/booking-rules-page'

export default BookingRulesPage
