import { useEffect } from 'react'
import { IS_DEVELOPMENT } from '@/core/build-flags'
import { watchVersion } from './updates/version-watch'

const LONGEST_IDLE_WAIT_MS = 3000

async function pageAtRest() {
  if (document.readyState !== 'complete') await new Promise((resolve) => window.addEventListener('load', resolve))
  await new Promise((resolve) => {
    // Safari has no idle callback.
    if (typeof requestIdleCallback === 'function') requestIdleCallback(resolve, { timeout: LONGEST_IDLE_WAIT_MS })
    else setTimeout(resolve, LONGEST_IDLE_WAIT_MS)
  })
}

/** Watches for new versions and registers the service worker. The worker fetches a whole release, so the page goes first. */
export function PWARegister() {
  useEffect(() => {
    if (IS_DEVELOPMENT) return
    const mounted = new AbortController()
    // At once: a new version empties the tab's storage, which must not happen to a page that is in use.
    watchVersion(mounted.signal)
    pageAtRest()
      .then(() => import('./updates/worker-registration'))
      .then(({ registerWorker }) => registerWorker(mounted.signal))
      .catch((error) => console.warn('[PWA] not started', String(error)))
    return () => mounted.abort()
  }, [])
  return null
}
