/*
 * Default-exports the policy note page, part of the booking rules feature.
 */
import { PolicyNotePage } from '@/features/booking-rules/note/policy-note-page'

export default PolicyNotePage
