/*
 * Default-exports the waitlist page, which belongs to the booking rules feature.
 */
import { WaitlistPage } from '@/features/booking-rules/waitlist/waitlist-page'

export default WaitlistPage
