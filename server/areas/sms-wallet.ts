/*
 * Shows a workspace's SMS wallet, starts a top-up and lets staff correct the balance or status.
 * Both wallet reads go through walletAnswer, while a charge only issues a platform invoice and
 * hands back its id for payment. The summary route adds what falls due until tomorrow to the
 * wallet's figures.
 */
import { z } from 'zod'
import { MIN_TOP_UP, type SmsWallet as WalletAnswer, type WalletCharge } from '@/features/billing/sms-wallet'
import { PLATFORM_INVOICE_ITEM_TYPE_LABELS } from '@/features/payments/invoice-labels'
import { formatToman } from '@/kit/format/numbers'
import { actOf } from '../books/act'
import { issuePlatformInvoice, untaxed } from '../books/platform-invoices'
import { dueUntilTomorrow } from '../books/timed-automations'
import { ok } from '../platform/answers'
import { type Area, command, route } from '../platform/route'
import type { Stored } from '../platform/store'
import { SMS_WALLET_STATUSES, type SmsWallet, smsWalletOf, smsWalletSummary, smsWallets } from '../records/sms-wallets'

const MAX_TOP_UP = 100_000_000

const WALLET_COPY = {
  tooLittle: `کمترین مبلغ شارژ ${formatToman(MIN_TOP_UP)} است.`,
  tooMuch: `بیشترین مبلغ شارژ ${formatToman(MAX_TOP_UP)} است.`,
}

/**
 * Both inputs are optional, and a field left out keeps its stored value: sending only a balance of
 * 0 empties the wallet without touching its status.
 */
export const setSmsWallet = command(
  'set-sms-wallet',
  {
    about: "The platform's staff correct the SMS wallet's balance or status.",
    input: z.object({ balance: z.int().min(0).describe('Toman.'), status: z.enum(SMS_WALLET_STATUSES) }).partial(),
  },
  ({ store, now, workspace, input }) => {
    // The input is spread last so that it wins over the stored wallet.
    store.put(smsWallets, { ...smsWalletOf(store, workspace.id), ...input })
    return smsWalletSummary(store, workspace.id, now)
  },
)

/**
 * The balance leaves as a string, and only the fields named here reach the client.
 */
const walletAnswer = ({ id, balance, currency, status }: Stored<SmsWallet>) =>
  ok({ wallet: { id, balance: String(balance), currency, status } satisfies WalletAnswer })

/**
 * Both limits are inclusive. The description is trimmed before its length is checked, so one of
 * blanks alone is refused, while a missing one takes the standard label.
 */
const chargeBody = z.object({
  amount: z.int().min(MIN_TOP_UP, WALLET_COPY.tooLittle).max(MAX_TOP_UP, WALLET_COPY.tooMuch),
  description: z.string().trim().min(1).max(200).default(PLATFORM_INVOICE_ITEM_TYPE_LABELS.WALLET_TOP_UP),
})

export const smsWalletArea: Area = {
  routes: [
    route(
      'GET /wallets/workspace/:workspaceId',
      { need: 'member', query: z.object({ currency: z.literal('IRT').default('IRT') }) },
      ({ store, workspace }) => walletAnswer(smsWalletOf(store, workspace.id)),
    ),

    route('GET /wallets/:id', { need: 'member', record: smsWallets }, ({ record }) => walletAnswer(record)),

    route('POST /wallets/:id/charge', { need: 'member', record: smsWallets, body: chargeBody }, (context) => {
      const { workspace, body } = context
      // The balance is not raised here, which is why the answer says `settled: false`: the client
      // still has an invoice to pay.
      const invoice = issuePlatformInvoice(actOf(context), {
        workspaceId: workspace.id,
        buys: { itemType: 'WALLET_TOP_UP' },
        title: body.description,
        description: null,
        ...untaxed(body.amount),
      })
      return ok({ settled: false, invoiceId: invoice.id } satisfies WalletCharge)
    }),

    route('GET /workspaces/:workspaceId/wallet/summary', { need: 'member' }, ({ store, now, workspace: { id } }) =>
      ok({ wallet: smsWalletSummary(store, id, now, dueUntilTomorrow(store, id, now)) }),
    ),
  ],
  commands: [setSmsWallet],
}
