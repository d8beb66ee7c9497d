import { computedFrom } from '@/core/follow-changes'
import { VISITS } from '@/features/orders/visit-sources'

/** The summary tells how long the SMS wallet will last, from which the message about a visit is paid. */
export const AUTOMATIONS_SUMMARY = [...VISITS, 'automations', 'wallets']

computedFrom(AUTOMATIONS_SUMMARY, 'automations-summary')
// Switching deposits on adds their messages, by which a business is known to have set them up.
computedFrom(['automations', 'deposit-settings'], 'automations-quiet')

export const automationsSummaryKey = (workspaceId: string) => ['automations-summary', workspaceId] as const

export const quietAutomationsKey = (workspaceId: string) => ['automations-quiet', workspaceId] as const
