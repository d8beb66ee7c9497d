import { track } from '@/core/telemetry/tracker'
import { payAtGateway } from '../gateway-trip'
import { clearPendingPayment } from '../pending-payment'
import { isPlatformInvoicePaid } from '../platform-invoice'
import { platformInvoicesApi } from '../platform-invoices-api'
import { getPlatformInvoiceReturnUrl } from '../return-urls'

export type CheckoutFlow = 'subscription' | 'wallet'

export async function getActivePaymentMethods(workspaceId: string, invoiceId: string) {
  const methods = await platformInvoicesApi.getCheckoutPaymentMethods(workspaceId, invoiceId)
  return methods.filter(({ isActive }) => isActive !== false)
}

/** A start without a gateway proves nothing, so the invoice is read again and given back. */
export async function startInvoicePayment(
  payment: { flow: CheckoutFlow; workspaceId: string; invoiceId: string; paymentId: string },
  isPayerThere: () => boolean,
  next?: string,
) {
  const { flow, workspaceId, invoiceId, paymentId } = payment
  const started = await payAtGateway({
    payment,
    start: () =>
      platformInvoicesApi.startPayment(workspaceId, invoiceId, paymentId, {
        returnUrl: getPlatformInvoiceReturnUrl(workspaceId, invoiceId, { next }),
      }),
    addressOf: ({ checkoutUrl }) => checkoutUrl,
    isPayerThere,
    onLeaving: (started) => track('payment_started', { kind: flow, amount: started.payment?.amount ?? null }),
  })
  if (typeof started === 'string') return started

  const read = await platformInvoicesApi.getInvoice(workspaceId, invoiceId)
  if (isPlatformInvoicePaid(read.invoice)) clearPendingPayment()
  return { ...read, started }
}
