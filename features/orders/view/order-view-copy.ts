/*
 * Holds the Persian texts of the order view, grouped by where they appear. A text with a changing
 * part is a function that puts its arguments in as they come, so callers format dates, sums and
 * digits first; `tracking` is the one that converts digits itself.
 */
import { toPersianDigits } from '@/core/digits'
import type { PaymentMethodType } from '@/features/payments/payment-method'

export const VIEW_COPY = {
  loading: 'در حال بارگذاری نوبت…',
  failed: 'نوبت باز نشد',
  notFound: 'این نوبت پیدا نشد',
  notFoundHint: 'شاید حذف شده باشد. از تقویم دوباره باز کنید.',
  back: 'بازگشت',
  // The reason comes first, then the advice to try again.
  reloadFailed: (reason: string) => `${reason} · دوباره امتحان کنید`,
  openPage: 'باز کردن در صفحهٔ کامل',
  closePanel: 'بستن',
  walkIn: 'فروش بدون نوبت',
  // With '۲۵ آذر', '۱۰:۳۰' and '۱۱:۱۵' this gives «۲۵ آذر · ۱۰:۳۰ تا ۱۱:۱۵».
  when: (day: string, start: string, end: string) => `${day} · ${start} تا ${end}`,
  call: 'تماس',
  // Spoken name of the call button, whose visible label does not say who is called.
  callTo: (name: string) => `تماس با ${name}`,
  customer: 'مشتری',
  customerNote: 'یادداشت مشتری',
}

/**
 * Two texts quote a button by its name: `closeComesLater` the closing button and `stillForfeited`
 * the `forgive` label of the deposit card. Renaming a button means changing its quotation too.
 */
export const ACTION_COPY = {
  reviewReceipt: 'بررسی رسید بیعانه',
  reject: 'رد درخواست',
  waive: 'تأیید بدون بیعانه',
  confirm: 'تأیید نوبت',
  arrived: 'مشتری آمد',
  rebook: 'ثبت نوبت دوباره',
  closeComesLater: 'بعد از پایان وقت نوبت، «بستن نوبت» اینجا می‌آید.',
  more: 'بیشتر',
  reschedule: 'تغییر زمان',
  cancel: 'لغو نوبت',
  ownerReviews: 'رسید بیعانهٔ این نوبت منتظر بررسی مالک مجموعه است.',
  stillForfeited: 'بیعانه ضبط ماند؛ از کارت بیعانه «بخشیدن و برگرداندن» را بزنید.',
}

export const DEPOSIT_CARD_COPY = {
  title: 'بیعانه',
  // `left` is the time remaining and `due` the moment it ends; both are strings, so swapped
  // arguments would pass the type check.
  timeLeft: (left: string, due: string) => `${left} فرصت · تا ${due}`,
  sendAgain: 'رسید رد شد. اگر مشتری تا پایان مهلت رسید دیگری نفرستد، نوبت خودکار لغو می‌شود.',
  overdue: (due: string) => `مهلت ساعت ${due} تمام شد`,
  review: 'رسید بیعانه · بررسی',
  refund: 'ثبت برگرداندن',
  forgive: 'بخشیدن و برگرداندن',
  proof: 'رسید',
  refunded: 'برگردانده شد',
  // '123' becomes «پیگیری ۱۲۳».
  tracking: (code: string) => `پیگیری ${toPersianDigits(code)}`,
}

/**
 * Both bodies tell the user to transfer the money first and record it afterwards; `forgive` adds
 * that the deposit had been forfeited.
 */
export const REFUND_COPY = {
  title: (name: string) => `بیعانهٔ ${name} برگردانده شد؟`,
  refund: (amount: string) => `اول ${amount} را به کارت مشتری واریز کنید، بعد ثبت کنید.`,
  forgive: (amount: string) =>
    `بیعانه ضبط شده بود و با این کار برمی‌گردد. اول ${amount} را به کارت مشتری واریز کنید، بعد ثبت کنید.`,
}

export const SERVICES_COPY = {
  title: 'خدمات',
  none: 'خدمتی ثبت نشده',
  options: (service: string) => `گزینه‌های ${service}`,
  belowPaid: 'با این حذف، جمع نوبت از پرداخت‌شدهٔ فاکتور کمتر می‌شود.',
  subtotal: 'جمع خدمات',
  credit: 'اعتبار مشتری',
  tax: 'مالیات',
  total: 'جمع',
}

export const PAYMENTS_COPY = {
  title: 'پرداخت',
  paid: 'پرداخت‌شده',
  remaining: 'باقی‌مانده',
  openInvoice: 'مشاهدهٔ فاکتور',
}

/**
 * The `Record` type demands a label for each payment method and the wallet.
 */
export const ORDER_PAYMENT_METHOD_LABELS: Record<PaymentMethodType | 'INTERNAL_WALLET', string> = {
  CASH: 'نقد',
  OFFLINE_TERMINAL: 'کارتخوان',
  BANK_TRANSFER: 'کارت به کارت',
  ONLINE_GATEWAY: 'پرداخت آنلاین',
  INTERNAL_WALLET: 'کیف پول',
}

/**
 * `StaffNotes` looks up `saving` and `saved` by the save status itself, so these keys must match
 * the status words.
 */
export const NOTES_COPY = {
  title: 'یادداشت',
  audience: 'فقط شما و همکاران می‌بینید؛ مشتری نمی‌بیند.',
  saving: 'در حال ذخیره…',
  saved: 'ذخیره شد',
  retry: 'ذخیره نشد · دوباره امتحان کنید',
  lost: 'یادداشت نوبت ذخیره نشد.',
}

export const TIMELINE_COPY = {
  title: 'تقویم روز',
  openCalendar: 'مشاهدهٔ تقویم',
  strip: 'نوبت‌های ۳ ساعت قبل و بعد',
  conflict: 'این ساعت با نوبت دیگری هم‌پوشانی دارد',
}
