/*
 * Default-exports the credit issuing page, which comes from the automations feature.
 */
import { IssueCreditPage } from '@/features/automations/issue-credit/issue-credit-page'

export default IssueCreditPage
