import type { Workspace } from '@/core/workspace/workspace'
import type { SetupStatus } from '@/core/workspace/workspace-api'
import { isWorkspaceBookable } from '@/features/home/get-started'
import {
  type DashboardView,
  type DashboardViewInput,
  isWorkspaceCreationPath,
  ONBOARDING_PATH,
  type OnboardingStart,
  onboardingRedirect,
  resolveDashboardView,
} from '@/features/onboarding/dashboard-view'
import { parseOnboardingStatus } from '@/features/onboarding/onboarding-status'
import type { OnboardingPins } from '@/features/onboarding/onboarding-sticky-store'
import type { OnboardingHint } from '@/features/support/onboarding-hint'

export interface DashboardFacts extends OnboardingPins {
  path: string
  hasAnyWorkspace: boolean
  workspace: Workspace | null
  isOwner: boolean
  /** Read for owners only. */
  setup: SetupStatus | undefined
  isSetupLoading: boolean
  hint: OnboardingHint | null
  actionsDisabled: boolean
}

export interface DashboardPlan {
  view: DashboardView
  /** Null for the panel, and while it is not known yet whether there is a conversation to go on with. */
  start: OnboardingStart | null
  redirect: string | null
  /** The chat is to stay on screen from now on, whatever the setup status says later. */
  shouldStick: boolean
  isHintStale: boolean
}

function viewInputOf(facts: DashboardFacts): DashboardViewInput {
  const { setup, stickyWorkspaceId } = facts
  const workspaceId = facts.workspace?.id ?? null
  return {
    hasAnyWorkspace: facts.hasAnyWorkspace,
    creationPage: isWorkspaceCreationPath(facts.path),
    workspaceId,
    isOwner: facts.isOwner,
    mode: facts.isSetupLoading ? 'pending' : (parseOnboardingStatus(setup?.onboarding)?.mode ?? null),
    hint: facts.hint !== null,
    // A workspace that was just created is pinned before it is selected.
    sticky: stickyWorkspaceId !== null && (workspaceId === null || workspaceId === stickyWorkspaceId),
    released: workspaceId !== null && facts.releasedWorkspaceIds.includes(workspaceId),
    actionsDisabled: facts.actionsDisabled,
    setupComplete: Boolean(setup?.completedAt && isWorkspaceBookable(setup)),
  }
}

function startOf(facts: DashboardFacts, { creationPage, sticky }: DashboardViewInput): OnboardingStart | null {
  const { workspace, setup, isSetupLoading } = facts
  if (!facts.hasAnyWorkspace || !workspace || (creationPage && !sticky)) return { kind: 'intro' }

  const hintedSessionId = isSetupLoading ? facts.hint?.sessionId : null
  const sessionId =
    facts.sessions[workspace.id] ?? parseOnboardingStatus(setup?.onboarding)?.sessionId ?? hintedSessionId ?? null
  if (!sessionId && isSetupLoading) return null
  return {
    kind: 'resume',
    workspaceId: workspace.id,
    name: workspace.name ?? null,
    businessType: workspace.businessType ?? setup?.businessType ?? null,
    businessTypeLabel: workspace.businessTypeLabel ?? setup?.businessTypeLabel ?? null,
    sessionId,
  }
}

/** Whether the panel or the onboarding is due, and what follows from that. */
export function planDashboard(facts: DashboardFacts): DashboardPlan {
  const input = viewInputOf(facts)
  const { mode, sticky, released, creationPage, isOwner, setupComplete } = input
  const view = resolveDashboardView(input)
  const isOnboarding = view === 'onboarding'
  // Reloaded at the creation's address, the page would ask for a name again and make the business twice.
  const isCreated = creationPage && sticky && !released
  return {
    view,
    start: isOnboarding ? startOf(facts, input) : null,
    redirect: isCreated ? ONBOARDING_PATH : onboardingRedirect(view, facts.path),
    shouldStick: isOnboarding && mode === 'chat' && !sticky && !creationPage,
    isHintStale: isOwner && mode !== 'pending' && (mode !== 'chat' || setupComplete),
  }
}
