import { useEffect } from 'react'
import { IS_DEVELOPMENT } from '@/core/build-flags'
import { logger } from '@/core/logger'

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
    pageAtRest()
      .then(() => import('./updates/keep-up-to-date'))
      .then(({ keepUpToDate }) => keepUpToDate(mounted.signal))
      .catch((error) => logger.warn('[PWA] not started', String(error)))
    return () => mounted.abort()
  }, [])
  return null
}
