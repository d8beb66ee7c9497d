import { useEffect, useEffectEvent, useState } from 'react'
import { pageKey, useCustomersStore } from '../customers-store'

const PAGE_SIZE = 10
const SEARCH_DELAY_MS = 500

/** What the list screen asks of the store: a page of the customers that match what was typed. */
export function useCustomerList(workspaceId: string) {
  const { customers, pagination, isLoading: isFetching, error, shownKey, fetchCustomers } = useCustomersStore()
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
  useEffect(() => loadFirstPage(''), [])

  useEffect(() => {
    if (searchText === query) return
    const timer = setTimeout(() => loadFirstPage(searchText), SEARCH_DELAY_MS)
    return () => clearTimeout(timer)
  }, [searchText, query])

  // Beside a profile, the page's last row can be deleted while other pages still have customers.
  const refill = useEffectEvent(reload)
  useEffect(
    () =>
      useCustomersStore.subscribe((now, before) => {
        const lostLastRow = !before.isLoading && before.customers.length > 0 && now.customers.length === 0
        if (lostLastRow && now.pagination?.total) void refill()
      }),
    [],
  )

  // Rows that are only being read again stay on screen, so coming back to the list shows it at once.
  const showsAskedPage = customers.length > 0 && shownKey === pageKey(workspaceId, asked?.page ?? 1, PAGE_SIZE, query)
  const isLoading = (isFetching || !asked) && !showsAskedPage
  const holdsNobody = !isLoading && customers.length === 0
  const hasFailed = holdsNobody && error !== null
  return {
    customers,
    total: pagination && !holdsNobody ? (pagination.total ?? 0) : null,
    isLoading,
    hasFailed,
    isEmpty: holdsNobody && !hasFailed && query === '',
    searchText,
    setSearchText,
    query,
    // Once an answer is in, the page is that of the rows on screen: the asked one may have failed or be gone.
    page: (isLoading ? asked?.page : pagination?.page) ?? 1,
    pages: pagination?.totalPages ?? 0,
    load,
    reload,
  }
}
