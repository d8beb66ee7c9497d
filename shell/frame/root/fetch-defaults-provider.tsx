/*
 * Sets the SWR defaults for the tree below it: cached data is not fetched again on focus,
 * reconnection or mount, and failed requests are not repeated by themselves.
 */
import { type ReactNode, useEffect } from 'react'
import { SWRConfig, type SWRConfiguration } from 'swr'
import { emptyFetchCacheOnSignOut } from '@/core/session/empty-fetch-cache'

const FETCH_DEFAULTS: SWRConfiguration = {
  revalidateOnFocus: false,
  revalidateOnReconnect: false,
  revalidateIfStale: false,
  dedupingInterval: 60_000,
  refreshWhenHidden: false,
  refreshWhenOffline: false,
  shouldRetryOnError: false,
}

export function FetchDefaultsProvider({ children }: { children: ReactNode }) {
  // The function is itself the effect, so whatever it returns serves as the cleanup.
  useEffect(emptyFetchCacheOnSignOut, [])
  return <SWRConfig value={FETCH_DEFAULTS}>{children}</SWRConfig>
}
