import { type ReactNode, useEffect, useRef, useState } from 'react'
import { isNativeApp } from '@/core/app-info'
import { tabStore } from '@/core/local-store'
import { useAuthStore } from '@/core/session/auth-store'
import { SPLASH_SHOWN_KEY } from '@/core/session/storage-keys'
import { refreshGlobalData } from '@/core/workspace/session-loading'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { SplashScreen } from './splash-screen'

const SHORTEST_SPLASH_MS = 1500
const LONGEST_WAIT_MS = 5000

const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms))

async function refreshSession() {
  const { useSubscriptionStore } = await import('@/features/billing/subscription-store')
  const { markStale, beginFetch, endFetch } = useSubscriptionStore.getState()
  markStale()
  beginFetch()
  await refreshGlobalData(useWorkspaceStore.getState().selectedWorkspace?.id)
  endFetch()
}

/** The document draws the same picture long before this code runs; the phone app's boot screen comes between. */
function shownAlreadyMs() {
  const [paint] = performance.getEntriesByName('first-contentful-paint')
  return paint && !isNativeApp() ? performance.now() - paint.startTime : 0
}

/** A slow refresh only stops being waited for: it goes on behind the open panel. */
function runSplash() {
  tabStore.set(SPLASH_SHOWN_KEY, 'true')
  const refresh = useAuthStore.getState().isAuthenticated ? refreshSession().catch(() => {}) : undefined
  return Promise.all([wait(SHORTEST_SPLASH_MS - shownAlreadyMs()), Promise.race([refresh, wait(LONGEST_WAIT_MS)])])
}

/** Shows the splash once per browser tab and refreshes the session behind it. No page is mounted meanwhile. */
export function SplashProvider({ children }: { children: ReactNode }) {
  const [showSplash, setShowSplash] = useState(() => !tabStore.get(SPLASH_SHOWN_KEY))
  const started = useRef(false)

  useEffect(() => {
    if (!showSplash || started.current) return
    started.current = true
    runSplash().then(() => setShowSplash(false))
  }, [showSplash])

  return showSplash ? <SplashScreen /> : children
}
