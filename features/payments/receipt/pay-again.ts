import { SILENT } from '@/core/api/api-client'
import type { createIntent } from '@/core/api/intent'
import { isNetworkError } from '@/core/errors/app-error'
import { trackEvent } from '@/core/telemetry/session-recording'
import { selectedWorkspaceId } from '@/core/workspace/workspace-store'
import { payAtGateway, watchPayer } from '@/features/billing/gateway-trip'
import type { LegacyPayment } from '@/features/billing/legacy-payment'
import { platformInvoicesApi } from '@/features/billing/platform-invoices-api'
import { getPaymentReturnUrl, getPlatformInvoiceReturnUrl } from '@/features/billing/return-urls'
import { paymentsApi } from '../payments-api'
import type { PaymentStart } from '../workspace-payment'
import { workspacePaymentsApi } from '../workspace-payments-api'
import type { ReceiptAddress } from './receipt-address'
import { trackedMethodOf } from './receipt-watch'

export type PayAgainResult =
  | { kind: 'other-payment'; paymentId: string }
  /** The payment itself says what came of a start, at the gateway or without one, and of a retry. */
  | { kind: 'started' | 'sent-again' }

const checkoutUrlOf = ({ checkoutUrl }: PaymentStart) => checkoutUrl

/** Null when the address does not say which invoice the payment belongs to. */
function startOnInvoice({ paymentId, source, flow, workspaceId, invoiceId }: ReceiptAddress) {
  if (!workspaceId || !invoiceId) return null
  const payment = { workspaceId, invoiceId, paymentId }
  const trip = { addressOf: checkoutUrlOf, isPayerThere: watchPayer() }
  if (source === 'platform' && flow && flow !== 'workspaceInvoice') {
    const returnUrl = getPlatformInvoiceReturnUrl(workspaceId, invoiceId)
    const start = () => platformInvoicesApi.startPayment(workspaceId, invoiceId, paymentId, { returnUrl })
    return payAtGateway({ ...trip, payment: { ...payment, flow }, start })
  }
  if (source === 'workspaceInvoice') {
    const start = () =>
      workspacePaymentsApi.startPayment(workspaceId, paymentId, { returnUrl: getPaymentReturnUrl(workspaceId) })
    return payAtGateway({ ...trip, payment: { ...payment, flow: 'workspaceInvoice' }, start })
  }
  return null
}

/** Sends a failed payment once more, by the first way that takes it and by no other. */
export async function payAgain(
  address: ReceiptAddress,
  payment: LegacyPayment,
  intent: ReturnType<typeof createIntent>,
): Promise<PayAgainResult> {
  if (await startOnInvoice(address)) return { kind: 'started' }

  const { paymentId } = address
  const isPayerThere = watchPayer()
  const onLeaving = () => trackEvent(`payment_retry_redirect_${trackedMethodOf(payment)}`)

  /** Null when the selected business does not take it, as it won't when the payment is not its own. */
  async function startInSelectedWorkspace() {
    const workspaceId = selectedWorkspaceId()
    if (!workspaceId) return null
    const body = { returnUrl: getPaymentReturnUrl(workspaceId) }
    const start = () => workspacePaymentsApi.startPayment(workspaceId, paymentId, body, SILENT)
    try {
      return await payAtGateway({ start, addressOf: checkoutUrlOf, isPayerThere, onLeaving })
    } catch (error) {
      // Without an answer the start may have happened, and a retry on top of it would pay twice.
      if (isNetworkError(error)) throw error
      return null
    }
  }
  if (await startInSelectedWorkspace()) return { kind: 'started' }

  const body = { paymentMethod: payment.paymentMethod }
  const retried = await payAtGateway({
    start: () => intent.send(body, (idempotencyKey) => paymentsApi.retryPayment(paymentId, body, { idempotencyKey })),
    addressOf: ({ redirectUrl }) => redirectUrl,
    isPayerThere,
    onLeaving,
  })
  if (typeof retried === 'string') return { kind: 'started' }
  const madeId = retried.paymentId
  return madeId && madeId !== paymentId ? { kind: 'other-payment', paymentId: madeId } : { kind: 'sent-again' }
}
