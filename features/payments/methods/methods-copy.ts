/*
 * Holds the Persian texts of the payment method screens, grouped by where they are used. Some are
 * more than labels: the schema reports several as errors, the keys of the credentials form a type,
 * and the provider names serve as default names.
 */
import type { PaymentProvider } from '../payment-method'

export const METHODS_COPY = {
  title: 'روش‌های پرداخت',
  add: 'افزودن روش پرداخت',
  listFailed: 'روش‌های پرداخت دریافت نشد.',
  empty: 'هنوز روش پرداختی اینجا نیست',
  emptyHint: 'برای دریافت وجه از مشتری، حداقل یک روش پرداخت تعریف کنید.',
  active: 'فعال',
  inactive: 'غیرفعال',
  noBankDetails: 'شماره کارت یا شبا ثبت نشده',
  cardShown: 'به مشتری برای بیعانه نشان داده می‌شود',
  cardHidden: 'فقط برای ثبت پرداخت در مجموعه',
  typeQuestion: 'پول را چطور می‌گیرید؟',
  typeChoice: 'نوع روش پرداخت',
  methodFailed: 'روش پرداخت دریافت نشد.',
  notFound: 'این روش پرداخت پیدا نشد.',
}

/**
 * The limit named in nameLong is the one that the schema checks, 100 characters, so the two must
 * change together.
 */
export const METHOD_FORM_COPY = {
  name: 'نام',
  nameMissing: 'نام روش پرداخت را بنویسید.',
  nameLong: 'نام را تا ۱۰۰ حرف بنویسید.',
  type: 'نوع',
  provider: 'درگاه',
  providerMissing: 'درگاه را انتخاب کنید.',
  visibility: 'چه کسی می‌تواند انتخابش کند',
  activeHelp: 'روش خاموش حذف نمی‌شود.',
  secretStored: 'ذخیره شده',
  create: 'ثبت روش پرداخت',
}

/**
 * Listing every provider is enforced by the satisfies clause. These are also the names that
 * providerChange recognises as not written by the owner: after a rewording, a method that still
 * bears the old text counts as named by hand.
 */
export const PROVIDER_NAMES = { zarinpal: 'زرین‌پال', digipay: 'دیجی‌پی' } satisfies Record<PaymentProvider, string>

/**
 * The keys are the type Credential. A new one also becomes a required field of MethodDraft, and
 * detailsOf has to fill it. The missing texts are reported only when a method is created.
 */
export const CREDENTIAL_COPY = {
  merchantId: { label: 'شناسهٔ پذیرنده', missing: 'شناسهٔ پذیرنده را بنویسید.' },
  clientId: { label: 'شناسهٔ برنامه', missing: 'شناسهٔ برنامه را بنویسید.' },
  clientSecret: { label: 'رمز برنامه', missing: 'رمز برنامه را بنویسید.' },
  username: { label: 'نام کاربری', missing: 'نام کاربری را بنویسید.' },
  password: { label: 'رمز عبور', missing: 'رمز عبور را بنویسید.' },
}

export const DIGIPAY_COPY = {
  source: 'اطلاعات را از قرارداد دیجی‌پی خودتان بردارید.',
  guide: 'راهنمای دیجی‌پی',
  paragraphs: [
    'دیجی‌پی را با قرارداد خودتان فعال می‌کنید.',
    'پول مستقیم به حساب مجموعهٔ شما می‌رود.',
    'دیجی‌پی فقط برای پرداخت آنلاین فاکتور و سفارش است. برای بیعانه کار نمی‌کند.',
  ],
}

export const CONNECTION_COPY = {
  test: 'بررسی اتصال',
  saveFirst: 'اول ذخیره کنید.',
  connected: 'اتصال برقرار است.',
  refused: 'اتصال برقرار نشد. اطلاعات را دوباره نگاه کنید.',
  failed: 'بررسی انجام نشد. دوباره امتحان کنید.',
}
