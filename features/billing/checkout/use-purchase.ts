import { useEffect, useEffectEvent, useState } from 'react'
import { takeFailure } from '@/core/api/handle-api-error'
import { reasonOr, tellFailure } from '@/core/api/tell-failure'
import { errorCodeOf, statusOf } from '@/core/errors/app-error'
import { tabStore } from '@/core/local-store'
import { SPLASH_SHOWN_KEY } from '@/core/session/storage-keys'
import { QUEUED_SUBSCRIPTION } from '@/core/shared-copy'
import { showErrorToast } from '@/core/toast'
import { isPlatformInvoicePayable } from '@/features/payments/invoice'
import { toast } from '@/kit/feedback/toast'
import { readAmount } from '@/kit/format/numbers'
import { useFormExit } from '@/shell/base/use-form-exit'
import { useSave } from '@/shell/base/use-save'
import { BILLING_COPY } from '../billing-copy'
import { mayHaveChanged, usePlatformInvoiceCheckout } from '../gateway/use-platform-invoice-checkout'
import { readPendingPayment } from '../pending-payment'
import { isPlatformInvoicePaid, type PlatformInvoice } from '../platform-invoice'
import { platformInvoicesApi } from '../platform-invoices-api'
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

/** An invoice, and the choice that it is for. */
interface Order {
  stage: 'invoiced'
  signature: string
  invoiceId: string
  /** What it was made for; none when an earlier visit made it. */
  quote?: SubscriptionQuote
  /** It follows by itself on a new invoice, else it waits for the user. Once it has `started`, she may be at the bank. */
  payment: 'follows' | 'waits' | 'started' | 'tried'
}

type PurchaseState =
  | { stage: 'choosing'; invoiceId?: never; quote?: never }
  | Order
  /** Also of what needed no invoice. The page only waits for the panel to load anew. */
  | { stage: 'finished'; invoiceId?: string; quote?: SubscriptionQuote }

const CHOOSING: PurchaseState = { stage: 'choosing' }

/** An unpaid purchase waits until its choice is made again. */
function openingState(): PurchaseState {
  const unpaid = recallUnpaidInvoice()
  return unpaid ? { stage: 'invoiced', payment: 'waits', ...unpaid } : CHOOSING
}

/** Of a partly paid invoice only the rest is due. */
function withRestOnly(invoice: PlatformInvoice) {
  const rest = isPlatformInvoicePayable(invoice.status) ? invoice.remainingAmount : undefined
  return { ...invoice, totalAmount: rest ?? invoice.totalAmount }
}

/**
 * From a choice to its quote, its invoice and the gateway. It lives in one workspace. Another choice leaves the invoice
 * behind: the server withdraws that once the other is bought.
 */
