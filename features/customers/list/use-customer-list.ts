import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react'
import { useChanges } from '@/core/use-changes'
import { pageReader, useCustomersStore } from '../customers-store'

const PAGE_SIZE = 10
const SEARCH_DELAY_MS = 500

export const readFirstPageAhead = () => pageReader.start(1, PAGE_SIZE, '')

/** What the list screen asks of the store: a page of the customers that match what was typed. */
export function useCustomerList(workspaceId: string) {
  const { customers, pagination, isLoading: isFetching, error, answered, fetchCustomers } = useCustomersStore()
  const [searchText, setSearchText] = useState('')
  /** Null until the first load: what the store holds before it was asked for by an earlier screen. */
  const [asked, setAsked] = useState<{ page: number; query: string } | null>(null)
  const query = asked?.query ?? ''

  function load(page: number, nextQuery = query) {
    setAsked({ page, query: nextQuery })
    return fetchCustomers(workspaceId, page, PAGE_SIZE, nextQuery)
  }
  const reload = () => load(asked?.page ?? 1)

  const loadFirstPage = useEffectEvent((text: string) => void load(1, text))
  // Ahead of the first paint, so that the answer travels while a slow phone lays the page out.
  useLayoutEffect(() => loadFirstPage(''), [])

  useChanges([], reload)

  useEffect(() => {
    if (searchText === query) return
    const timer = setTimeout(() => loadFirstPage(searchText), SEARCH_DELAY_MS)
    return () => clearTimeout(timer)
  }, [searchText, query])

  // A row deleted beside the list moves every later one up: the next page's first now belongs on this one.
  const refill = useEffectEvent(reload)
  useEffect(
    () =>
      useCustomersStore.subscribe((now, before) => {
        const lostRow = !before.isLoading && now.customers.length < before.customers.length
        if (lostRow && now.pagination?.total) void refill()
      }),
    [],
  )

  const answersSearch = answered?.query === query
  const hasRowsToShow = answersSearch && customers.length > 0
  // A page that is only being read again stays on screen, so coming back to the list shows it at once.
  const showsAskedPage = answersSearch && answered.page === (asked?.page ?? 1) && (hasRowsToShow || !pagination?.total)
  const isLoading = (isFetching || !asked) && !showsAskedPage
  const loadFailed = asked !== null && !isFetching && (error !== null || !answersSearch)
  return {
    customers,
    total: pagination && (isLoading || hasRowsToShow) ? (pagination.total ?? 0) : null,
    isLoading,
    /** Nothing can be shown: the rows of another search would pass for the answer to this one. */
    hasFailed: loadFailed && !hasRowsToShow,
    /** The rows are those from before the load that failed. */
    isOutdated: loadFailed && hasRowsToShow,
    isEmpty: !isLoading && !loadFailed && customers.length === 0 && query === '',
    searchText,
    setSearchText,
    query,
    // Once an answer is in, the page is that of the rows on screen: the asked one may have failed or be gone.
    page: (isLoading ? asked?.page : pagination?.page) ?? 1,
    pages: isLoading || answersSearch ? (pagination?.totalPages ?? 0) : 0,
    load,
    reload,
  }
}
