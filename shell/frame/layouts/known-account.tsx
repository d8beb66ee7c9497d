import { type ReactNode, useEffect, useState } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { useRead } from '@/core/use-read'
import { hasReadProfile, refreshGlobalData, refreshUserProfile } from '@/core/workspace/session-loading'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { ErrorState } from '@/kit/feedback/error-state'
import { WaitingScreen } from '@/kit/feedback/waiting-screen'
import { BANNER_COPY } from '../chrome/chrome-copy'

const SHORTEST_GAP_MS = 60_000

/** Whoever was taken out of a business is refused by it, and goes on in another one or founds one. */
function useLostMembership() {
  useEffect(() => {
    let askedAt = 0
    function ask() {
      if (Date.now() - askedAt < SHORTEST_GAP_MS) return
      askedAt = Date.now()
      void refreshGlobalData()
    }
    window.addEventListener('workspace:denied', ask)
    return () => window.removeEventListener('workspace:denied', ask)
  }, [])
}

/** Nobody is asked to found a business before this document has heard from the server that she belongs to none. */
export function KnownAccount({ children }: { children: ReactNode }) {
  useLostMembership()
  const [isUnsure] = useState(() => useWorkspaceStore.getState().workspaces.length === 0 && !hasReadProfile())
  const { status, error, reload } = useRead(refreshUserProfile, isUnsure ? '' : null)
  if (!isUnsure || status === 'loaded') return children
  if (status === 'loading') return <WaitingScreen />
  return (
    <main className="grid min-h-safe-screen place-items-center p-4">
      <ErrorState title={BANNER_COPY.refreshFailed} body={getErrorMessage(error)} onRetry={reload} />
    </main>
  )
}
