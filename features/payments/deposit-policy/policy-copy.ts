/*
 * Holds the Persian wording of the deposit policy screens, grouped by the screen or subject it
 * serves. Labels for stored values are keyed by those values, and texts with figures are functions
 * that format the figures themselves, so callers pass plain numbers. Several entries are fragments
 * that other code joins into one sentence, so their punctuation and word order are part of the
 * contract.
 */
import { formatNumberFa } from '@/kit/format/numbers'
import { formatToman } from '../deposit-labels'
import { DEPOSIT_NOTE_MAX, type DepositSettings } from '../deposit-settings'
import { formatHours, formatMinutes } from '../deposit-times'

/**
 * Used with satisfies: a value added to one of these fields breaks the build until every label set
 * for that field covers it.
 */
type Labels<Field extends 'appliesTo' | 'amountType' | 'lateCancelOutcome'> = Record<DepositSettings[Field], string>

export const APPLIES_TO_LABELS = { all: 'همه', new_customers: 'فقط مشتری‌های جدید' } satisfies Labels<'appliesTo'>

export const APPLIES_TO_HINTS = {
  all: 'هر نوبت آنلاین بیعانه می‌خواهد، حتی برای مشتری‌های قدیمی.',
  new_customers: 'مشتری‌ای که قبلاً نوبت انجام‌شده داشته، بیعانه نمی‌دهد.',
} satisfies Labels<'appliesTo'>

/**
 * Opening words for SETTINGS_COPY.isOn, which appends the verb phrase; each must work as the
 * plural subject of that sentence.
 */
const PAYERS = {
  all: 'مشتری‌ها برای هر نوبت آنلاین',
  new_customers: 'مشتری‌هایی که هنوز نوبت انجام‌شده‌ای در مجموعه ندارند، برای نوبت آنلاین',
} satisfies Labels<'appliesTo'>

export const AMOUNT_TYPE_LABELS = { fixed: 'مبلغ ثابت', percent: 'درصد از مبلغ نوبت' } satisfies Labels<'amountType'>

/**
 * Has no subject, because a row title stands before it; OUTCOME_SENTENCES is for places where the
 * text stands alone.
 */
export const OUTCOME_LABELS = {
  forfeit: 'برگردانده نمی‌شود',
  refund: 'برگردانده می‌شود',
} satisfies Labels<'lateCancelOutcome'>

/**
 * The choice sheet lists its options in the order of these keys.
 */
export const OUTCOME_SENTENCES = {
  forfeit: 'بیعانه برگردانده نمی‌شود',
  refund: 'بیعانه برگردانده می‌شود',
} satisfies Labels<'lateCancelOutcome'>

export const POLICY_COPY = {
  loadFailed: 'تنظیمات بیعانه دریافت نشد.',
  saveFailed: 'ذخیره نشد. دوباره امتحان کنید.',
  switchedOn: 'بیعانه روشن شد',
  setUp: 'راه‌اندازی بیعانه',
  editCard: 'ویرایش کارت',
  appliesTo: 'برای چه کسی',
  note: 'یادداشت برای مشتری',
  noteHint: 'مشتری این متن را زیر شرایط بیعانه می‌بیند.',
  noteSaved: 'یادداشت ذخیره شد',
  // The length is that of the untrimmed text, which is also what the field's maxLength limits.
  noteCounter: (length: number) =>
    `زیر شرایط بیعانه نشان داده می‌شود · ${formatNumberFa(length)} از ${formatNumberFa(DEPOSIT_NOTE_MAX)}`,
}

/**
 * The rounding step of 10,000 toman is typed into its sentence, so it has to be edited by hand if
 * the step changes.
 */
export const AMOUNT_COPY = {
  title: 'مبلغ بیعانه',
  saved: 'مبلغ بیعانه ذخیره شد',
  type: 'نوع مبلغ',
  percent: 'چند درصد',
  minimum: 'حداقل بیعانه (اختیاری)',
  cheaperVisit: 'اگر نوبت از این ارزان‌تر باشد، بیعانه همان مبلغ نوبت است.',
  rounding: 'بیعانه به نزدیک‌ترین ۱۰٬۰۰۰ تومان گرد می‌شود.',
  pays: (deposit: number) => `مشتری ${formatToman(deposit)} بیعانه می‌دهد.`,
  // The letter right after the first amount is a suffix on it, as in "a 500,000-toman visit", so
  // no space may come between.
  paysFor: (price: number, deposit: number) =>
    `برای نوبت ${formatToman(price)}ی، مشتری ${formatToman(deposit)} بیعانه می‌دهد.`,
  share: (percent: number) => `${formatNumberFa(percent)}٪ از مبلغ نوبت`,
  // Starts with a comma because it is appended to share: 30 and 100,000 give "30% of the visit's
  // price, at least 100,000 toman".
  atLeast: (minAmount: number) => `، حداقل ${formatToman(minAmount)}`,
}

