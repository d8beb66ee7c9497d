import { useEffect, useRef, useState } from 'react'
import { usePath, useRouter } from '@/core/router'
import { useMembership } from '@/core/workspace/use-workspace-access'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { useAgentActionsStatus } from '@/features/assistant/use-agent-actions-status'
import { invalidateSetupStatus, useSetupStatus } from '@/features/home/use-setup-status'
import { leftOnboarding } from '@/features/onboarding/dashboard-view'
import { useOnboardingStickyStore } from '@/features/onboarding/onboarding-sticky-store'
import { clearOnboardingHint, readOnboardingHint } from '@/features/support/onboarding-hint'
import { planDashboard } from './plan-dashboard'

/** Chooses between the panel and the onboarding for a signed-in viewer, and keeps the address in step. */
export function useDashboardView() {
  const { replace } = useRouter()
  const path = usePath()
  const hasAnyWorkspace = useWorkspaceStore((state) => state.workspaces.length > 0)
  const workspace = useWorkspaceStore((state) => state.selectedWorkspace)
  const workspaceId = workspace?.id ?? null
  const isOwner = useMembership()?.role === 'owner'
  const ownedId = isOwner ? workspaceId : null
  const { data: setup, error: setupError } = useSetupStatus(ownedId)
  const actions = useAgentActionsStatus(ownedId)
  const { stick, release, ...pins } = useOnboardingStickyStore()

  const { view, start, redirect, shouldStick, isHintStale } = planDashboard({
    ...pins,
    path,
    hasAnyWorkspace,
    workspace,
    isOwner,
    setup,
    isSetupLoading: isOwner && setup === undefined && !setupError,
    hint: readOnboardingHint(ownedId),
    actionsDisabled: actions.loaded && !actions.enabled,
  })

  useEffect(() => {
    if (isHintStale) clearOnboardingHint(ownedId)
  }, [isHintStale, ownedId])

  const previousPath = useRef(path)
  useEffect(() => {
    const leftId =
      leftOnboarding(previousPath.current, path) &&
      (useOnboardingStickyStore.getState().stickyWorkspaceId ?? workspaceId)
    previousPath.current = path
    if (leftId) {
      release(leftId)
      void invalidateSetupStatus(leftId)
      // This plan was made before the release; its redirect would send the owner straight back.
      if (leftId === workspaceId && hasAnyWorkspace) return
    }
    if (shouldStick && workspaceId) stick(workspaceId)
    if (redirect) replace(redirect)
  }, [path, workspaceId, hasAnyWorkspace, shouldStick, redirect, stick, release, replace])

  // The chat stays until home's code is there: meanwhile the panel would stand empty, under a header without a name.
  const [shownView, setShownView] = useState(view)
  const dueView = view === 'panel' && redirect ? shownView : view
  if (dueView !== shownView) setShownView(dueView)

  return { view: dueView, start, hasAnyWorkspace }
}
