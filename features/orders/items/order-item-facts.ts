import { formatDuration } from '@/kit/format/duration'
import { getOrderItemStaffName, type OrderItem } from '../order'
import { ORDER_ITEM_COPY } from '../orders-copy'

/** The line under a service's name: who, how long and how many. Empty when there is nothing to say. */
export function describeOrderItem({ staff, duration, quantity }: OrderItem, isSolo: boolean): string {
  const facts = [
    !isSolo && getOrderItemStaffName(staff),
    duration > 0 && formatDuration(duration),
    quantity > 1 && ORDER_ITEM_COPY.quantity(quantity),
  ]
  return facts.filter(Boolean).join(' · ')
}
