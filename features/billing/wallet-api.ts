/*
 * Reads the SMS wallet and starts charges on it. Both reads go through one helper that unwraps the
 * answer, and the calls are wrapped in `reported` unless the caller asks for silence.
 */
import { apiClient } from '@/core/api/api-client'
import { freshRead, NO_CACHE_HEADERS } from '@/core/api/fresh-read'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'
import type { SmsWallet, WalletCharge } from './sms-wallet'

async function readWallet(...request: Parameters<typeof apiClient.get>) {
  // An empty answer and one without a wallet both become null, so callers can tell "no wallet"
  // from "not read yet".
  return (await apiClient.get<{ wallet?: SmsWallet } | null>(...request))?.wallet ?? null
}

export const walletApi = {
  /** The server makes the wallet when it is first asked for. */
  getWorkspaceWallet(workspaceId: string, currency = 'IRT', { silent = false } = {}) {
    // `silent` works twice: it is passed on with the request and it skips the wrapper below.
    const read = () =>
      readWallet(restPath`/wallets/workspace/${workspaceId}`, freshRead({ params: { currency }, _silent: silent }))
    return silent ? read() : reported(read)
  },

  getWalletById: (walletId: string) => reported(() => readWallet(restPath`/wallets/${walletId}`, freshRead())),

  chargeWallet: (walletId: string, body: { amount: number; description: string }) =>
    reported(() =>
      apiClient.post<WalletCharge | null>(restPath`/wallets/${walletId}/charge`, body, { headers: NO_CACHE_HEADERS }),
    ),
}
