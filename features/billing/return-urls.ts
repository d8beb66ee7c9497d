// Where a gateway sends the payer back. The server adds `paymentId`, and `status=failed` after a refusal.
import { PANEL_ORIGIN } from '@/core/build-flags'
import { AppError } from '@/core/errors/app-error'
import { addressInBusiness } from '@/device/business-address'
import { BILLING_COPY } from './billing-copy'
import { platformInvoicePath } from './billing-paths'

const RETURN_URL_COPY = {
  noOrigin: 'آدرس بازگشت پرداخت پیکربندی نشده است',
}

/** It names the business that pays: the bank may send her back in a new tab, where another one would open. */
function panelUrl(path: string, workspaceId: string) {
  // "null" is the origin of a page that was not served from a host.
  if (!PANEL_ORIGIN || PANEL_ORIGIN === 'null') throw new AppError(RETURN_URL_COPY.noOrigin)
  return PANEL_ORIGIN + addressInBusiness(path, workspaceId)
}

export const getPaymentReturnUrl = (workspaceId: string) => panelUrl('/payment/return', workspaceId)

export function getPlatformInvoiceReturnUrl(workspaceId: string, invoiceId: string, { next }: { next?: string } = {}) {
  if (!invoiceId) throw new AppError(BILLING_COPY.startFailed)
  const query = next ? `?${new URLSearchParams({ next })}` : ''
  return panelUrl(`${platformInvoicePath(invoiceId)}/${query}`, workspaceId)
}
