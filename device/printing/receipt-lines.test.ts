/*
 * Checks the receipt from top to bottom for visits that are partly paid, fully paid and cancelled,
 * and which number it carries. The lines are flattened to strings, so one expectation covers
 * order, wording and figures, while bold, centred and muted are not looked at.
 */
import { expect, test } from 'vitest'
import type { Order, OrderPayment } from '@/features/orders/order'
import { buildReceiptLines } from './receipt-lines'

const order = {
  orderNumber: '1042',
  workspace: { name: 'سالن مریم' },
  customer: { firstName: 'سارا', lastName: 'احمدی' },
  appointment: { startTime: '1405-08-18T16:00:00' },
  items: [{ serviceName: 'کوتاهی مو', quantity: 2, totalPrice: '700000' }],
  discountAmount: 50_000,
  totalAmount: 650_000,
} as Order

/**
 * Amounts may come as numbers or as text, and a payment may lack its method.
 */
const paid = (amount: number | string, method?: object) => ({ amount, method }) as OrderPayment

const printed = (payments: OrderPayment[], visit = order) =>
  buildReceiptLines(visit, payments, '').map((line) => {
    // Rules and spaces have no text and appear under their kind.
    if (line.kind === 'row') return `${line.label}: ${line.value}`
    return 'text' in line ? line.text : line.kind
  })

test('a partly paid visit', () => {
  expect(printed([paid(300_000, { type: 'cash' })])).toEqual([
    'سالن مریم',
    'دوشنبه ۱۸ آبان ۱۴۰۵ · ۱۶:۰۰',
    'سارا احمدی',
    'rule',
    'کوتاهی مو × ۲: ۷۰۰٬۰۰۰ تومان',
    'اعتبار مشتری: − ۵۰٬۰۰۰ تومان',
    'rule',
    'جمع: ۶۵۰٬۰۰۰ تومان',
    'نقدی: ۳۰۰٬۰۰۰ تومان',
    'مانده: ۳۵۰٬۰۰۰ تومان',
    'space',
    'شمارهٔ فاکتور ۱۰۴۲',
    `نوبت بعدی: ${location.hostname}`,
  ])
})

test('a cancelled visit owes nothing', () => {
  const visit = { ...order, appointment: { ...order.appointment, status: 'cancelled' } } as Order
  // Leaves off the number and the address at the end. The space follows the payment directly,
  // although 350,000 of the total is unpaid.
  expect(printed([paid(300_000)], visit).slice(-5, -2)).toEqual([
    'جمع: ۶۵۰٬۰۰۰ تومان',
    'پرداخت: ۳۰۰٬۰۰۰ تومان',
    'space',
  ])
})

test('payments that cover the total leave no remainder', () => {
  // 600,000 and 50,000 make up the 650,000. The first method's own name, trimmed, wins over the
  // label for its type; the second payment has no method and gets the general word.
  const lines = printed([paid('600000', { type: 'CASH', name: ' صندوق ' }), paid('50000')])
  expect(lines.slice(8, 11)).toEqual(['صندوق: ۶۰۰٬۰۰۰ تومان', 'پرداخت: ۵۰٬۰۰۰ تومان', 'space'])
})

test('the number on paper is the one that the screens name the invoice by', () => {
  // The invoice's number takes the place of the order's 1042.
  const visit = { ...order, invoice: { invoiceNumber: '50151' } } as Order
  expect(printed([], visit)).toContain('شمارهٔ فاکتور ۵۰۱۵۱')
})
