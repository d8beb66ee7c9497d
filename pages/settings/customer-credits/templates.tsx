/*
 * Default-exports the credit templates screen from the same credit rules folder.
 */
import { CreditTemplatesScreen } from '@/features/automations/credit-rules/credit-templates-page'

export default CreditTemplatesScreen
