import { mutate, type SWRConfiguration } from 'swr'
import { unstable_serialize as pagedListKey } from 'swr/infinite'
import { invalidateReports } from '@/features/home/report-keys'
import type { OrderFilter } from './orders-api'
import { invalidateActionRequired } from './use-action-required'

export const ORDER_LIST_FETCH_OPTIONS = {
  revalidateIfStale: true,
  revalidateOnFocus: true,
  dedupingInterval: 2000,
} satisfies SWRConfiguration

export const ordersListKey = (workspaceId: string, params: OrderFilter) =>
  ['orders-list', workspaceId, JSON.stringify(params)] as const

export const unclosedPageKey = (workspaceId: string) => (pageIndex: number) =>
  ['orders-unclosed', workspaceId, pageIndex + 1] as const

/**
 * Whatever the server computes from orders, the history, figures and credits of a customer's profile included.
 * Their hooks set `revalidateIfStale`, so that a key that is not on screen now is read again when it next is.
 */
const READ_FROM_ORDERS: unknown[] = [
  'orders-list',
  'home-today',
  'customer-orders',
  'customer-report',
  'customer-credits',
  // The customer's message about the change is paid from the SMS wallet.
  'wallet-summary',
  'automations-summary',
]

/** After every change of a visit. What is shown stays until its answer comes; never rejects. */
export async function invalidateOrderLists(workspaceId: string | null | undefined): Promise<void> {
  if (!workspaceId) return
  await Promise.allSettled([
    invalidateActionRequired(workspaceId),
    invalidateReports(workspaceId),
    mutate(pagedListKey(unclosedPageKey(workspaceId))),
    mutate((key) => Array.isArray(key) && READ_FROM_ORDERS.includes(key[0]) && key[1] === workspaceId),
  ])
}
