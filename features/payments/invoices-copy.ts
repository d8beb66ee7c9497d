import { toPersianDigits } from '@/core/digits'

/** What more than one of the invoice screens says. */
export const INVOICES_COPY = {
  numbered: (invoiceNumber?: string) => (invoiceNumber ? `فاکتور ${toPersianDigits(invoiceNumber)}` : 'فاکتور'),
  issue: 'صدور فاکتور',
  recordPayment: 'ثبت پرداخت',
  total: 'مبلغ کل',
  discount: 'تخفیف',
  tax: 'مالیات',
  cancel: 'انصراف',
  failedHint: 'اینترنت را بررسی کنید و دوباره امتحان کنید.',
}
