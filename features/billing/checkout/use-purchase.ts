import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { reasonOr, tellFailure } from '@/core/api/tell-failure'
import { errorCodeOf, statusOf } from '@/core/errors/app-error'
import { tabStore } from '@/core/local-store'
import { SPLASH_SHOWN_KEY } from '@/core/session/storage-keys'
import { QUEUED_SUBSCRIPTION } from '@/core/shared-copy'
import { showErrorToast } from '@/core/toast'
import { isPlatformInvoicePayable } from '@/features/payments/invoice'
import { toast } from '@/kit/feedback/toast'
import { useFormExit } from '@/shell/base/use-form-exit'
import { useSave } from '@/shell/base/use-save'
import { BILLING_COPY } from '../billing-copy'
import { useBackFromGateway } from '../gateway/use-back-from-gateway'
import { mayHaveChanged, usePlatformInvoiceCheckout } from '../gateway/use-platform-invoice-checkout'
import { isPlatformInvoicePaid } from '../platform-invoice'
import type { SubscriptionQuote, SubscriptionQuoteRequest } from '../subscription'
import { createSubscription } from '../subscription-api'
import { useSubscriptionStore } from '../subscription-store'
import { useDebouncedQuote } from '../use-debounced-quote'
import { CHECKOUT_COPY } from './checkout-copy'
import {
  createPurchaseKeys,
  forgetUnpaidInvoice,
  recallUnpaidInvoice,
  rememberUnpaidInvoice,
  signatureOf,
} from './purchase-memory'

const COUPON_CODES = ['CREDIT_NOT_FOUND', 'CREDIT_NOT_ELIGIBLE', 'CREDIT_ALREADY_USED']

interface PurchaseOptions {
  choice: SubscriptionQuoteRequest
  isBlockedByQueue: boolean
  onCouponRefused: () => void
  /** The invoice is there, and the user has to choose how to pay it. */
  onMethodNeeded: () => void
}

/** From a choice to its quote, its invoice and the gateway. It lives in one workspace. */
export function usePurchase({ choice, isBlockedByQueue, onCouponRefused, onMethodNeeded }: PurchaseOptions) {
  const signature = signatureOf(choice)
  const [keys] = useState(createPurchaseKeys)
  /** The invoice of this choice, with the quote it was made for unless it was resumed. */
  const [order, setOrder] = useState<{ invoiceId: string; quote?: SubscriptionQuote } | null>(null)
  const [isFinished, setFinished] = useState(false)
  const isAutoStartDue = useRef(false)
  const wasPressed = useRef(false)

  const quoting = useDebouncedQuote(order ? null : choice)
  const { workspaceId } = choice
  const checkout = usePlatformInvoiceCheckout({
    flow: 'subscription',
    workspaceId,
    invoiceId: order?.invoiceId ?? null,
  })
  const { invoiceRead } = checkout
  const invoice = invoiceRead.data?.invoice
  const isInvoiceGone = invoice ? !isPlatformInvoicePayable(invoice.status) : statusOf(invoiceRead.error) === 404
  const { busy: isSubmitting, save } = useSave()
  useBackFromGateway(invoiceRead.refresh)

  // Before paint, so that the controls of a purchase that resumes are never seen unlocked.
  useLayoutEffect(() => {
    if (order) return
    const invoiceId = recallUnpaidInvoice(signature)
    if (invoiceId) setOrder({ invoiceId })
    else keys.keyFor(signature)
  }, [signature, order, keys])

  const reloadPanel = useFormExit(() => {
    tabStore.set(SPLASH_SHOWN_KEY, null)
    window.location.assign('/home')
  })

  function finish() {
    setFinished(true)
    forgetUnpaidInvoice()
    useSubscriptionStore.getState().markStale()
    reloadPanel()
  }

  async function create(quote: SubscriptionQuote) {
    try {
      const result = await createSubscription({ ...choice, idempotencyKey: keys.keyFor(signature) })
      const isActivated = result?.settled || result?.autoActivated
      const invoiceId = result?.invoiceId
      if (!isActivated && !invoiceId) return showErrorToast(CHECKOUT_COPY.noInvoice)
      keys.spend()
      if (isActivated || !invoiceId) return finish()
      rememberUnpaidInvoice(signature, invoiceId)
      isAutoStartDue.current = true
      setOrder({ invoiceId, quote })
    } catch (error) {
      const code = errorCodeOf(error) ?? ''
      if (code === 'SUBSCRIPTION_LIMIT_EXCEEDED') return tellFailure(error, () => QUEUED_SUBSCRIPTION)
      if (!COUPON_CODES.includes(code)) return tellFailure(error, reasonOr(CHECKOUT_COPY.purchaseFailed))
      onCouponRefused()
      return tellFailure(error, () => CHECKOUT_COPY.couponGone)
    }
  }

  async function pay() {
    try {
      const result = await checkout.startCheckout()
      if (result && !isPlatformInvoicePaid(result.invoice)) toast(BILLING_COPY.resultUnknown)
    } catch (error) {
      tellFailure(error, reasonOr(BILLING_COPY.startFailed))
      if (mayHaveChanged(error)) await invoiceRead.refresh()
    }
  }

  function purchase() {
    const { quote } = quoting
    if (isFinished) return
    if (isBlockedByQueue) return showErrorToast(QUEUED_SUBSCRIPTION)
    if (order && !checkout.selectedMethodId) return showErrorToast(BILLING_COPY.chooseMethod)
    if (!order && !quote) return showErrorToast(CHECKOUT_COPY.stillQuoting)
    wasPressed.current = true
    return save(() => (quote ? create(quote) : pay()))
  }

  // Paid at the press, elsewhere, or cancelled. Only one that was paid before this visit gives way to a new purchase.
  const leaveInvoice = useEffectEvent(() => {
    isAutoStartDue.current = false
    if (wasPressed.current && invoice && isPlatformInvoicePaid(invoice)) return finish()
    wasPressed.current = false
    forgetUnpaidInvoice()
    setOrder(null)
  })
  useEffect(() => {
    if (isInvoiceGone) leaveInvoice()
  }, [isInvoiceGone])

  const canAutoStart = order !== null && !isSubmitting && !checkout.isLoadingMethods && checkout.methods.length > 0
  const autoStart = useEffectEvent(() => {
    if (!isAutoStartDue.current) return
    isAutoStartDue.current = false
    if (checkout.selectedMethodId) void purchase()
    else onMethodNeeded()
  })
  useEffect(() => {
    if (canAutoStart) autoStart()
  }, [canAutoStart])

  // An invoice's own amounts hold over any quote; of a partly paid one only the rest is due.
  const amounts = invoice
    ? {
        ...invoice,
        totalAmount: isInvoiceGone ? invoice.totalAmount : (invoice.remainingAmount ?? invoice.totalAmount),
      }
    : (order?.quote ?? quoting.quote)
  const amountsRead = order ? { error: invoiceRead.error, retry: invoiceRead.reload } : quoting
  const amountsError = amounts ? undefined : amountsRead.error
  return {
    amounts,
    isQuoting: order ? !amounts && !amountsError : quoting.isQuoting,
    amountsError,
    retryAmounts: amountsRead.retry,
    hasInvoice: order !== null,
    checkout,
    isBusy: isSubmitting || isFinished,
    canPurchase: Boolean(amounts) && (!order || (checkout.selectedMethodId !== '' && !checkout.isLoadingMethods)),
    purchase,
  }
}

export type Purchase = ReturnType<typeof usePurchase>
