export { PlatformInvoiceListPage as default } from '@/features/billing/invoices/platform-invoice-list-page'
