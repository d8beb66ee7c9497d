import { Redirect } from '@/core/router'
import { BOOKING_RULES_PATH } from '@/features/booking-rules/booking-rules-paths'

/** The old address of the approval mode, which is now one of the booking rules. */
export default function BookingApprovalPage() {
  return <Redirect to={BOOKING_RULES_PATH} />
}
