import type { OrderActivityEvent } from '@/features/orders/order'
import { defineKind } from '../platform/store'

export type Actor = NonNullable<OrderActivityEvent['actor']>

export interface OrderEvent extends Pick<OrderActivityEvent, 'id' | 'entityType' | 'action' | 'details'> {
  at: number
  actor: Actor
}

/** What happened to one order, oldest first. It is stored under the order's own id. */
export interface OrderHistory {
  workspaceId: string
  events: OrderEvent[]
}

export const orderHistories = defineKind<OrderHistory>('orderHistory')
