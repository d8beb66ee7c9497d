/*
 * Default-exports the new invoice page and passes it no props.
 */
import { NewInvoicePage } from '@/features/payments/new-invoice/new-invoice-page'

export default NewInvoicePage
