import type { ReactNode } from 'react'
import { SWRConfig, type SWRConfiguration } from 'swr'
import { followChanges } from '@/core/follow-changes'
import { emptyFetchCacheOnSignOut } from '@/core/session/empty-fetch-cache'

const FETCH_DEFAULTS: SWRConfiguration = {
  revalidateOnFocus: false,
  revalidateOnReconnect: false,
  revalidateIfStale: false,
  dedupingInterval: 60_000,
  refreshWhenHidden: false,
  refreshWhenOffline: false,
  shouldRetryOnError: false,
  use: [followChanges],
}

// Not an effect: the cache outlives the provider, which is unmounted while a sign-out runs.
emptyFetchCacheOnSignOut()

/** Stands in the guard and not in the root, which keeps SWR's code out of the sign-in page. */
export function FetchDefaultsProvider({ children }: { children: ReactNode }) {
  return <SWRConfig value={FETCH_DEFAULTS}>{children}</SWRConfig>
}
