/*
 * Turns an order and its payments into a flat list of receipt lines that carry text and emphasis
 * but no fonts or measures. The list runs from the heading through items, credit and total to the
 * payments and the remainder, and ends with the number and the site's address. Parts that do not
 * apply are left in as empty values and dropped at the end. The test receipt is built from the
 * same kinds of line, without an order.
 */
import { SITE_ORIGIN } from '@/core/build-flags'
import { formatPersianDateWithWeekday, formatPersianTime } from '@/core/dates/display'
import { tehranNow } from '@/core/dates/tehran'
import { toPersianDigits } from '@/core/digits'
import { formatCustomerName } from '@/features/customers/customer'
import type { Order, OrderItem, OrderPayment } from '@/features/orders/order'
import { type AmountValue, formatNumberFa, formatToman, readAmount } from '@/kit/format/numbers'

/**
 * A new kind also needs a height and a drawing step in the renderer; the type check there catches
 * only a missing height.
 */
export type ReceiptLine =
  | { kind: 'title'; text: string }
  | { kind: 'text'; text: string; center?: boolean; muted?: boolean }
  | { kind: 'row'; label: string; value: string; strong?: boolean }
  | { kind: 'rule' | 'space' }

const RECEIPT_COPY = {
  brand: 'ورلا',
  service: 'خدمت',
  credit: 'اعتبار مشتری',
  total: 'جمع',
  payment: 'پرداخت',
  remaining: 'مانده',
  number: (number: string) => `شمارهٔ فاکتور ${toPersianDigits(number ?? '')}`,
  bookAgain: (host: string) => `نوبت بعدی: ${host}`,
  test: 'چاپ آزمایشی رسید',
  testService: 'کوتاهی مو',
  testPassed: 'اگر این متن را درست می‌بینید، چاپگر آماده است.',
}

/**
 * Keys are upper case because paymentRow raises the type before it looks here, so "cash" finds
 * CASH.
 */
const RECEIPT_PAYMENT_LABELS: Record<string, string> = {
  CASH: 'نقدی',
  OFFLINE_TERMINAL: 'کارتخوان',
  BANK_TRANSFER: 'کارت به کارت',
  ONLINE_GATEWAY: 'پرداخت آنلاین',
  INTERNAL_WALLET: 'کیف پول',
}

const TEST_PRICE = 350_000
const RULE: ReceiptLine = { kind: 'rule' }
const SPACE: ReceiptLine = { kind: 'space' }

const centred = (text: string, { muted = false } = {}): ReceiptLine => ({ kind: 'text', text, center: true, muted })

/**
 * `sign` is only text put before the amount; it changes no sum.
 */
function amountRow(label: string, amount: AmountValue, { strong = false, sign = '' } = {}): ReceiptLine {
  return { kind: 'row', label, value: sign + formatToman(amount), strong }
}

/**
 * The price is already that of the whole row and is not multiplied: two at 700,000 together print
 * as "× ۲" and ۷۰۰٬۰۰۰.
 */
function itemRow({ serviceName, service, quantity, totalPrice }: OrderItem) {
  const name = serviceName || service?.name || RECEIPT_COPY.service
  return amountRow(quantity > 1 ? `${name} × ${formatNumberFa(quantity)}` : name, totalPrice)
}

function paymentRow({ method, amount }: OrderPayment) {
  // The method's own name comes first, then the label for its type. A blank name or an unknown
  // type falls through to the general word.
  const label = method?.name?.trim() || RECEIPT_PAYMENT_LABELS[method?.type?.toUpperCase() ?? '']
  return amountRow(label || RECEIPT_COPY.payment, amount)
}

/** Every given payment counts as paid. `now` is a wall-clock `Date`, for a sale without an appointment. */
export function buildReceiptLines(order: Order, payments: OrderPayment[], title?: string, now = tehranNow()) {
  const { appointment, orderStatus, customer, discountAmount, totalAmount } = order
  const time = appointment?.startTime || now
  // The appointment's status decides; the order's own is read only where the appointment has none.
  const isCancelled = (appointment?.status ?? orderStatus) === 'cancelled'
  // A total of 650,000 less 300,000 paid leaves 350,000. An overpayment goes below zero, and the
  // remainder's row then stays out like at zero.
  const remaining = payments.reduce((left, { amount }) => left - readAmount(amount), readAmount(totalAmount))

  // The order here is the order on paper. The credit is shown for information and is not taken off
  // again: the remainder starts from `totalAmount`.
  const lines: (ReceiptLine | false | null | undefined)[] = [
    { kind: 'title', text: title || order.workspace?.name || RECEIPT_COPY.brand },
    centred(`${toPersianDigits(formatPersianDateWithWeekday(time))} · ${formatPersianTime(time)}`, { muted: true }),
    customer && centred(formatCustomerName(customer.firstName, customer.lastName)),
    RULE,
    ...(order.items ?? []).map(itemRow),
    readAmount(discountAmount) > 0 && amountRow(RECEIPT_COPY.credit, discountAmount, { sign: '− ' }),
    RULE,
    amountRow(RECEIPT_COPY.total, totalAmount, { strong: true }),
    ...payments.map(paymentRow),
    remaining > 0 && !isCancelled && amountRow(RECEIPT_COPY.remaining, remaining, { strong: true }),
    SPACE,
    // The number by which the customer's invoice is found again.
    centred(RECEIPT_COPY.number(order.invoice?.invoiceNumber || order.orderNumber), { muted: true }),
    centred(RECEIPT_COPY.bookAgain(new URL(SITE_ORIGIN).hostname), { muted: true }),
  ]
  // An empty array adds nothing to the result, so skipped parts leave neither a gap nor a value
  // that the renderer would have to check for.
  return lines.flatMap((line) => line || [])
}

/**
 * The same price stands in a regular and a strong row, so the test shows both weights as well as
 * the title and muted text.
 */
export const testReceiptLines = (title?: string): ReceiptLine[] => [
  { kind: 'title', text: title || RECEIPT_COPY.brand },
  centred(RECEIPT_COPY.test),
  RULE,
  amountRow(RECEIPT_COPY.testService, TEST_PRICE),
  amountRow(RECEIPT_COPY.total, TEST_PRICE, { strong: true }),
  SPACE,
  centred(RECEIPT_COPY.testPassed, { muted: true }),
]
