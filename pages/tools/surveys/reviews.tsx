/*
 * Default-exports the reviews page from the reviews' inbox folder.
 */
import { ReviewsPage } from '@/features/surveys/reviews/inbox/reviews-page'

export default ReviewsPage
