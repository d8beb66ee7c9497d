import { create } from 'zustand'
import { onSignOut } from '@/core/session/sign-out'

export interface OnboardingPins {
  /** Its onboarding chat stays on screen even after its setup status has moved on. */
  stickyWorkspaceId: string | null
  /** The owner has left the onboarding of these; they show the panel until the page is loaded again. */
  releasedWorkspaceIds: string[]
  /** The onboarding chat started for each workspace since the page was loaded. */
  sessions: Record<string, string>
}

interface OnboardingStickyState extends OnboardingPins {
  stick(workspaceId: string): void
  release(workspaceId?: string | null): void
  rememberSession(workspaceId: string, sessionId: string): void
}

const NO_PINS: OnboardingPins = { stickyWorkspaceId: null, releasedWorkspaceIds: [], sessions: {} }

export const useOnboardingStickyStore = create<OnboardingStickyState>()((set) => ({
  ...NO_PINS,
  stick: (workspaceId) =>
    set(({ releasedWorkspaceIds }) => ({
      stickyWorkspaceId: workspaceId,
      releasedWorkspaceIds: releasedWorkspaceIds.filter((id) => id !== workspaceId),
    })),
  release: (workspaceId) =>
    set(({ releasedWorkspaceIds: released }) => ({
      stickyWorkspaceId: null,
      releasedWorkspaceIds: workspaceId && !released.includes(workspaceId) ? [...released, workspaceId] : released,
    })),
  rememberSession: (workspaceId, sessionId) =>
    set(({ sessions }) => ({ sessions: { ...sessions, [workspaceId]: sessionId } })),
}))

// A pin holds whoever has the workspace selected, so it must not outlast its owner's session.
onSignOut(() => useOnboardingStickyStore.setState(NO_PINS))
