import { depositSum } from '@/features/payments/deposit'
import { readAmount } from '@/kit/format/numbers'
import { getSuccessfulPayments, type Order } from '../order'

/** How much of the invoice the deposit has paid. What really came in may differ from what was asked. */
export function depositPaidAmount(order: Order): number {
  const { deposit } = order
  if (deposit?.status !== 'paid' && deposit?.status !== 'applied') return 0
  const payment = getSuccessfulPayments(order).find(({ id }) => id === deposit.paymentId)
  return payment ? readAmount(payment.amount) : depositSum(deposit)
}
