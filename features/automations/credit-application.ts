/** Why a credit on an order takes nothing off, by reason code. */
export const CREDIT_ZERO_REASON_COPY = {
  TARGET_NOT_IN_ORDER: 'خدمتی که تخفیف روی آن اعمال می‌شود در سفارش نیست.',
  MIN_ORDER_NOT_MET: 'مبلغ سفارش کمتر از حداقلِ این اعتبار است.',
  REQUIRED_SERVICE_MISSING: 'خدمتِ لازم برای فعال شدن این اعتبار در سفارش نیست.',
  REQUIRED_CATEGORY_MISSING: 'خدمتی از دسته لازم برای این اعتبار در سفارش نیست.',
  WEEKDAY_NOT_ALLOWED: 'روز این نوبت جزو روزهای مجاز اعتبار نیست.',
  ZERO_PRICE: 'مبلغ قابل تخفیفی در سفارش نیست.',
  ROUNDED_TO_ZERO: 'تخفیف کمتر از هزار تومان است.',
  NO_BALANCE: 'موجودی کیف اعتبار صفر است.',
}

export type CreditZeroReason = keyof typeof CREDIT_ZERO_REASON_COPY

/** The credit on an order: held until the first payment, then used. */
export interface CreditApplication {
  status: 'held' | 'used'
  title: string
  benefitLabel: string | null
  /** Toman; 0 or less means no discount for now. */
  discountAmount: number
  reasonCode: CreditZeroReason | null
  /** When a held credit is used by itself, unless the appointment is cancelled. */
  autoUseAt: string | null
}
