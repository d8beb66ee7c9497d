/*
 * Default-exports the invoice list, so payments opens on invoices.
 */
import { InvoiceListPage } from '@/features/payments/invoice-list/invoice-list-page'

export default InvoiceListPage
