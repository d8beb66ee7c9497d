import { ReviewReplyPage } from '@/features/surveys/respond/review-reply-page'

export default ReviewReplyPage
