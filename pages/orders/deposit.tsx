/*
 * Default-exports the deposit review page, owned by payments rather than orders.
 */
import { DepositReviewPage } from '@/features/payments/deposit-review/deposit-review-page'

export default DepositReviewPage
