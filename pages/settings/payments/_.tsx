export { PlatformInvoicePage as default } from '@/features/billing/invoices/platform-invoice-page'
