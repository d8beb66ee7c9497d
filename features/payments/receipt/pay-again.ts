import { SILENT } from '@/core/api/api-client'
import type { createIntent } from '@/core/api/idempotency'
import { isNetworkError } from '@/core/errors/app-error'
import { trackEvent } from '@/core/telemetry/session-recording'
import { selectedWorkspaceId } from '@/core/workspace/workspace-store'
import type { LegacyPayment } from '@/features/billing/legacy-payment'
import { savePendingPayment } from '@/features/billing/pending-payment'
import { platformInvoicesApi } from '@/features/billing/platform-invoices-api'
import { getPaymentReturnUrl, getPlatformInvoiceReturnUrl } from '@/features/billing/return-urls'
import { paymentsApi } from '../payments-api'
import type { PaymentStart } from '../workspace-payment'
import { workspacePaymentsApi } from '../workspace-payments-api'
import type { ReceiptAddress } from './receipt-address'
import { trackedMethodOf } from './receipt-watch'

export type PayAgainResult =
  | { kind: 'gateway'; url: string }
  | { kind: 'other-payment'; paymentId: string }
  /** Taken without a gateway, by a start or by a retry: the payment itself says what came of it. */
  | { kind: 'started' | 'sent-again' }

const resultOf = ({ checkoutUrl }: PaymentStart): PayAgainResult =>
  checkoutUrl ? { kind: 'gateway', url: checkoutUrl } : { kind: 'started' }

/** Null when the address does not say which invoice the payment belongs to. */
function startOnInvoice({ paymentId, source, flow, workspaceId, invoiceId }: ReceiptAddress) {
  if (!workspaceId || !invoiceId) return null
  const pending = { workspaceId, invoiceId, paymentId, startedAt: Date.now() }
  if (source === 'platform' && flow && flow !== 'workspaceInvoice') {
    savePendingPayment({ ...pending, flow })
    const returnUrl = getPlatformInvoiceReturnUrl(invoiceId)
    return platformInvoicesApi.startPayment(workspaceId, invoiceId, paymentId, { returnUrl })
  }
  if (source === 'workspaceInvoice') {
    savePendingPayment({ ...pending, flow: 'workspaceInvoice' })
    return workspacePaymentsApi.startPayment(workspaceId, paymentId, { returnUrl: getPaymentReturnUrl() })
  }
  return null
}

/** Null when the selected business does not take it, as it won't when the payment is not its own. */
async function startInSelectedWorkspace(paymentId: string) {
  const workspaceId = selectedWorkspaceId()
  if (!workspaceId) return null
  try {
    return await workspacePaymentsApi.startPayment(workspaceId, paymentId, { returnUrl: getPaymentReturnUrl() }, SILENT)
  } catch (error) {
    // Without an answer the start may have happened, and a retry on top of it would pay twice.
    if (isNetworkError(error)) throw error
    return null
  }
}

/** Sends a failed payment once more, by the first way that takes it and by no other. */
export async function payAgain(
  address: ReceiptAddress,
  payment: LegacyPayment,
  intent: ReturnType<typeof createIntent>,
): Promise<PayAgainResult> {
  const onInvoice = await startOnInvoice(address)
  if (onInvoice) return resultOf(onInvoice)

  async function retry(): Promise<PayAgainResult> {
    const body = { paymentMethod: payment.paymentMethod }
    const { redirectUrl, paymentId } = await intent.send(body, (idempotencyKey) =>
      paymentsApi.retryPayment(address.paymentId, body, { idempotencyKey }),
    )
    if (redirectUrl) return { kind: 'gateway', url: redirectUrl }
    return paymentId && paymentId !== address.paymentId ? { kind: 'other-payment', paymentId } : { kind: 'sent-again' }
  }

  const started = await startInSelectedWorkspace(address.paymentId)
  const result = started ? resultOf(started) : await retry()
  if (result.kind === 'gateway') trackEvent(`payment_retry_redirect_${trackedMethodOf(payment)}`)
  return result
}
