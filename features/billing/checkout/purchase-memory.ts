// What the tab remembers of a purchase, so that a reload or a lost answer never buys twice.
import { createIdempotencyKey } from '@/core/api/idempotency'
import { readFields } from '@/core/api/read-answer'
import { parseJson, tabStore } from '@/core/local-store'
import { SUBSCRIPTION_PENDING_INVOICE_KEY } from '../pending-payment'
import type { SubscriptionQuoteRequest } from '../subscription'

export const SUBSCRIPTION_CHECKOUT_INTENT_KEY = 'vorla-subscription-checkout-intent'

export const signatureOf = ({ workspaceId, planId, billingCycle, userCount, creditId }: SubscriptionQuoteRequest) =>
  JSON.stringify({ workspaceId, planId, billingCycle, userCount, creditId })

/** What a purchase has left under `storageKey`. An unreadable record is removed. */
function recall(storageKey: string) {
  const stored = parseJson(tabStore.get(storageKey))
  if (stored === undefined) tabStore.set(storageKey, null)
  return readFields(stored) as { signature?: string; invoiceId?: string; key?: string }
}

export function recallUnpaidInvoice() {
  const { signature, invoiceId } = recall(SUBSCRIPTION_PENDING_INVOICE_KEY)
  return signature && invoiceId ? { signature, invoiceId } : null
}

export const rememberUnpaidInvoice = (signature: string, invoiceId: string) =>
  tabStore.set(SUBSCRIPTION_PENDING_INVOICE_KEY, JSON.stringify({ signature, invoiceId }))

export const forgetUnpaidInvoice = () => tabStore.set(SUBSCRIPTION_PENDING_INVOICE_KEY, null)

/** A key that outlived its purchase would answer the next one with the invoice that is paid already. */
export const forgetPurchaseKey = () => tabStore.set(SUBSCRIPTION_CHECKOUT_INTENT_KEY, null)

/** The last purchase's idempotency key. It is held in memory too: a new version of the panel empties the tab's storage. */
export function createPurchaseKeys() {
  let held = recall(SUBSCRIPTION_CHECKOUT_INTENT_KEY)
  return {
    keyFor(signature: string) {
      const key = (held.signature === signature && held.key) || createIdempotencyKey()
      held = { signature, key }
      tabStore.set(SUBSCRIPTION_CHECKOUT_INTENT_KEY, JSON.stringify(held))
      return key
    },
    /** The purchase was answered: whatever follows is another one. */
    spend() {
      held = {}
      forgetPurchaseKey()
    },
  }
}
