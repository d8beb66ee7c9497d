import { liesUnder, pathOf } from '@/core/router/resolve-page'
import type { IntroResume } from './intro-state'
import type { OnboardingMode } from './onboarding-status'

export type DashboardView = 'onboarding' | 'panel'

/** Where the onboarding view begins. */
export type OnboardingStart = { kind: 'intro' } | ({ kind: 'resume' } & Required<IntroResume>)

export interface DashboardViewInput {
  hasAnyWorkspace: boolean
  creationPage: boolean
  workspaceId: string | null
  isOwner: boolean
  /** "pending" while the setup status loads; null when it names no mode or could not be read. */
  mode: OnboardingMode | 'pending' | null
  /** This device remembers that the workspace's onboarding chat is under way. */
  hint: boolean
  sticky: boolean
  released: boolean
  actionsDisabled: boolean
  setupComplete: boolean
}

export const ONBOARDING_PATH = '/onboarding'

export const isWorkspaceCreationPath = (path: string) => liesUnder(pathOf(path), '/workspaces/new')

const isOnboardingPath = (path: string) => pathOf(path) === ONBOARDING_PATH || isWorkspaceCreationPath(path)

export const leftOnboarding = (previous: string, next: string) => isOnboardingPath(previous) && !isOnboardingPath(next)

export function resolveDashboardView(input: DashboardViewInput): DashboardView {
  if (!input.hasAnyWorkspace || input.creationPage) return 'onboarding'
  if (input.released) return 'panel'
  if (input.sticky) return 'onboarding'
  if (!input.workspaceId || !input.isOwner || input.actionsDisabled || input.setupComplete) return 'panel'
  return input.mode === 'chat' || (input.mode === 'pending' && input.hint) ? 'onboarding' : 'panel'
}

/** The path that must replace `path` for the view to have its own address. */
export function onboardingRedirect(view: DashboardView, path: string): string | null {
  if (view === 'onboarding') return isOnboardingPath(path) ? null : ONBOARDING_PATH
  return pathOf(path) === ONBOARDING_PATH ? '/home' : null
}
