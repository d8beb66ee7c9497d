// Where a visitor was going when the sign-in page came between.
import { tabStore } from '@/core/local-store'
import { pathOf } from '@/core/router/resolve-page'
import { safePanelPath } from '@/core/safe-panel-path'
import { REDIRECT_URL_KEY } from '@/core/session/storage-keys'

/**
 * The sign-in address is not stored, so a save made there keeps the earlier target; storing it
 * would make signing in lead back to signing in.
 */
export function saveRedirectUrl(url: string) {
  if (pathOf(url) !== '/login') tabStore.set(REDIRECT_URL_KEY, url)
}

/**
 * The check happens on reading, since saving stores the address unchecked.
 */
export const getRedirectUrl = () => safePanelPath(tabStore.get(REDIRECT_URL_KEY))

export const clearRedirectUrl = () => tabStore.set(REDIRECT_URL_KEY, null)

/**
 * `/orders` with `a=1` gives `/orders?a=1`; without parameters no bare question mark is left
 * behind.
 */
export function buildRedirectUrl(path: string, params: URLSearchParams) {
  const query = params.toString()
  return query ? `${path}?${query}` : path
}
