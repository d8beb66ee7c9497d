import { readAmount } from '@/kit/format/numbers'
import type { Order } from '../order'

/** Under one plain line, a total would only say its price again. */
export function showsOrderTotals(order: Order): boolean {
  const [item, ...others] = order.items
  if (!item || others.length > 0 || order.creditApplication || order.deposit) return true
  return (
    readAmount(order.discountAmount) > 0 ||
    readAmount(item.discountAmount) > 0 ||
    readAmount(order.taxAmount) !== 0 ||
    readAmount(order.totalAmount) !== readAmount(item.totalPrice)
  )
}
