// What the tab remembers of a purchase, so that a reload or a lost answer never buys twice.
import { createIdempotencyKey } from '@/core/api/idempotency'
import { readFields, readText } from '@/core/api/read-answer'
import { parseJson, tabStore } from '@/core/local-store'
import { SUBSCRIPTION_PENDING_INVOICE_KEY } from '../pending-payment'
import type { SubscriptionQuoteRequest } from '../subscription'

export const SUBSCRIPTION_CHECKOUT_INTENT_KEY = 'vorla-subscription-checkout-intent'

export const signatureOf = ({ workspaceId, planId, billingCycle, userCount, creditId }: SubscriptionQuoteRequest) =>
  JSON.stringify({ workspaceId, planId, billingCycle, userCount, creditId })

/** One text of the record under `storageKey`, when that is about this purchase. An unreadable record is removed. */
function recall(storageKey: string, signature: string, field: string) {
  const stored = parseJson(tabStore.get(storageKey))
  if (stored === undefined) tabStore.set(storageKey, null)
  const fields = readFields(stored)
  return fields.signature === signature ? readText(fields[field]) : null
}

export const recallUnpaidInvoice = (signature: string) =>
  recall(SUBSCRIPTION_PENDING_INVOICE_KEY, signature, 'invoiceId')

export const rememberUnpaidInvoice = (signature: string, invoiceId: string) =>
  tabStore.set(SUBSCRIPTION_PENDING_INVOICE_KEY, JSON.stringify({ signature, invoiceId }))

export const forgetUnpaidInvoice = () => tabStore.set(SUBSCRIPTION_PENDING_INVOICE_KEY, null)

/** A key that outlived its purchase would answer the next one with the invoice that is paid already. */
export const forgetPurchaseKey = () => tabStore.set(SUBSCRIPTION_CHECKOUT_INTENT_KEY, null)

/** One idempotency key for one choice. It is held in memory too: a new version of the panel empties the tab's storage. */
export function createPurchaseKeys() {
  let held: { signature: string; key: string } | null = null
  return {
    keyFor(signature: string) {
      if (held?.signature !== signature) {
        held = { signature, key: recall(SUBSCRIPTION_CHECKOUT_INTENT_KEY, signature, 'key') ?? createIdempotencyKey() }
      }
      tabStore.set(SUBSCRIPTION_CHECKOUT_INTENT_KEY, JSON.stringify(held))
      return held.key
    },
    /** The purchase was answered: whatever follows is another one. */
    spend() {
      held = null
      forgetPurchaseKey()
    },
  }
}
