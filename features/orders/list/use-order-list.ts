import { useState } from 'react'
import useSWR from 'swr'
import { ORDER_LIST_FETCH_OPTIONS, ordersListKey } from '../order-keys'
import { type OrderFilter, ordersApi } from '../orders-api'
import { useSettleView } from '../settle/settle-view'
import { NO_HISTORY_FILTERS, type OrderHistoryFilters, ordersListParams } from './orders-list-params'
import type { OrdersTab } from './orders-tabs'

/** A list shrinks while it is open. Past its end it is not empty: its last page is read instead. */
async function readExistingPage(params: OrderFilter, page: number) {
  const answer = await ordersApi.getOrders(params)
  const lastPage = answer.pagination.totalPages ?? 0
  if (answer.orders.length > 0 || lastPage < 1 || page <= lastPage) return { ...answer, page }
  return { ...(await ordersApi.getOrders({ ...params, page: lastPage })), page: lastPage }
}

/** One page of a tab's orders, with the filters and the page number that ask for it. */
export function useOrderList(workspaceId: string, tab: OrdersTab) {
  const [filters, setFilters] = useState(NO_HISTORY_FILTERS)
  const [paging, setPaging] = useState({ tab, page: 1 })
  if (paging.tab !== tab) setPaging({ tab, page: 1 })
  const page = paging.tab === tab ? paging.page : 1

  const params = ordersListParams(workspaceId, tab, filters, page)
  const listId = JSON.stringify(ordersListParams(workspaceId, tab, filters, 0))
  const { data, error, isLoading, isValidating, mutate } = useSWR(
    ordersListKey(workspaceId, params),
    async () => ({ listId, ...(await readExistingPage(params, page)) }),
    { ...ORDER_LIST_FETCH_OPTIONS, keepPreviousData: true },
  )
  // The previous page may stay while the next one loads; the answer to another tab or search may not.
  const answer = data?.listId === listId ? data : undefined

  const { hiddenIds } = useSettleView()
  return {
    orders: tab === 'upcoming' ? answer?.orders.filter(({ id }) => !hiddenIds.has(id)) : answer?.orders,
    total: answer?.pagination.total ?? 0,
    page: isLoading || !answer ? page : answer.page,
    pages: answer?.pagination.totalPages ?? 0,
    isLoading,
    error: isValidating ? undefined : (error as unknown),
    reload: () => void mutate(),
    turnPage: (next: number) => setPaging({ tab, page: next }),
    filters,
    changeFilters(next: OrderHistoryFilters) {
      setFilters(next)
      setPaging({ tab, page: 1 })
    },
  }
}
