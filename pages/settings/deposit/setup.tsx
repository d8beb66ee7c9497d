/*
 * Default-exports the deposit setup page, kept apart from the deposit policy pages.
 */
import { DepositSetupPage } from '@/features/payments/deposit-setup/deposit-setup-page'

export default DepositSetupPage
