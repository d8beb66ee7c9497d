/*
 * Default-exports the deposit amount page, which shares a module with the note page.
 */
import { DepositAmountPage } from '@/features/payments/deposit-policy/deposit-field-page'

export default DepositAmountPage