export const TERMS_COPY = {
  window: 'مهلت واریز',
  windowField: 'مهلت واریز بعد از ثبت نوبت',
  windowHint: 'اگر رسید در مهلت نرسد، نوبت لغو می‌شود.',
  afterBooking: (minutes: number) => `${formatMinutes(minutes)} بعد از ثبت نوبت`,
  freeCancel: 'لغو بدون از دست دادن بیعانه',
  freeCancelField: 'لغو بدون از دست دادن بیعانه تا',
  // Zero hours means that cancelling is free right up to the visit, so it reads "start of the
  // visit" instead of "0 hours before".
  deadline: (hours: number) => (hours === 0 ? 'شروع نوبت' : `${formatHours(hours)} قبل از نوبت`),
  // Takes the finished text from deadline, not a number of hours.
  until: (deadline: string) => `تا ${deadline}`,
  customerCancels: 'اگر مشتری لغو کند',
  cancelsLater: 'اگر مشتری دیرتر لغو کند',
  cancelsLaterField: 'اگر مشتری دیرتر لغو کند، بیعانه',
  noShow: 'اگر مشتری نیاید',
  noShowHint: 'اگر مشتری نیاید، بیعانه برگردانده نمی‌شود.',
  businessCancels: 'اگر شما نوبت را لغو کنید',
}

export const SETTINGS_COPY = {
  title: 'بیعانه',
  saved: 'ذخیره شد',
  noCard: 'کارت بیعانه ندارید.',
  addCard: 'افزودن کارت',
  takeDeposits: 'دریافت بیعانه',
  switchedOff: 'بیعانه خاموش شد',
  switchedOffHint: 'نوبت‌های تازه بیعانه نمی‌خواهند؛ بیعانه‌های فعلی سر جایشان می‌مانند.',
  isOn: (appliesTo: DepositSettings['appliesTo']) => `${PAYERS[appliesTo]} بیعانه به کارت شما واریز می‌کنند.`,
  isOff: 'نوبت‌های تازه بیعانه نمی‌خواهند.',
  needs: (gap: string) => `برای روشن کردن بیعانه: ${gap}`,
  refundRules: 'قوانین برگرداندن',
  refundRulesHint: 'اگر مشتری نیاید، بیعانه برگردانده نمی‌شود. اگر شما نوبت را لغو کنید، برگردانده می‌شود.',
  lateCancel: 'اگر دیر لغو کند',
  lateCancelTitle: 'اگر مشتری دیر لغو کند',
  lateCancelHint: 'دیر یعنی بعد از مهلت لغو در قوانین نوبت‌دهی.',
  cancelDeadline: 'مهلت لغو',
  // Zero needs its own phrase with "until", as deadline(0) alone would read just "start of the
  // visit". Three hours gives "3 hours before the visit", followed by where the rule comes from.
  fromBookingRules: (hours: number) =>
    `${hours === 0 ? 'تا شروع نوبت' : TERMS_COPY.deadline(hours)} · از قوانین نوبت‌دهی`,
  noNote: 'ندارد',
  cards: 'کارت واریز بیعانه',
  noVisibleCard: 'هیچ کارتی به مشتری نشان داده نمی‌شود.',
}

/**
 * That a no-show loses the deposit is also said in TERMS_COPY.noShowHint and
 * SETTINGS_COPY.refundRulesHint; the three must agree.
 */
export const INTRO_COPY = {
  title: 'بیعانه بگیرید تا نوبت‌ها نسوزند',
  sampleCustomer: 'نگار احمدی',
  sampleVisit: 'کوتاهی مو · فردا ۱۶:۳۰',
  sampleStatus: 'رسید تأیید شد',
  transfer: 'مشتری وقتی آنلاین نوبت می‌گیرد، بخشی از مبلغ را مستقیم به کارت شما واریز می‌کند.',
  receipt: 'عکس رسید را برایتان می‌فرستد؛ با تأیید شما نوبت قطعی می‌شود.',
  noShow: 'اگر مشتری نیاید، بیعانه پیش شما می‌ماند. مهلت لغو را خودتان تعیین می‌کنید.',
}
