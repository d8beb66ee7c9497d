import { unload } from 'swr'
import { onSignOut } from './sign-out'

/**
 * Makes every sign-out empty the data-fetch cache and disown its requests in flight. For an effect of the provider
 * that sets the fetch defaults; it returns the effect's clean-up.
 */
export function emptyFetchCacheOnSignOut(): () => void {
  return onSignOut(() => unload({ revalidate: false }))
}
