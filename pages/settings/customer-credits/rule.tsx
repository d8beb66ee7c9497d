/*
 * Default-exports the single credit rule screen from the credit rules folder.
 */
import { CreditRuleScreen } from '@/features/automations/credit-rules/credit-rule-page'

export default CreditRuleScreen