export function usePurchase({ choice, isBlockedByQueue, onCouponRefused, onMethodNeeded }: PurchaseOptions) {
  const { workspaceId } = choice
  const signature = signatureOf(choice)
  const [keys] = useState(createPurchaseKeys)
  const [latest, setState] = useState(openingState)
  const isLeftBehind = latest.stage === 'invoiced' && latest.payment !== 'started' && latest.signature !== signature
  const state = isLeftBehind ? CHOOSING : latest
  const order = state.stage === 'invoiced' ? state : null
  const { invoiceId, quote: boughtFor } = state

  const quoting = useDebouncedQuote(state.stage === 'choosing' ? choice : null, takeFailure)
  const checkout = usePlatformInvoiceCheckout({
    flow: 'subscription',
    workspaceId,
    invoiceId: invoiceId ?? null,
  })
  const { invoiceRead } = checkout
  const invoice = invoiceRead.data?.invoice
  const isInvoiceGone = invoice ? !isPlatformInvoicePayable(invoice.status) : statusOf(invoiceRead.error) === 404
  const { busy: isSubmitting, save } = useSave()

  const reloadPanel = useFormExit(() => {
    tabStore.set(SPLASH_SHOWN_KEY, null)
    // The back button would bring this page back as it waits now, for ever.
    window.location.replace('/home')
  })

  function finish(quote = boughtFor) {
    setState({ stage: 'finished', invoiceId, quote })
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
      if (isActivated || !invoiceId) return finish(quote)
      rememberUnpaidInvoice(signature, invoiceId)
      setState({ stage: 'invoiced', payment: 'follows', signature, invoiceId, quote })
    } catch (error) {
      const code = errorCodeOf(error) ?? ''
      if (code === 'SUBSCRIPTION_LIMIT_EXCEEDED') return tellFailure(error, () => QUEUED_SUBSCRIPTION)
      if (!COUPON_CODES.includes(code)) return tellFailure(error, reasonOr(CHECKOUT_COPY.purchaseFailed))
      onCouponRefused()
      return tellFailure(error, () => CHECKOUT_COPY.couponGone)
    }
  }

  async function pay(order: Order) {
    setState({ ...order, payment: 'started' })
    try {
      const result = await checkout.startCheckout()
      if (!result) await invoiceRead.refresh()
      else if (!isPlatformInvoicePaid(result.invoice)) toast(BILLING_COPY.resultUnknown)
    } catch (error) {
      tellFailure(error, reasonOr(BILLING_COPY.startFailed))
      if (mayHaveChanged(error)) await invoiceRead.refresh()
    }
    setState({ ...order, payment: 'tried' })
  }

  function purchase() {
    const { quote } = quoting
    if (state.stage === 'finished') return
    if (isBlockedByQueue) return showErrorToast(QUEUED_SUBSCRIPTION)
    if (order) return checkout.selectedMethodId ? save(() => pay(order)) : showErrorToast(BILLING_COPY.chooseMethod)
    return quote ? save(() => create(quote)) : showErrorToast(CHECKOUT_COPY.stillQuoting)
  }

  // Paid at the press, elsewhere, or cancelled. Only one that was paid before this visit gives way to a new purchase.
  const canLeaveInvoice = order !== null && order.payment !== 'started' && isInvoiceGone
  const leaveInvoice = useEffectEvent(() => {
    if (order?.payment === 'tried' && invoice && isPlatformInvoicePaid(invoice)) return finish()
    forgetUnpaidInvoice()
    setState(CHOOSING)
  })
  useEffect(() => {
    if (canLeaveInvoice) leaveInvoice()
  }, [canLeaveInvoice])

  // The back button leads here from the bank, and a phone may have dropped the page meanwhile, with what was chosen on it.
  const endIfPaidAtBank = useEffectEvent(async () => {
    const invoiceId = readPendingPayment()?.invoiceId
    if (!invoiceId || invoiceId !== recallUnpaidInvoice()?.invoiceId) return
    const read = await platformInvoicesApi.getInvoice(workspaceId, invoiceId).catch(() => null)
    if (read && isPlatformInvoicePaid(read.invoice)) finish()
  })
  useEffect(() => void endIfPaidAtBank(), [])

  const canPayNext =
    order?.payment === 'follows' && !isSubmitting && !checkout.isLoadingMethods && checkout.methods.length > 0
  const payNext = useEffectEvent(() => {
    // A new price may have come between the quote and the purchase.
    const hasNewPrice = invoice && boughtFor && readAmount(invoice.totalAmount) !== readAmount(boughtFor.totalAmount)
    if (hasNewPrice) toast(CHECKOUT_COPY.priceChanged)
    else if (checkout.selectedMethodId) return void purchase()
    if (order) setState({ ...order, payment: 'waits' })
    onMethodNeeded()
  })
  useEffect(() => {
    if (canPayNext) payNext()
  }, [canPayNext])

  // An invoice's own amounts hold over any quote.
  const amounts = invoice ? withRestOnly(invoice) : (boughtFor ?? quoting.quote)
  const amountsRead = order ? { error: invoiceRead.error, retry: invoiceRead.reload } : quoting
  const amountsError = amounts ? undefined : amountsRead.error
  return {
    amounts,
    isQuoting: order ? !amounts && !amountsError : quoting.isQuoting,
    amountsError,
    retryAmounts: amountsRead.retry,
    hasInvoice: order !== null,
    checkout,
    isBusy: isSubmitting || state.stage === 'finished',
    canPurchase: Boolean(amounts) && (!order || (checkout.selectedMethodId !== '' && !checkout.isLoadingMethods)),
    purchase,
  }
}

export type Purchase = ReturnType<typeof usePurchase>
