/*
 * Default-exports the deposit note page, which shares a module with the amount page.
 */
import { DepositNotePage } from '@/features/payments/deposit-policy/deposit-field-page'

export default DepositNotePage
