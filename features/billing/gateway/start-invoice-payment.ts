import { pathOf } from '@/core/router/resolve-page'
import { track } from '@/core/telemetry/tracker'
import { selectedWorkspaceId } from '@/core/workspace/workspace-store'
import { clearPendingPayment, savePendingPayment } from '../pending-payment'
import { isPlatformInvoicePaid } from '../platform-invoice'
import { platformInvoicesApi } from '../platform-invoices-api'
import { getPlatformInvoiceReturnUrl } from '../return-urls'

export type CheckoutFlow = 'subscription' | 'wallet'

/** Call it at the press. The result says whether the payer is still on that page, in that business. */
export function watchPayer(workspaceId: string) {
  const path = pathOf(window.location.pathname)
  return () => selectedWorkspaceId() === workspaceId && pathOf(window.location.pathname) === path
}

export async function getActivePaymentMethods(workspaceId: string, invoiceId: string) {
  const methods = await platformInvoicesApi.getCheckoutPaymentMethods(workspaceId, invoiceId)
  return methods.filter(({ isActive }) => isActive !== false)
}

/**
 * Starts a payment and sends the whole page to the gateway, unless the payer has gone elsewhere meanwhile.
 * A start without a gateway proves nothing, so the invoice is read again and given back.
 */
export async function startInvoicePayment(
  payment: { flow: CheckoutFlow; workspaceId: string; invoiceId: string; paymentId: string },
  isPayerThere: () => boolean,
  next?: string,
) {
  const { flow, workspaceId, invoiceId, paymentId } = payment
  if (!isPayerThere()) return 'abandoned'
  savePendingPayment({ ...payment, startedAt: Date.now() })
  const returnUrl = getPlatformInvoiceReturnUrl(invoiceId, { next })
  const started = await platformInvoicesApi.startPayment(workspaceId, invoiceId, paymentId, { returnUrl })

  if (started.checkoutUrl) {
    if (!isPayerThere()) return 'abandoned'
    track('payment_started', { kind: flow, amount: started.payment?.amount ?? null })
    window.location.assign(started.checkoutUrl)
    return 'redirected'
  }

  const read = await platformInvoicesApi.getInvoice(workspaceId, invoiceId)
  if (isPlatformInvoicePaid(read.invoice)) clearPendingPayment()
  return { ...read, started }
}
