/*
 * Turns a payment into the label and value pairs of its receipt. receiptLinesOf builds the list in
 * display order, formats money, dates and the gateway's number through the helpers above it, and
 * at the end drops the lines whose value came out empty. The money formatter is exported as well,
 * so an amount outside the list reads the same way.
 */
import { formatPersianDateTime } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import { isRecord } from '@/core/is-record'
import type { LegacyPayment } from '@/features/billing/legacy-payment'
import { type AmountValue, formatNumberFa, formatToman } from '@/kit/format/numbers'
import { parseApiDate } from '../deposit-times'
import { RECEIPT_LINE_LABELS as LABELS, RECEIPT_METHOD_LABELS } from './receipt-copy'

interface ReceiptLine {
  label: string
  value: string | null | undefined
  isStrong?: boolean
  dir?: 'ltr' | 'auto'
}

/**
 * Both bounds are two, so 1234.5 is written with the decimals ۵۰ and not with ۵ alone.
 */
const TWO_DECIMALS = new Intl.NumberFormat('fa-IR', { minimumFractionDigits: 2, maximumFractionDigits: 2 })

const AMOUNT_LABELS: Record<string, string> = {
  subscription: LABELS.subscriptionAmount,
  workspaceInvoice: LABELS.invoiceAmount,
}

/**
 * Amounts may arrive as text. '250000' is converted and formatted, while 'many' becomes NaN and
 * gives a bare zero without a currency. A missing currency counts as IRT.
 */
export function formatReceiptMoney(value: AmountValue, currency?: string): string {
  const amount = Number(value)
  if (!Number.isFinite(amount)) return formatNumberFa(0)
  if (!currency || currency === 'IRT') return formatToman(amount)
  return `${Number.isInteger(amount) ? formatNumberFa(amount) : TWO_DECIMALS.format(amount)} ${currency}`
}

/** Each gateway files its number at another depth. A record's own comes before those of the records inside it. */
function findRefNumber(record: unknown): string | undefined {
  if (!isRecord(record) || Array.isArray(record)) return undefined
  const { refNumber } = record
  if (typeof refNumber === 'number' || (typeof refNumber === 'string' && refNumber)) return String(refNumber)
  // Searches depth first in key order: {bank: {verify: {refNumber: 42}}} gives '42'. Lists were
  // refused above, so numbers inside them are not found.
  return Object.values(record).map(findRefNumber).find(Boolean)
}

function formatMoment(text: string | null) {
  const date = parseApiDate(text)
  return date && toPersianDigits(formatPersianDateTime(date))
}

export function receiptLinesOf(payment: LegacyPayment, flow: string): ReceiptLine[] {
  // A missing amount stays null and loses its line, but an amount of 0 is formatted like any
  // other.
  const money = (value: AmountValue) => (value == null ? null : formatReceiptMoney(value, payment.currency))
  // The wrapper puts the gateway's number through the same type test; if it is missing or empty,
  // the metadata is searched.
  const refNumber = findRefNumber({ refNumber: payment.gateway?.refNumber }) ?? findRefNumber(payment.metadata)
  // A return without its pending record names no flow, and a customer's invoice must not read as a top-up.
  const paidFor = flow || (payment.metadata?.invoiceWorkspaceId ? 'workspaceInvoice' : '')
  const lines: ReceiptLine[] = [
    { label: AMOUNT_LABELS[paidFor] ?? LABELS.topUpAmount, value: money(payment.amount) },
    { label: LABELS.tax, value: money(payment.taxAmount) },
    { label: LABELS.fee, value: money(payment.feeAmount) },
    { label: LABELS.payable, value: money(payment.payableAmount), isStrong: true },
    { label: LABELS.refNumber, value: refNumber && toPersianDigits(refNumber), dir: 'ltr' },
    {
      label: LABELS.method,
      value: payment.paymentMethodLabel || RECEIPT_METHOD_LABELS[payment.paymentMethod],
      dir: 'auto',
    },
    { label: LABELS.createdAt, value: formatMoment(payment.createdAt) },
    { label: LABELS.paidAt, value: formatMoment(payment.paidAt) },
  ]
  return lines.filter(({ value }) => value)
}
