// The note of a gateway payment in progress. It lives in the tab's storage, which survives the trip to the bank.
import { isRecord } from '@/core/is-record'
import { parseJson, tabStore } from '@/core/local-store'

const PENDING_PAYMENT_KEY = 'vorla-pending-payment'
const PENDING_PAYMENT_LIFE_MS = 7_200_000

/** The unpaid invoice of a subscription purchase, and that of a top-up of the SMS wallet. */
export const SUBSCRIPTION_PENDING_INVOICE_KEY = 'vorla-subscription-pending-invoice'
export const WALLET_PENDING_INVOICE_KEY = 'vorla-wallet-pending-invoice'

export interface PendingPayment {
  /** "subscription", "wallet" or "workspaceInvoice". */
  flow: string
  workspaceId: string
  invoiceId: string
  paymentId: string
  /** When the start was requested, in epoch milliseconds. */
  startedAt: number
}

const isPendingPayment = (value: unknown): value is PendingPayment =>
  isRecord(value) &&
  typeof value.startedAt === 'number' &&
  [value.flow, value.workspaceId, value.invoiceId, value.paymentId].every((field) => typeof field === 'string')

export const savePendingPayment = (record: PendingPayment) => tabStore.set(PENDING_PAYMENT_KEY, JSON.stringify(record))

export const clearPendingPayment = () => tabStore.set(PENDING_PAYMENT_KEY, null)

/** A record that is unreadable or too old is removed. */
export function readPendingPayment(): PendingPayment | null {
  const stored = parseJson(tabStore.get(PENDING_PAYMENT_KEY))
  if (isPendingPayment(stored) && Date.now() - stored.startedAt <= PENDING_PAYMENT_LIFE_MS) return stored
  clearPendingPayment()
  return null
}
