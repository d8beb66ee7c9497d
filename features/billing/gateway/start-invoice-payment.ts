import { track } from '@/core/telemetry/tracker'
import { within } from '@/core/within'
import { payAtGateway } from '../gateway-trip'
import { clearPendingPayment } from '../pending-payment'
import { isPlatformInvoicePaid } from '../platform-invoice'
import { platformInvoicesApi } from '../platform-invoices-api'
import { getPlatformInvoiceReturnUrl } from '../return-urls'

/** The page that she comes back to is busy meanwhile. */
const LONGEST_LOOK_MS = 8000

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
  if (started === 'abandoned') return started

  const reading = platformInvoicesApi.getInvoice(workspaceId, invoiceId)
  const isPaid = ({ invoice }: Awaited<typeof reading>) => isPlatformInvoicePaid(invoice)
  // By the browser's button she may come back from a payment as well, to a page that would offer it to her again.
  const isPaidByNow = () => within(LONGEST_LOOK_MS, reading.then(isPaid)).catch(() => false)
  if (started === 'returned' && !(await isPaidByNow())) return started
  const read = await reading
  if (isPaid(read)) clearPendingPayment()
  return { ...read, started }
}
