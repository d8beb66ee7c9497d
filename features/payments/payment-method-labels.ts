/*
 * Turns the codes of payment types, checkout visibilities and providers into the Persian text
 * shown for them. Lookups of a type or visibility fall back to the code itself, so an unknown one
 * is still shown as something. A provider lookup gives null instead and leaves the fallback to its
 * caller, as the method title does with the method's own name.
 */
import type {
  CheckoutVisibility,
  CreatablePaymentMethodType,
  PaymentMethodType,
  PaymentProvider,
} from './payment-method'

/**
 * `satisfies` makes a payment type without a label a compile error.
 */
export const PAYMENT_METHOD_TYPE_LABELS = {
  ONLINE_GATEWAY: 'درگاه آنلاین',
  CASH: 'نقدی',
  OFFLINE_TERMINAL: 'کارتخوان',
  BANK_TRANSFER: 'کارت به کارت',
  INTERNAL_WALLET: 'کیف پول داخلی',
} satisfies Record<PaymentMethodType, string>

/** A type of a newer server is shown by its own key. */
export const getPaymentMethodTypeLabel = (type: PaymentMethodType) => PAYMENT_METHOD_TYPE_LABELS[type] ?? type

/**
 * Covers the types that can be created, so the internal wallet has a label but no description.
 */
export const PAYMENT_METHOD_TYPE_DESCRIPTIONS = {
  CASH: 'پول را نقد می‌گیرید.',
  OFFLINE_TERMINAL: 'پرداخت کارتخوان را دستی ثبت می‌کنید.',
  BANK_TRANSFER: 'مشتری به کارت شما واریز می‌کند.',
  ONLINE_GATEWAY: 'مشتری آنلاین پرداخت می‌کند.',
} satisfies Record<CreatablePaymentMethodType, string>

/**
 * Partial, so a caller must expect undefined, as for `CASH`.
 */
export const PAYMENT_METHOD_TYPE_HINTS: Partial<Record<PaymentMethodType, string>> = {
  OFFLINE_TERMINAL: 'پرداخت کارتخوان را دستی ثبت می‌کنید؛ ورلا به دستگاه وصل نمی‌شود.',
  ONLINE_GATEWAY: 'این روش آزمایشی است. پیش از روشن کردن، با پشتیبانی هماهنگ کنید.',
}

export const CHECKOUT_VISIBILITY_OPTIONS: { value: CheckoutVisibility; title: string; description: string }[] = [
  { value: 'PUBLIC', title: 'مشتری و همکاران', description: 'همکاران و مشتری در صفحهٔ اختصاصی این روش را می‌بینند.' },
  {
    value: 'STAFF_ONLY',
    title: 'فقط همکاران',
    description: 'همکاران موقع ثبت پرداخت این روش را انتخاب می‌کنند؛ مشتری آن را نمی‌بیند.',
  },
  {
    value: 'WORKSPACE_OWNER',
    title: 'فقط مالک',
    description: 'اگر چند همکار دارید، فقط مالک مجموعه می‌تواند این روش را انتخاب کند.',
  },
]

export const PAYMENT_PROVIDER_OPTIONS: { value: PaymentProvider; label: string; description: string }[] = [
  { value: 'zarinpal', label: 'درگاه بانکی (زرین‌پال)', description: 'پرداخت با کارت بانکی' },
  { value: 'digipay', label: 'دیجی‌پی', description: 'پرداخت قسطی یا با کیف پول دیجی‌پی' },
]

/**
 * The input is lowered before it is compared, so "ZARINPAL" finds `zarinpal`; the option values
 * must therefore stay in lower case. A null or unknown provider gives null.
 */
export const getPaymentProviderInfo = (provider: string | null | undefined) =>
  PAYMENT_PROVIDER_OPTIONS.find(({ value }) => value === provider?.toLowerCase()) ?? null

/** A gateway goes by its provider, whatever it was named. */
export function getPaymentMethodTitle(method: { name: string; type?: string; provider?: string | null }): string {
  // A method without a type goes on to the provider lookup like a gateway, and keeps its own name
  // if no provider is found. A `CASH` method keeps its name even when a provider is set.
  if (method.type && method.type !== 'ONLINE_GATEWAY') return method.name
  return getPaymentProviderInfo(method.provider)?.label ?? method.name
}

export const getCheckoutVisibilityTitle = (visibility: string) =>
  CHECKOUT_VISIBILITY_OPTIONS.find(({ value }) => value === visibility)?.title ?? visibility
