/*
 * Holds the Persian texts of the wizard that closes an appointment, grouped by the part of the
 * screen that shows them. `satisfies` checks labels and hints against the step keys, so a new step
 * without its text fails to compile.
 */
import { toPersianDigits } from '@/core/digits'
import type { WizardStepKey } from './wizard-steps'

export const WIZARD_STEP_LABELS = {
  customer: 'مشتری',
  items: 'خدمات و قیمت',
  credit: 'اعتبار مشتری',
  invoice: 'پرداخت',
  close: 'یادداشت و بستن',
} satisfies Record<WizardStepKey, string>

/** The invoice step words its own, by the state of the invoice. */
export const WIZARD_STEP_HINTS = {
  customer: 'نام مشتری را بررسی کنید.',
  items: 'اگر قیمت یا خدمتی عوض شده، همین‌جا درستش کنید.',
  credit: 'این مشتری اعتبار دارد. برای خرج در همین نوبت، یکی را بزنید؛ یا بدون آن ادامه دهید.',
  close: 'اگر نکته‌ای از این نوبت هست یادداشت کنید، بعد نوبت را ببندید.',
} satisfies Record<Exclude<WizardStepKey, 'invoice'>, string>

/**
 * `loading` also stands in as the page title until the customer's name is known. `leave` and
 * `previous` share one button, and `saving` takes the place of `next` during a save.
 */
export const WIZARD_COPY = {
  title: 'بستن نوبت',
  noWorkspace: 'مجموعه را انتخاب کنید.',
  loading: 'در حال بارگذاری…',
  loadFailed: 'نوبت باز نشد',
  loadFailedHint: 'نوبت باز نشد.',
  // Step 2 of 5 reads «قدم ۲ از ۵», as the digits are converted after the numbers are put in.
  step: (step: number, total: number) => toPersianDigits(`قدم ${step} از ${total}`),
  leave: 'بازگشت',
  previous: 'قدم قبل',
  next: 'بعدی',
  saving: 'در حال ذخیره…',
  total: 'مبلغ کل',
  credit: 'اعتبار مشتری',
}

/**
 * `editRest` sends the owner to the customer's file for email and birthday, which this step does
 * not edit. `deleted` promises that the appointment can still be closed, so a deleted customer
 * must not block the wizard.
 */
export const CUSTOMER_STEP_COPY = {
  loading: 'در حال دریافت اطلاعات مشتری…',
  noCustomer: 'مشتری این نوبت پیدا نشد.',
  loadFailed: 'اطلاعات مشتری باز نشد. دوباره امتحان کنید.',
  missing: 'اطلاعات مشتری پیدا نشد.',
  deleted: 'این مشتری حذف شده است. نوبت او را همچنان می‌توانید ببندید.',
  firstName: 'نام',
  lastName: 'نام خانوادگی',
  phone: 'موبایل',
  editRest: 'ایمیل و تاریخ تولد را در پروندهٔ مشتری ویرایش کنید',
  namesMissing: 'نام و نام خانوادگی مشتری را بنویسید.',
  saveFailed: 'اطلاعات مشتری ذخیره نشد. دوباره امتحان کنید.',
}

/**
 * `isFree`, `isPaid` and `isUnpaid` exclude each other: credit covered everything, payments did,
 * or a sum is still open.
 */
export const INVOICE_STEP_COPY = {
  comingHint: 'فاکتور این نوبت صادر می‌شود…',
  depositHint: 'بیعانه روی فاکتور است؛ باقی‌مانده را ثبت کنید.',
  collectHint: 'پرداخت مشتری را ثبت کنید: نقد، کارتخوان یا کارت‌به‌کارت.',
  issueAgain: 'صدور دوباره',
  issuingFirst: 'در حال صدور فاکتور…',
  issueNew: 'صدور فاکتور جدید',
  issuingNew: 'در حال صدور…',
  exists: 'برای این نوبت قبلاً فاکتور صادر شده است.',
  issueFailed: 'فاکتور صادر نشد. دوباره امتحان کنید.',
  void: 'ابطال فاکتور',
  deposit: 'بیعانهٔ دریافت‌شده',
  otherPayments: 'پرداخت‌های دیگر',
  paid: 'پرداخت‌شده',
  remaining: 'باقی‌مانده',
  isFree: 'این نوبت با اعتبار مشتری رایگان شد؛ پرداختی لازم نیست.',
  isPaid: 'پرداخت کامل شده؛ به مرحلهٔ بعد بروید.',
  isUnpaid: 'برای ادامه، همهٔ مبلغ فاکتور را دریافت و ثبت کنید.',
}

/**
 * `unpaid` states the same rule as `isUnpaid` in the invoice step: the whole invoice is paid
 * before the appointment closes.
 */
export const CLOSE_STEP_COPY = {
  summary: 'خلاصهٔ نوبت',
  customer: 'مشتری',
  date: 'تاریخ نوبت',
  services: 'خدمات',
  free: 'رایگان',
  invoiceNumber: 'شمارهٔ فاکتور',
  paymentStatus: 'وضعیت پرداخت',
  note: 'یادداشت نوبت (اختیاری)',
  unpaid: 'برای بستن نوبت، اول همهٔ مبلغ فاکتور را دریافت و ثبت کنید.',
  close: 'بستن نوبت',
  closing: 'در حال بستن…',
  closeFailed: 'نوبت بسته نشد. دوباره امتحان کنید.',
}
