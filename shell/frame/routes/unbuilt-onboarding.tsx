/*
 * Chooses a way out of onboarding by whether the user has any workspace: with one, the panel opens
 * at /home; without one, the only exit is to sign out, since there is nothing to open.
 */
import { useRouter } from '@/core/router'
import { useAuth } from '@/core/session/use-auth'
import { selectedWorkspaceId } from '@/core/workspace/workspace-store'
import { useOnboardingStickyStore } from '@/features/onboarding/onboarding-sticky-store'
import { Button } from '@/kit/actions/button'
import { ROUTE_COPY } from './route-copy'
import { UnbuiltScreen } from './unbuilt-screen'

/** Stands where the assistant's onboarding belongs. No chrome surrounds it, so it brings its own way out. */
export function UnbuiltOnboarding({ hasAnyWorkspace }: { hasAnyWorkspace: boolean }) {
  const router = useRouter()
  const { logout } = useAuth()
  const release = useOnboardingStickyStore((state) => state.release)

  function openPanel() {
    // The release is called for the selected workspace before the route changes. Replacing the
    // route, not pushing it, keeps onboarding out of the history, so Back does not return to it.
    release(selectedWorkspaceId())
    router.replace('/home')
  }

  return (
    <main className="grid min-h-0 flex-1 items-center overflow-y-auto">
      <UnbuiltScreen
        wayOut={
          <Button type="button" variant="neutral" onClick={hasAnyWorkspace ? openPanel : logout}>
            {hasAnyWorkspace ? ROUTE_COPY.backToPanel : ROUTE_COPY.signOut}
          </Button>
        }
      />
    </main>
  )
}
