import { mutate } from 'swr'
import { automationsSummaryKey } from '@/features/automations/automation-keys'

export const walletSummaryKey = (workspaceId: string) => ['wallet-summary', workspaceId] as const

/** After a top-up. Both summaries are dropped, so that no screen goes on calling the wallet empty. */
export function invalidateWalletSummaries(workspaceId: string) {
  for (const key of [walletSummaryKey(workspaceId), automationsSummaryKey(workspaceId)])
    void mutate(key, undefined, { revalidate: true })
}
