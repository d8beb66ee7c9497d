/*
 * Talks to the server about news and the wallet of a workspace, and passes answers through readers
 * that check their shape. The two reads fail differently: a failed news list rejects, while a
 * wallet summary that cannot be read becomes null.
 */
import { apiClient, SILENT } from '@/core/api/api-client'
import { readCount, readFields } from '@/core/api/read-answer'
import { restPath } from '@/core/api/rest-path'
import { isRecord } from '@/core/is-record'
import { WALLET_STATES, type WalletSummary } from '@/features/billing/sms-wallet'
import { readNewsList } from './news-item'

const workspacePath = (workspaceId: string) => restPath`/workspaces/${workspaceId}`

/** Null for a failure too. */
async function readWalletSummary(path: string): Promise<WalletSummary | null> {
  // A failed request is read like an empty answer, so it ends at the missing state below.
  const answer = readFields(await apiClient.get(path, SILENT).catch(() => null))
  // One endpoint nests the wallet under its own key, the other may send the fields bare.
  const fields = isRecord(answer.wallet) ? answer.wallet : answer
  // An unknown state voids the whole summary, whatever balance came with it, and so sends
  // walletSummary on to its second source.
  const state = WALLET_STATES.find((known) => known === fields.state)
  if (!state) return null
  return {
    balanceToman: readCount(fields.balanceToman) ?? null,
    state,
    daysLeft: readCount(fields.daysLeft) ?? null,
    blockedCount7d: readCount(fields.blockedCount7d) ?? 0,
    atRiskTomorrow: readCount(fields.atRiskTomorrow) ?? 0,
  }
}

export const newsApi = {
  list: async (workspaceId: string, { limit = 4, offset = 0 } = {}) =>
    readNewsList(await apiClient.get(`${workspacePath(workspaceId)}/news`, { ...SILENT, params: { limit, offset } })),

  // Resolves without a value; a failure reaches the caller.
  async markSeen(workspaceId: string, newsId: string) {
    await apiClient.postRaw(workspacePath(workspaceId) + restPath`/news/${newsId}/seen`, undefined, SILENT)
  },

  /** The automations' summary tells of the same wallet, and stands in. */
  walletSummary: async (workspaceId: string) =>
    (await readWalletSummary(`${workspacePath(workspaceId)}/wallet/summary`)) ??
    readWalletSummary(`${workspacePath(workspaceId)}/automations/summary`),
}
