/*
 * Default-exports the customer credits screen, which the automations feature owns.
 */
import { CustomerCreditsScreen } from '@/features/automations/credit-rules/customer-credits-page'

export default CustomerCreditsScreen
