/*
 * Default-exports the deposit settings page from the payments feature's policy folder.
 */
import { DepositSettingsPage } from '@/features/payments/deposit-policy/deposit-settings-page'

export default DepositSettingsPage
