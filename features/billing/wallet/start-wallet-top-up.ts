/*
 * Takes a wallet top-up from the chosen amount to its outcome. It first cancels unpaid top-up
 * invoices, then charges the wallet, picks a payment method for the resulting invoice and starts
 * the payment. The new invoice is remembered in tab storage from the moment it exists until it is
 * known to be paid. Expected endings are returned as a `TopUpResult`, while failed charges and
 * lost answers are thrown.
 */
import { readFields, readText, required } from '@/core/api/read-answer'
import { parseJson, tabStore } from '@/core/local-store'
import { isUnanswered } from '@/core/lost-answers'
import { isPlatformInvoicePayable } from '@/features/payments/invoice'
import { isOnlineGatewayPaymentMethod, type PaymentMethod } from '@/features/payments/payment-method'
import { WALLET_PATH } from '../billing-paths'
import { getActivePaymentMethods, startInvoicePayment } from '../gateway/start-invoice-payment'
import { watchPayer } from '../gateway-trip'
import { clearPendingPayment, WALLET_PENDING_INVOICE_KEY } from '../pending-payment'
import { isPlatformInvoicePaid } from '../platform-invoice'
import { platformInvoicesApi } from '../platform-invoices-api'
import { walletApi } from '../wallet-api'
import { WALLET_COPY } from './wallet-copy'

/** The unpaid invoice of the last top-up. */
interface PendingWalletInvoice {
  /**
   * Compared before cancelling, so one wallet's top-up leaves the remembered invoice of another
   * alone.
   */
  walletId: string
  invoiceId: string
  amount: string
}

/**
 * "abandoned": the user went elsewhere before the gateway opened. `unpaidInvoiceId`: it was started without a gateway,
 * or the method refused it. On the invoice another one can be chosen.
 */
type TopUpResult = 'settled' | 'returned' | 'abandoned' | { unpaidInvoiceId: string; refusal?: unknown }

const remember = (invoice: PendingWalletInvoice | null) =>
  tabStore.set(WALLET_PENDING_INVOICE_KEY, invoice && JSON.stringify(invoice))

/** An invoice left behind could still be paid beside the new one. Nothing here may stop the top-up. */
async function cancelStaleTopUps(workspaceId: string, walletId: string) {
  const remembered = readFields(parseJson(tabStore.get(WALLET_PENDING_INVOICE_KEY)))
  // False for another wallet's invoice, and then nothing is added to the ids below.
  const rememberedId = remembered.walletId === walletId && readText(remembered.invoiceId)
  const listed = await platformInvoicesApi
    .list(workspaceId, { status: 'ISSUED', itemType: 'WALLET_TOP_UP', limit: 20 })
    .catch(() => null)

  // After a failed listing this is an empty set. Being a set, it also cancels an invoice once when
  // it is both listed and remembered.
  const ids = new Set(listed?.invoices.filter(({ status }) => isPlatformInvoicePayable(status)).map(({ id }) => id))
  if (rememberedId) ids.add(rememberedId)
  // `allSettled` waits for each request and never rejects, so a refused cancellation doesn't hold
  // up the top-up.
  await Promise.allSettled([...ids].map((id) => platformInvoicesApi.cancelInvoice(workspaceId, id, { silent: true })))
  remember(null)
  clearPendingPayment()
}

function preferredMethod(methods: PaymentMethod[]) {
  const gateways = methods.filter(isOnlineGatewayPaymentMethod)
  // Zarinpal in any letter case, else the first online gateway, else the first method of any kind.
  // An empty list gives undefined, which the caller passes to `required`.
  return gateways.find(({ provider }) => provider?.toLowerCase() === 'zarinpal') ?? gateways[0] ?? methods[0]
}

export async function startWalletTopUp(topUp: {
  workspaceId: string
  walletId: string
  amount: number
}): Promise<TopUpResult> {
  const { workspaceId, walletId, amount } = topUp
  // Set up before the first wait, so that the checks below also cover the time spent cancelling.
  const isPayerThere = watchPayer(workspaceId)
  await cancelStaleTopUps(workspaceId, walletId)
  // Asked before the charge, so no new invoice is made for someone who has gone elsewhere.
  if (!isPayerThere()) return 'abandoned'

  const charge = await walletApi.chargeWallet(walletId, { amount, description: WALLET_COPY.topUpTitle })
  if (charge?.settled) return 'settled'
  const invoiceId = required(charge?.invoiceId, WALLET_COPY.topUpFailed)
  // Stored before any payment is tried. If a later step throws, the next top-up in this tab still
  // finds the invoice and cancels it.
  remember({ walletId, invoiceId, amount: String(amount) })

  const method = required(preferredMethod(await getActivePaymentMethods(workspaceId, invoiceId)), WALLET_COPY.noMethod)
  async function payBy(paymentMethodId: string) {
    const { id: paymentId } = await platformInvoicesApi.createPayment(workspaceId, invoiceId, { paymentMethodId })
    return startInvoicePayment({ flow: 'wallet', workspaceId, invoiceId, paymentId }, isPayerThere, WALLET_PATH)
  }
  const result = await payBy(method.id).catch((error) => {
    // Without an answer the payment may or may not have gone through, so this can't be reported as
    // a refusal.
    if (isUnanswered(error)) throw error
    return { refusal: error as unknown }
  })
  // The outcome was already decided on the way to the gateway. The invoice stays remembered.
  if (typeof result === 'string') return result
  if ('refusal' in result) return { unpaidInvoiceId: invoiceId, ...result }
  if (!isPlatformInvoicePaid(result.invoice)) return { unpaidInvoiceId: invoiceId }
  remember(null)
  return 'settled'
}
