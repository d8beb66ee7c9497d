import { ReviewsPage } from '@/features/surveys/inbox/reviews-page'

export default ReviewsPage
