import { z } from 'zod'
import { type Area, command } from '../platform/route'
import { SMS_WALLET_STATUSES, smsWalletOf, smsWalletSummary, smsWallets } from '../records/sms-wallets'

export const setSmsWallet = command(
  'set-sms-wallet',
  {
    about: "The platform's staff correct the SMS wallet's balance or status.",
    input: z.object({ balance: z.int().min(0).describe('Toman.'), status: z.enum(SMS_WALLET_STATUSES) }).partial(),
  },
  ({ store, now, workspace, input }) => {
    store.put(smsWallets, { ...smsWalletOf(store, workspace.id), ...input })
    return smsWalletSummary(store, workspace.id, now)
  },
)

export const smsWalletArea: Area = { routes: [], commands: [setSmsWallet] }
