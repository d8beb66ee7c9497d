import { formatPersianDate } from '@/core/dates/display'
import { PERSIAN_WEEKDAYS_LONG } from '@/core/dates/jalali'
import { readJalaliDateTime } from '@/core/dates/wire'
import { toPersianDigits } from '@/core/digits'
import { type AmountValue, formatPrice, SCALE_WORDS, TOMAN } from '@/kit/format/numbers'
import type { BadgeVariant } from '@/kit/marks/badge'
import type { CreditStatus, CreditTransactionType, CustomerCredit } from './customer-credit'

export const CREDIT_STATUS_LABEL = {
  active: 'قابل استفاده',
  held: 'نگه‌داشته روی سفارش',
  used: 'استفاده شده',
  expired: 'منقضی شده',
  voided: 'باطل شده',
} satisfies Record<CreditStatus, string>

export const CREDIT_STATUS_BADGE = {
  active: 'status-booked',
  held: 'status-in-progress',
  used: 'status-completed',
  expired: 'status-draft',
  voided: 'status-cancelled',
} satisfies Record<CreditStatus, BadgeVariant>

export const TRANSACTION_LABEL = {
  issue: 'صدور اعتبار',
  hold: 'نگه‌داشته روی سفارش',
  release: 'بازگشت به مشتری',
  use: 'استفاده در سفارش',
  expire: 'منقضی شد',
  void: 'باطل شد',
} satisfies Record<CreditTransactionType, string>

/** Whether the line gives credit, takes it, or does neither. */
export const TRANSACTION_SIGN: Record<CreditTransactionType, 1 | 0 | -1> = {
  issue: 1,
  hold: 0,
  release: 0,
  use: -1,
  expire: -1,
  void: -1,
}

/** 0 is Saturday. */
export const PERSIAN_WEEKDAYS = PERSIAN_WEEKDAYS_LONG

/** With commas, unlike the kit's: the wording must read like the amount field it is typed into. */
export const formatToman = (value: AmountValue) => `${formatPrice(value)} ${TOMAN}`

export const formatPercent = (value: AmountValue) => `${formatPrice(value)}٪`

/** "۱۰ مرداد ۱۴۰۵": a date also where the kit's says "today"; null for a text that is no wire date. */
export function formatJalaliDay(text: string | null | undefined, withYear = true): string | null {
  const date = readJalaliDateTime(text?.slice(0, 19))
  return date && toPersianDigits(formatPersianDate(date, withYear ? 'd MMMM yyyy' : 'd MMMM'))
}

export interface StubValue {
  value: string
  unit?: string
}

const STUB_COPY = {
  none: '—',
  percent: 'درصد',
  free: 'رایگان',
  upTo: ({ value, unit }: StubValue) => `تا ${value} ${unit}`,
}

/** In the largest unit that writes the amount exactly. */
function inUnits(amount: number): StubValue {
  if (amount >= 1_000_000 && amount % 100_000 === 0) {
    const tenths = (amount / 100_000) % 10
    const value = formatPrice(Math.floor(amount / 1_000_000)) + (tenths ? `٫${toPersianDigits(tenths)}` : '')
    return { value, unit: `${SCALE_WORDS.million} ${TOMAN}` }
  }
  if (amount >= 1000 && amount % 1000 === 0) {
    return { value: formatPrice(amount / 1000), unit: `${SCALE_WORDS.thousand} ${TOMAN}` }
  }
  return { value: formatPrice(amount), unit: TOMAN }
}

/** What the stub of the credit's ticket shows. */
export function getStubValue(
  credit: Pick<CustomerCredit, 'valueType' | 'amount' | 'percentage' | 'maxDiscount' | 'applyTarget'>,
): StubValue {
  const { valueType, amount, percentage, maxDiscount, applyTarget } = credit
  if (valueType !== 'percentage') return amount && amount > 0 ? inUnits(amount) : { value: STUB_COPY.none, unit: TOMAN }
  if (!percentage || percentage <= 0) return { value: STUB_COPY.none, unit: STUB_COPY.percent }
  if (maxDiscount != null) return { value: formatPercent(percentage), unit: STUB_COPY.upTo(inUnits(maxDiscount)) }
  return { value: percentage >= 100 && applyTarget !== 'order' ? STUB_COPY.free : formatPercent(percentage) }
}
