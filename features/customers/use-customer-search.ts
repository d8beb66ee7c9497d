import { useEffect, useState } from 'react'
import { toEnglishDigits } from '@/core/digits'
import { logger } from '@/core/logger'
import { isPhoneLike } from '@/core/phone'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import type { Customer } from './customer'
import { customersApi } from './customers-api'

const MIN_LENGTH = 2
const SEARCH_DELAY_MS = 300
const SHOWN = 10

interface SearchState {
  /** The search that `results` answer; none while one is on its way. */
  answered?: string
  results: Customer[]
  isSearching: boolean
  hasFailed?: boolean
}

const IDLE: SearchState = { results: [], isSearching: false }

/** None while too little is typed. Numbers are stored without the blanks and hyphens between their groups. */
function searchOf(typed: string, minDigits: number) {
  // The panel shows phones in Persian digits, so that is how a copied one arrives.
  const text = toEnglishDigits(typed.trim())
  if (!isPhoneLike(text)) return text.length < MIN_LENGTH ? undefined : text
  const digits = text.replace(/[\s-]/g, '')
  return digits.length < minDigits ? undefined : digits
}

/** The customers whose name or phone fits what is being typed. Earlier results stay until the next answer. */
export function useCustomerSearch(typed: string, { minDigits = MIN_LENGTH } = {}) {
  const workspaceId = useWorkspaceId()
  const [{ answered, results, isSearching, hasFailed }, setState] = useState(IDLE)
  const wanted = searchOf(typed, minDigits)

  useEffect(() => {
    if (!workspaceId || !wanted) return setState(IDLE)
    let isCurrent = true
    const timer = setTimeout(async () => {
      setState((shown) => ({ results: shown.results, isSearching: true }))
      const found = await customersApi.getCustomers(workspaceId, 1, SHOWN, wanted).catch((error) => {
        if (isCurrent) logger.error(error, { context: 'useCustomerSearch', workspaceId })
        return null
      })
      if (!isCurrent) return
      setState({ answered: wanted, results: found?.customers ?? [], isSearching: false, hasFailed: !found })
    }, SEARCH_DELAY_MS)
    return () => {
      isCurrent = false
      clearTimeout(timer)
    }
  }, [workspaceId, wanted])

  const isAnswered = answered === wanted
  return {
    results,
    isSearching,
    /** Also while nothing has been typed that can be searched for. */
    isAnswered,
    isFruitless: wanted !== undefined && isAnswered && !hasFailed && results.length === 0,
  }
}
