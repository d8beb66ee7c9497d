/*
 * Default-exports the invoice detail page from the payments feature.
 */
import { InvoiceDetailPage } from '@/features/payments/invoice-detail/invoice-detail-page'

export default InvoiceDetailPage
