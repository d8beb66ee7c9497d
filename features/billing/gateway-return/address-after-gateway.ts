import type { PendingPayment } from '../pending-payment'

/** The receipt for the query with which a gateway sent the payer back. The receipt reads the true status itself. */
export function addressAfterGateway(query: URLSearchParams, pending: PendingPayment | null): string {
  const paymentId = query.get('paymentId') || pending?.paymentId
  if (!paymentId) return '/home'

  // A record of another payment would send the receipt to the wrong invoice.
  const whereabouts = pending?.paymentId === paymentId && {
    source: pending.flow === 'workspaceInvoice' ? 'workspaceInvoice' : 'platform',
    flow: pending.flow,
    workspaceId: pending.workspaceId,
    invoiceId: pending.invoiceId,
  }
  const outcome = query.get('status') === 'failed' ? 'failed' : 'success'
  return `/payment_receipt/${outcome}?${new URLSearchParams({ paymentId, ...whereabouts })}`
}
