import { toPersianDigits } from '@/core/digits'

export type AmountValue = number | string | null | undefined

export const TOMAN = 'تومان'
export const SCALE_WORDS = { thousand: 'هزار', million: 'میلیون', billion: 'میلیارد' }

// Narrower than Number(), which also takes "0x10", "Infinity", true and [5].
const DECIMAL_TEXT = /^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i

/** A number or a decimal text in ASCII digits; anything else counts as 0. */
export function readAmount(value: unknown): number {
  const amount = typeof value === 'string' && DECIMAL_TEXT.test(value.trim()) ? Number(value) : value
  return typeof amount === 'number' && Number.isFinite(amount) && amount !== 0 ? amount : 0
}

// What needs no rounding is written here: a phone spends about 100 ms on its first use of Intl.
const WRITTEN_AS_IT_IS = /^(\d{1,15})(?:\.(\d\d?))?$/

/** Keeps leading zeros and very long amounts as they were typed. */
export function groupDigits(digits: string, separator: string) {
  const first = digits.length % 3
  const groups = digits.slice(first).match(/\d{3}/g) ?? []
  return (first ? [digits.slice(0, first), ...groups] : groups).join(separator)
}

let groupedFormat: Intl.NumberFormat | undefined
let priceFormat: Intl.NumberFormat | undefined

/** For amounts and counts that are shown: "۱٬۲۳۴٫۵". */
export function formatNumberFa(value: AmountValue): string {
  const amount = readAmount(value)
  const [, whole, fraction] = WRITTEN_AS_IT_IS.exec(String(amount)) ?? []
  if (whole) return toPersianDigits(groupDigits(whole, '٬') + (fraction ? `٫${fraction}` : ''))
  groupedFormat ??= new Intl.NumberFormat('fa-IR', { maximumFractionDigits: 2 })
  return groupedFormat.format(amount)
}

/** For amount fields: a whole number with ASCII commas, "۱,۲۳۵". */
export function formatPrice(value: AmountValue): string {
  const amount = readAmount(value)
  const [, whole, fraction] = WRITTEN_AS_IT_IS.exec(String(amount)) ?? []
  if (whole && !fraction) return toPersianDigits(groupDigits(whole, ','))
  priceFormat ??= new Intl.NumberFormat('en-US', { maximumFractionDigits: 0 })
  return toPersianDigits(priceFormat.format(amount))
}

export function formatToman(value: AmountValue): string {
  return `${formatNumberFa(value)} ${TOMAN}`
}

function shorten(amount: number) {
  const size = Math.abs(amount)
  if (size >= 1e9) return `${formatNumberFa(Math.round(amount / 1e8) / 10)} ${SCALE_WORDS.billion}`
  if (size >= 1e6) return `${formatNumberFa(Math.round(amount / 1e5) / 10)} ${SCALE_WORDS.million}`
  if (size >= 1e3) return `${formatNumberFa(Math.round(amount / 1e3))} ${SCALE_WORDS.thousand}`
  return formatNumberFa(amount)
}

export function formatTomanShort(value: AmountValue, withUnit = false): string {
  const short = shorten(readAmount(value))
  return withUnit ? `${short} ${TOMAN}` : short
}
