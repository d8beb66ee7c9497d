/*
 * Default-exports the review reply page from the reviews' respond folder.
 */
import { ReviewReplyPage } from '@/features/surveys/reviews/respond/review-reply-page'

export default ReviewReplyPage
