/*
 * Default-exports the deposit rejection page, kept beside the deposit review page.
 */
import { DepositRejectPage } from '@/features/payments/deposit-review/deposit-reject-page'

export default DepositRejectPage
