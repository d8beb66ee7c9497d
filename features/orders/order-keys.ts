/*
 * Holds the cache keys of the order lists and ties those lists to changes in visits. The tie is
 * made once, as the module loads.
 */
import { noteChange } from '@/core/api/changes'
import { computedFrom } from '@/core/follow-changes'
import { readAgainOnReturn } from '@/core/read-again'
import type { OrderFilter } from './orders-api'
import { NAMED_VISITS } from './visit-sources'

export const ORDER_LIST_FETCH_OPTIONS = readAgainOnReturn(2000)

// These names must equal the first part of the keys below, or a change would pass the lists by.
computedFrom(NAMED_VISITS, 'orders-list', 'orders-unclosed')

export const ordersListKey = (workspaceId: string, params: OrderFilter) =>
  ['orders-list', workspaceId, JSON.stringify(params)] as const

/**
 * SWR counts pages from 0, the key from 1.
 */
export const unclosedPageKey = (workspaceId: string) => (pageIndex: number) =>
  ['orders-unclosed', workspaceId, pageIndex + 1] as const

/** For visits that changed past the REST client, whose own writes tell of themselves. */
export function invalidateOrderLists(workspaceId: string | null | undefined) {
  if (workspaceId) noteChange(['orders'])
}
