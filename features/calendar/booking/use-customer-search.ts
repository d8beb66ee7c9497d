import { useEffect, useState } from 'react'
import { logger } from '@/core/logger'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import type { Customer } from '@/features/customers/customer'
import { customersApi } from '@/features/customers/customers-api'
import { searchOf } from './customer-query'

const DEBOUNCE_MS = 300

interface SearchState {
  /** The search that `results` answer; none while one is on its way. */
  answered?: string
  results: Customer[]
  isSearching: boolean
  hasFailed?: boolean
}

const IDLE: SearchState = { results: [], isSearching: false }

/** The customers that match what is being typed. The last results stay until the next request leaves. */
export function useCustomerSearch(query: string) {
  const workspaceId = useWorkspaceId()
  const [{ answered, results, isSearching, hasFailed }, setState] = useState(IDLE)
  const { field, value } = searchOf(query) ?? {}
  const wanted = field && `${field}:${value}`

  useEffect(() => {
    if (!workspaceId || !field || !value) return setState(IDLE)
    let isCurrent = true
    const timer = setTimeout(async () => {
      setState({ results: [], isSearching: true })
      const found = await customersApi.searchCustomers(workspaceId, value, field).catch((error) => {
        if (isCurrent) logger.error(error, { context: 'searchCustomers', workspaceId })
        return null
      })
      if (isCurrent) setState({ answered: wanted, results: found ?? [], isSearching: false, hasFailed: !found })
    }, DEBOUNCE_MS)
    return () => {
      isCurrent = false
      clearTimeout(timer)
    }
  }, [workspaceId, field, value, wanted])

  const isAnswered = answered === wanted
  return {
    customerSearchResults: results,
    isSearchingCustomer: isSearching,
    /** Also while nothing has been typed that can be searched for. */
    isAnswered,
    isFruitless: wanted !== undefined && isAnswered && !hasFailed && results.length === 0,
  }
}
