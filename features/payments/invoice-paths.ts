/**
 * Builds the addresses of the invoice pages; ids are encoded before they enter one.
 */
export const INVOICES_PATH = '/payments'
export const NEW_INVOICE_PATH = '/payments/invoices/new'

export const invoicePath = (invoiceId: string) => `/payments/invoices/${encodeURIComponent(invoiceId)}`

export const recordPaymentPath = (invoiceId: string) => `/payments/invoices/pay?id=${encodeURIComponent(invoiceId)}`
