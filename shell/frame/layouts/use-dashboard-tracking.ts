/*
 * Reports the signed-in user, the visible page views and the visited routes as the path or session
 * changes. The three jobs run in separate effects, so a new workspace name does not count a page
 * again.
 */
import { useEffect } from 'react'
import { usePath } from '@/core/router'
import { useAuthStore } from '@/core/session/auth-store'
import { cleanPath, createPageViewGate } from '@/core/telemetry/events'
import { setupUserTracking } from '@/core/telemetry/session-recording'
import { track } from '@/core/telemetry/tracker'
import { useMembership } from '@/core/workspace/use-workspace-access'
import { useWorkspaceId, useWorkspaceStore } from '@/core/workspace/workspace-store'
import { trackRoute } from '@/features/assistant/in-app-history'
import { recordRoute } from '@/shell/base/route-history'

/**
 * Kept outside the hooks, so mounting the layout again does not restart the 30 seconds.
 */
const ownerPageViewGate = createPageViewGate(30_000)

function useShellUserTracking() {
  const phone = useAuthStore((state) => state.account?.phone)
  const workspaceId = useWorkspaceId()
  const workspaceName = useWorkspaceStore((state) => state.selectedWorkspace?.name)
  const role = useMembership()?.role ?? 'unknown'

  // Waits until phone, workspace and name are all there. An empty name passes the check, a missing
  // one does not, and a role that arrives later sends the details again.
  useEffect(() => {
    if (phone && workspaceId && typeof workspaceName === 'string') setupUserTracking(phone, workspaceName, role)
  }, [phone, workspaceId, workspaceName, role])
}

function usePageViews(path: string) {
  const isSignedIn = useAuthStore((state) => state.isAuthenticated && Boolean(state.token))

  useEffect(() => {
    if (!isSignedIn) return
    // Visibility is tested first, so a page opened in a hidden tab does not reach the gate and can
    // count when the tab is shown.
    const count = () => {
      if (document.visibilityState === 'visible' && ownerPageViewGate(path, Date.now())) {
        track('owner_page_view', { visible: true })
      }
    }
    count()
    document.addEventListener('visibilitychange', count)
    return () => document.removeEventListener('visibilitychange', count)
  }, [path, isSignedIn])
}

/** Tells analytics who is here and on which page, and the route history where they have been. */
export function useDashboardTracking() {
  const path = usePath()
  useShellUserTracking()
  usePageViews(cleanPath(path))
  useEffect(() => {
    trackRoute(path)
    recordRoute(path)
  }, [path])
}
