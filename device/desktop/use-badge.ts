import { useCallback, useEffect, useState } from 'react'
import { latest } from '@/core/latest'
import { appApi } from '../app-api'
import { desktopInvoke } from '../desktop-bridge'

const BADGE_EVERY_MS = 120_000

/** Keeps the count of waiting requests on the app's icon. Returns the function that reads it again at once. */
export function useBadge(isSignedIn: boolean, workspaceId: string | null) {
  const [reads] = useState(latest)

  const refreshBadge = useCallback(async () => {
    if (!isSignedIn || !workspaceId) return
    const isLatest = reads.begin()
    try {
      const { pendingCount } = await appApi.desktopSummary(workspaceId, 1)
      if (isLatest()) await desktopInvoke('set_badge', { count: pendingCount })
    } catch {
      // The last count stays until the next round.
    }
  }, [isSignedIn, workspaceId, reads])

  useEffect(() => {
    void refreshBadge()
    const timer = setInterval(refreshBadge, BADGE_EVERY_MS)
    return () => {
      clearInterval(timer)
      reads.cancel()
    }
  }, [refreshBadge, reads])

  useEffect(() => {
    if (!isSignedIn) desktopInvoke('set_badge', { count: 0 }).catch(() => {})
  }, [isSignedIn])

  return refreshBadge
}
