import { useEffect, useState } from 'react'
import { toEnglishDigits } from '@/core/digits'
import type { Customer } from '@/features/customers/customer'
import { customersApi } from '@/features/customers/customers-api'

const MIN_LENGTH = 2
const SEARCH_DELAY_MS = 300
const SHOWN = 10

const NO_SEARCH = { results: [] as Customer[], isSearching: false, isAnswered: false }

/** The customers whose name or phone fits the text. Earlier results stay until the next answer. */
export function useCustomerSearch(workspaceId: string, text: string) {
  const [search, setSearch] = useState(NO_SEARCH)

  useEffect(() => {
    // The panel shows phones in Persian digits, so that is how a copied one arrives.
    const value = toEnglishDigits(text.trim())
    if (value.length < MIN_LENGTH) return setSearch(NO_SEARCH)

    let isLatest = true
    const timer = setTimeout(async () => {
      setSearch((shown) => ({ ...shown, isSearching: true }))
      const found = await customersApi.getCustomers(workspaceId, 1, SHOWN, value).catch(() => null)
      if (isLatest) setSearch({ results: found?.customers ?? [], isSearching: false, isAnswered: found !== null })
    }, SEARCH_DELAY_MS)
    return () => {
      isLatest = false
      clearTimeout(timer)
    }
  }, [workspaceId, text])

  return search
}
