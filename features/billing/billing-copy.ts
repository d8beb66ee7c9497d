/*
 * Holds the wording shared by billing screens, with functions where a sentence needs a value.
 * `joinParts` puts optional pieces on one line and drops the falsy ones, so callers can pass a
 * condition's result directly.
 */
import { toPersianDigits } from '@/core/digits'

/** What several of the billing screens say. */
export const BILLING_COPY = {
  noWorkspace: 'اول یک مجموعه انتخاب کنید.',
  checkConnection: 'اینترنت را بررسی کنید و دوباره امتحان کنید.',
  subscription: 'اشتراک',
  currentSubscription: 'اشتراک فعلی',
  buySubscription: 'خرید اشتراک',
  unnamed: 'بدون نام',
  free: 'رایگان',
  team: 'تیمی',
  staff: 'همکاران',
  // The count is written in Persian digits: 3 gives «۳ همکار».
  staffCount: (count: number) => `${toPersianDigits(count)} همکار`,
  amount: 'مبلغ',
  discount: 'تخفیف',
  tax: 'مالیات',
  status: 'وضعیت',
  notes: 'یادداشت',
  // `day` is inserted as it comes, so the caller formats it first.
  until: (day: string) => `تا ${day}`,
  wallet: 'کیف پول پیامک',
  paymentHistory: 'تاریخچهٔ پرداخت',
  paymentMethod: 'روش پرداخت',
  chooseMethod: 'یک روش پرداخت انتخاب کنید.',
  startFailed: 'پرداخت شروع نشد. دوباره امتحان کنید.',
  paidByManagers: 'خرید اشتراک و شارژ کیف پول با مالک یا ادمین است.',
  resultUnknown: 'نتیجهٔ پرداخت هنوز معلوم نیست. چند دقیقهٔ بعد وضعیت فاکتور را ببینید.',
}

/** The parts that apply, as one line. */
export const joinParts = (...parts: (string | false | null | undefined)[]) => parts.filter(Boolean).join(' · ')
