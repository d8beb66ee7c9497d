// Where a gateway sends the payer back. The server adds `paymentId`, and `status=failed` after a refusal.
import { PANEL_ORIGIN } from '@/core/build-flags'
import { AppError } from '@/core/errors/app-error'
import { BILLING_COPY } from './billing-copy'
import { platformInvoicePath } from './billing-paths'

const RETURN_URL_COPY = {
  noOrigin: 'آدرس بازگشت پرداخت پیکربندی نشده است',
}

function panelUrl(path: string) {
  // "null" is the origin of a page that was not served from a host.
  if (!PANEL_ORIGIN || PANEL_ORIGIN === 'null') throw new AppError(RETURN_URL_COPY.noOrigin)
  return PANEL_ORIGIN + path
}

export const getPaymentReturnUrl = () => panelUrl('/payment/return')

export function getPlatformInvoiceReturnUrl(invoiceId: string, { next }: { next?: string } = {}) {
  if (!invoiceId) throw new AppError(BILLING_COPY.startFailed)
  const query = next ? `?${new URLSearchParams({ next })}` : ''
  return panelUrl(`${platformInvoicePath(invoiceId)}/${query}`)
}
