/*
 * A matching successful payment gives its own 150,000, a refunded one falls back to the 200,000
 * asked for, and a deposit under review gives 0. The unrelated 500,000 never counts.
 */
import { expect, test } from 'vitest'
import type { Order } from '../order'
import { depositPaidAmount } from './deposit-paid-amount'

test.each([
  ['paid', 'SUCCESS', 150_000],
  ['applied', 'REFUNDED', 200_000],
  ['under_review', 'SUCCESS', 0],
])('a deposit that is %s, with a payment in %s, has paid %i', (status, paymentStatus, amount) => {
  const order = {
    deposit: { status, amount: 200_000, paymentId: 'p2' },
    payments: [
      { id: 'p1', status: 'SUCCESS', amount: 500_000 },
      { id: 'p2', status: paymentStatus, amount: '150000' },
    ],
  } as Order
  expect(depositPaidAmount(order)).toBe(amount)
})
