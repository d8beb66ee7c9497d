/*
 * Holds the Persian wording of the invoice screens and the tone that goes with each payment
 * status. Both status maps are checked against PaymentStatus, so a status added to that type fails
 * the type check until it has a label and a tone here. The other two objects serve the screen of a
 * single invoice and the list of invoices.
 */
import type { PaymentStatus } from '@/features/payments/workspace-payment'
import type { StatusTone } from '@/kit/marks/status-tone'

export const WORKSPACE_PAYMENT_STATUS_LABELS = {
  PENDING: 'در انتظار',
  PROCESSING: 'در حال پردازش',
  SUCCESS: 'موفق',
  FAILED: 'ناموفق',
  CANCELLED: 'لغو شده',
  REFUNDED: 'مسترد شده',
} satisfies Record<PaymentStatus, string>

/**
 * CANCELLED and FAILED share a tone, so only their labels tell them apart.
 */
export const PAYMENT_STATUS_TONES = {
  PENDING: 'warning',
  PROCESSING: 'info',
  SUCCESS: 'success',
  FAILED: 'danger',
  CANCELLED: 'danger',
  REFUNDED: 'neutral',
} satisfies Record<PaymentStatus, StatusTone>

/**
 * The two verifying texts are looked up by a key chosen at run time: verifyingFailure when the
 * address reports a failed payment, verifying otherwise. A search for either as a property will
 * not find that use.
 */
export const INVOICE_COPY = {
  loading: 'در حال بارگذاری…',
  verifying: 'در حال تأیید نتیجهٔ پرداخت…',
  verifyingFailure: 'در حال بررسی نتیجهٔ پرداخت…',
  loadFailedTitle: 'فاکتور دریافت نشد',
  loadFailed: 'فاکتور دریافت نشد. اینترنت را بررسی کنید و دوباره امتحان کنید.',
  paid: 'پرداخت شد',
  notPaid: 'پرداخت انجام نشد',
  resultUnread: 'نتیجهٔ پرداخت دریافت نشد. وضعیت فاکتور را بعداً ببینید.',
  details: 'جزئیات',
  description: 'توضیحات',
  number: 'شمارهٔ فاکتور',
  issuedAt: 'تاریخ صدور',
  paidAt: 'تاریخ پرداخت',
  settledAt: 'تاریخ بستن',
  subtotal: 'جمع',
  total: 'مبلغ کل',
  paidAmount: 'پرداخت‌شده',
  remaining: 'مانده',
  items: 'اقلام فاکتور',
  payments: 'پرداخت‌ها',
  unknownMethod: 'روش نامشخص',
  methodsLoading: 'در حال دریافت روش‌های پرداخت…',
  methodsFailed: 'روش‌های پرداخت دریافت نشد',
  noMethods: 'روش پرداختی برای اشتراک فعال نیست. با پشتیبانی تماس بگیرید.',
  choose: 'انتخاب کنید',
  chooseOne: 'یکی را انتخاب کنید.',
  chosen: 'انتخاب‌شده',
  pay: 'پرداخت فاکتور',
  paying: 'در حال پرداخت…',
}

export const INVOICE_LIST_COPY = {
  description: 'فاکتورهای اشتراک و شارژ کیف پول پیامک.',
  kind: 'نوع',
  all: 'همه',
  loading: 'در حال دریافت…',
  loadFailed: 'فاکتورها دریافت نشد',
  noMatch: 'فاکتوری با این فیلترها پیدا نشد',
  noMatchHint: 'فیلترها را تغییر دهید یا پاک کنید.',
  clearFilters: 'پاک کردن فیلترها',
  empty: 'هنوز فاکتوری اینجا نیست',
  emptyHint: 'بعد از خرید اشتراک یا شارژ کیف پول پیامک، فاکتورها اینجا می‌آیند.',
}
