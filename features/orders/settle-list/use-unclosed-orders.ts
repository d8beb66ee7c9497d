import useSWRInfinite from 'swr/infinite'
import { ORDER_LIST_FETCH_OPTIONS, unclosedPageKey } from '../order-keys'
import { ordersApi } from '../orders-api'
import { groupSettleRows } from '../rules/order-dates'
import { useSettleView } from '../settle/settle-view'
import { settleRowsOf } from './settle-row'

const PAGE_SIZE = 20

/** The visits that have ended and are still open, without those that the settle queue is closing. */
export function useUnclosedOrders(workspaceId: string) {
  const { data, error, isValidating, size, setSize, mutate } = useSWRInfinite(
    unclosedPageKey(workspaceId),
    ([, id, page]) => ordersApi.getUnclosed(id, page, PAGE_SIZE),
    // Every close moves the later orders up, so one page alone would leave a gap.
    { ...ORDER_LIST_FETCH_OPTIONS, revalidateAll: true },
  )
  const { hiddenIds } = useSettleView()
  const pages = data ?? []
  const isLoadingMore = isValidating && size > pages.length

  return {
    groups: groupSettleRows(settleRowsOf(pages, hiddenIds), ({ start }) => start),
    error: isValidating ? undefined : (error as unknown),
    isLoading: !data,
    // The button stays, with its spinner, while the last page is on its way.
    hasMore: size < (pages[0]?.pagination?.totalPages ?? 0) || isLoadingMore,
    isLoadingMore,
    loadMore: () => void setSize(size + 1),
    reload: () => void mutate(),
  }
}
