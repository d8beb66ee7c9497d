import { unload } from 'swr'
import { onSignOut } from './sign-out'

/** Makes every sign-out empty SWR's cache and disown its requests in flight, until the result is called. */
export function emptyFetchCacheOnSignOut(): () => void {
  return onSignOut(() => unload({ revalidate: false }))
}
