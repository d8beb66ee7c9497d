/*
 * Default-exports the review follow-up page, kept beside the review reply page.
 */
import { ReviewFollowupPage } from '@/features/surveys/reviews/respond/review-followup-page'

export default ReviewFollowupPage
