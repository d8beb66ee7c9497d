import { noteChange } from '@/core/api/changes'
import { computedFrom } from '@/core/follow-changes'
import { VISITS } from '@/features/orders/visit-sources'

/** The customer's message about a visit is paid from the SMS wallet. */
export const WALLET = [...VISITS, 'wallets']

computedFrom(WALLET, 'wallet-summary')

export const walletSummaryKey = (workspaceId: string) => ['wallet-summary', workspaceId] as const

/** The gateway has credited it, past the client. */
export const noteTopUp = () => noteChange(['wallets'])
