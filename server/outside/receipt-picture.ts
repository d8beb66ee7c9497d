/*
 * Draws a made-up bank transfer receipt as an SVG for one deposit. The payer is found through the
 * deposit's order, the receiver and account through its payment method. These become rows of label
 * and value, which rowOf places under the fixed heading and amount, and the whole is returned as
 * bytes with its media type.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { instantToWire } from '@/core/dates/tehran'
import { toPersianDigits } from '@/core/digits'
import { formatPrice } from '@/kit/format/numbers'
import { newReferenceNumber } from '../platform/ids'
import type { Store } from '../platform/store'
import { fullNameOf } from '../records/accounts'
import { customers } from '../records/customers'
import type { Deposit } from '../records/deposits'
import { orders } from '../records/orders'
import { paymentMethods } from '../records/payment-methods'
import { escapeMarkup } from './markup'

const RECEIPT_COPY = {
  title: 'رسید انتقال وجه',
  done: 'انتقال با موفقیت انجام شد',
  rial: (amount: string) => `${amount} ریال`,
  from: 'انتقال‌دهنده',
  to: 'به نام',
  card: 'حساب مقصد',
  time: 'زمان',
  reference: 'شمارهٔ پیگیری',
  sample: 'رسید نمونه است و ارزش بانکی ندارد.',
}

/**
 * Deposits are kept in toman and the receipt speaks in rial: 250,000 becomes 2,500,000.
 */
const RIAL_PER_TOMAN = 10

let font: string | undefined

/** An image may load nothing from outside itself, so it carries its font. */
function embeddedFont() {
  // The file is read and encoded at the first receipt, then kept for the life of the process.
  font ??= readFileSync(join(import.meta.dirname, '../../public/fonts/vazirmatn-rd.woff2'), 'base64')
  return font
}

/**
 * Rows stand 58 units apart: the first at y 392, the fifth at 624. A sixth would put its dashed
 * line at 705, below the white card, which ends at 686. Values start from the left edge at 48
 * either way: in right-to-left text that edge is the "end", in left-to-right text the "start".
 */
function rowOf([label, value, direction = 'rtl']: string[], index: number) {
  const y = 392 + index * 58
  return `<text x="372" y="${y}" fill="#6b7280">${label}</text>
    <text x="48" y="${y}" direction="${direction}" text-anchor="${direction === 'rtl' ? 'end' : 'start'}"
      font-weight="600">${escapeMarkup(value ?? '')}</text>
    <path d="M48 ${y + 23}h324" stroke="#e5e7eb" stroke-dasharray="4 4"/>`
}

/** The screenshot of a banking app that a customer would send for this deposit. */
export function receiptPictureOf(store: Store, deposit: Deposit, paidAt: number) {
  const payer = store.linked(customers, store.linked(orders, deposit.orderId).customerId ?? '')
  const {
    holderName = '',
    cardNumber,
    sheba = '',
  } = store.linked(paymentMethods, deposit.paymentMethodId).configuration
  // The card number goes before the sheba. Just the first and last four characters are shown, so
  // 1234567890123456 reads 1234 **** **** 3456.
  const account = cardNumber ?? sheba
  const time = instantToWire(paidAt)
  // The time is cut out of the wire text by position: ten characters of date, then hour and minute
  // from the eleventh index. The reference number is asked for anew on each call, so it does not
  // identify the deposit.
  const rows = [
    [RECEIPT_COPY.from, fullNameOf(payer)],
    [RECEIPT_COPY.to, holderName],
    [RECEIPT_COPY.card, toPersianDigits(`${account.slice(0, 4)} **** **** ${account.slice(-4)}`), 'ltr'],
    [RECEIPT_COPY.time, toPersianDigits(`${time.slice(0, 10).replaceAll('-', '/')} - ${time.slice(11, 16)}`), 'ltr'],
    [RECEIPT_COPY.reference, toPersianDigits(newReferenceNumber()), 'ltr'],
  ]

  // Coordinates follow the viewBox of 420 × 760; the picture itself is twice that size.
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="840" height="1520" viewBox="0 0 420 760" direction="rtl"
    font-family="Receipt, sans-serif" font-size="16" fill="#111827">
    <style>@font-face{font-family:Receipt;font-weight:100 900;src:url(data:font/woff2;base64,${embeddedFont()})}</style>
    <rect width="420" height="760" fill="#eef2f7"/><rect width="420" height="190" fill="#1d4e89"/>
    <rect x="20" y="96" width="380" height="590" rx="20" fill="#fff"/>
    <circle cx="210" cy="176" r="40" fill="#16a34a"/>
    <path d="m192 177 13 13 24-26" fill="none" stroke="#fff" stroke-width="7" stroke-linecap="round" stroke-linejoin="round"/>
    <g text-anchor="middle">
      <text x="210" y="58" fill="#fff" font-size="20" font-weight="700">${RECEIPT_COPY.title}</text>
      <text x="210" y="256" fill="#15803d" font-size="17" font-weight="600">${RECEIPT_COPY.done}</text>
      <text x="210" y="314" font-size="32" font-weight="800">${RECEIPT_COPY.rial(formatPrice(deposit.amount * RIAL_PER_TOMAN))}</text>
      <text x="210" y="728" fill="#6b7280" font-size="13">${RECEIPT_COPY.sample}</text>
    </g>
    ${rows.map(rowOf).join('')}
  </svg>`
  return { type: 'image/svg+xml', bytes: Buffer.from(svg) }
}
