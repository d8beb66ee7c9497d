import { usePath, useQuery, useRouter } from '@/core/router'
import { type LogFilters, readLogAddress } from './log-filters'

/** Filters and page live in the address, so that a reload keeps them and a link can carry them. */
export function useLogAddress() {
  const router = useRouter()
  const path = usePath()
  const { page, ...filters } = readLogAddress(useQuery())

  function write(changes: Partial<LogFilters> & { page: string }) {
    // Not the query of the last drawing, which may be one quick tap behind.
    const query = new URLSearchParams(window.location.search)
    for (const [key, value] of Object.entries(changes)) {
      if (value) query.set(key, value)
      else query.delete(key)
    }
    router.replace(`${path}?${query}`, { scroll: false })
  }

  return {
    page,
    filters,
    setPage: (next: number) => write({ page: String(next) }),
    setFilters: (changes: Partial<LogFilters>) => write({ ...changes, page: '1' }),
  }
}
