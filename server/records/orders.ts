import type { CreditApplication } from '@/features/automations/credit-application'
import type { AppointmentStatus } from '@/features/calendar/appointment-status'
import { defineKind, type Store } from '../platform/store'

/** Money is whole toman. Name and price are copied from the service, so later edits leave past visits alone. */
export interface OrderItem {
  id: string
  serviceId: string
  serviceName: string
  /** The member's id. */
  staffId: string | null
  /** Minutes. */
  duration: number
  quantity: number
  unitPrice: number
  discountAmount: number
  notes: string | null
}

/** The customer's credit on an order. */
export interface AppliedCredit extends Omit<CreditApplication, 'autoUseAt'> {
  /** Null for the wallet. */
  voucherId: string | null
  /** What the discount takes from each lot of the wallet. */
  draws: { lotId: string; amount: number }[]
  autoUseAt: number | null
}

export interface Order {
  workspaceId: string
  orderNumber: string
  customerId: string | null
  /** Null for a walk-in sale. */
  appointmentId: string | null
  /** Follows the appointment's status where there is one. */
  orderStatus: AppointmentStatus
  isOpen: boolean
  notes: string
  items: OrderItem[]
  credit?: AppliedCredit
}

export const orders = defineKind<Order>('order', {
  unique: ({ orderNumber }) => orderNumber,
  missing: ['ORDER_NOT_FOUND', 'سفارش پیدا نشد.'],
})

export const nextOrderNumber = (store: Store, workspaceId: string) => String(1000 + store.next(`orders/${workspaceId}`))

export const totalPriceOf = ({ unitPrice, quantity, discountAmount }: OrderItem) =>
  unitPrice * quantity - discountAmount

export const priceOfItems = (items: OrderItem[]) => items.reduce((sum, item) => sum + totalPriceOf(item), 0)

/** Never stored, so that they cannot disagree with the items and the credit. */
export function totalsOf({ items, credit }: Order) {
  const subtotal = items.reduce((sum, { unitPrice, quantity }) => sum + unitPrice * quantity, 0)
  const totalAmount = Math.max(0, priceOfItems(items) - (credit?.discountAmount ?? 0))
  return { subtotal, discountAmount: subtotal - totalAmount, taxAmount: 0, totalAmount }
}
