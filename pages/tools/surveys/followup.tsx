import { ReviewFollowupPage } from '@/features/surveys/respond/review-followup-page'

export default ReviewFollowupPage
