import { readAmount } from '@/kit/format/numbers'
import type { Order } from '../order'

/** How much of the invoice the deposit has paid. What really came in may differ from what was asked. */
export function depositPaidAmount({ deposit, payments = [] }: Pick<Order, 'deposit' | 'payments'>): number {
  if (deposit?.status !== 'paid' && deposit?.status !== 'applied') return 0
  const payment = payments.find(({ id, status }) => id === deposit.paymentId && status === 'SUCCESS')
  return readAmount((payment ?? deposit).amount)
}
