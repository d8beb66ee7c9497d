/*
 * Holds the Persian wording of the receipt: its fixed texts, the labels of its lines, and the
 * names for payment statuses and methods. The entries that need a value are functions, which turn
 * the digits they are given into Persian ones.
 */
import { toPersianDigits } from '@/core/digits'
import type { LegacyPaymentStatus } from '@/features/billing/legacy-payment'
import type { StatusTone } from '@/kit/marks/status-tone'

export const RECEIPT_COPY = {
  title: 'رسید پرداخت',
  home: 'بازگشت به خانه',
  noId: 'شناسهٔ پرداخت پیدا نشد',
  noIdHint: 'برای دیدن رسید، آن را از صفحهٔ پرداخت‌ها باز کنید.',
  loading: 'در حال دریافت رسید پرداخت…',
  failed: 'رسید نمایش داده نشد',
  processing: 'پرداخت در حال پردازش است؛ این صفحه خودکار به‌روز می‌شود.',
  updatedAt: (time: string) => `آخرین به‌روزرسانی ${toPersianDigits(time)}`,
  // Takes seconds, so a caller that holds milliseconds divides first: 5000 / 1000 reads as ۵.
  polling: (seconds: number) => `این صفحه هر ${toPersianDigits(seconds)} ثانیه به‌روزرسانی می‌شود.`,
  refresh: 'به‌روزرسانی اطلاعات',
  refreshing: 'در حال به‌روزرسانی…',
  whyFailed: 'چرا پرداخت انجام نشد',
  whyFailedHint: 'پرداخت انجام نشد. اگر مبلغی کم شده، تا ۷۲ ساعت برمی‌گردد.',
  payAgain: 'پرداخت دوباره',
  connecting: 'در حال اتصال به درگاه…',
  sentAgain: 'درخواست پرداخت دوباره فرستاده شد',
}

/**
 * The first three labels are alternatives for the same line; the payment's flow decides which one
 * is shown.
 */
export const RECEIPT_LINE_LABELS = {
  subscriptionAmount: 'مبلغ اشتراک',
  invoiceAmount: 'مبلغ پرداخت',
  topUpAmount: 'مبلغ شارژ',
  tax: 'مالیات',
  fee: 'کارمزد',
  payable: 'مبلغ قابل پرداخت',
  refNumber: 'شمارهٔ پیگیری درگاه',
  method: 'روش پرداخت',
  createdAt: 'تاریخ ایجاد درخواست',
  paidAt: 'تاریخ ثبت پرداخت',
}

/**
 * With satisfies, leaving out a LegacyPaymentStatus is a compile error. A status outside that type
 * can still arrive at run time, so the view has its own fallback.
 */
export const RECEIPT_STATUSES = {
  pending: { label: 'در انتظار پرداخت', tone: 'warning' },
  processing: { label: 'در حال پردازش', tone: 'warning' },
  successful: { label: 'پرداخت موفق', tone: 'success' },
  failed: { label: 'پرداخت ناموفق', tone: 'danger' },
  refunded: { label: 'مبلغ بازگشتی', tone: 'neutral' },
} satisfies Record<LegacyPaymentStatus, { label: string; tone: StatusTone }>

/** The older records name their methods in a vocabulary of their own. */
export const RECEIPT_METHOD_LABELS: Record<string, string> = {
  ONLINE_GATEWAY: 'درگاه آنلاین',
  WALLET: 'کیف پول',
  BANK_TRANSFER: 'کارت‌به‌کارت',
  CARD_TO_CARD: 'کارت‌به‌کارت',
  CASH: 'نقدی',
  POS: 'کارتخوان',
}
