import { newId } from '../platform/ids'
import type { WorkspaceContext } from '../platform/route'
import type { Store } from '../platform/store'
import { fullNameOf } from '../records/accounts'
import { type Actor, type OrderEvent, orderHistories } from '../records/order-histories'

/** Who does something to the books, and when: the first argument of every business action. */
export interface Act {
  store: Store
  now: number
  actor: Actor
  /** Nobody is told of it: seeds replay the past. */
  isQuiet?: boolean
}

export const actOf = ({
  store,
  now,
  account,
  member,
}: Pick<WorkspaceContext, 'store' | 'now' | 'account' | 'member'>): Act => ({
  store,
  now,
  actor: { kind: member.role === 'owner' ? 'owner' : 'staff', name: fullNameOf(account) || null },
})

export const systemAct = (store: Store, now: number): Act => ({ store, now, actor: { kind: 'system' } })

/** Adds a line to an order's history. */
export function noteEvent(
  { store, now, actor }: Act,
  { id, workspaceId }: { id: string; workspaceId: string },
  entityType: OrderEvent['entityType'],
  action: string,
  details?: OrderEvent['details'],
) {
  const events = store.get(orderHistories, id)?.events ?? []
  const event = { id: newId(), entityType, action, at: now, actor, details }
  store.put(orderHistories, { id, workspaceId, events: [...events, event] })
}
