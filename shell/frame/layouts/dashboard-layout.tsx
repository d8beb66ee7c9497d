/*
 * Frames the dashboard's pages in layers: sign-in first, then the account, then the choice between
 * panel and onboarding. The inner layers are mounted only when the outer ones let them through, so
 * the choice is not made while the account is still being read.
 */
import type { ReactNode } from 'react'
import { ERROR_COPY } from '@/core/errors/error-copy'
import { lazyPart } from '@/core/lazy-part'
import { SubscriptionRefresher } from '@/features/billing/subscription-refresher'
import { ErrorState } from '@/kit/feedback/error-state'
import { switchWorkspace } from '../chrome/use-workspace-switch'
import { AuthGuard } from '../guard/auth-guard'
import { KnownAccount } from './known-account'
import { OnboardingFrame } from './onboarding-frame'
import { PanelView } from './panel-view'
import { useDashboardTracking } from './use-dashboard-tracking'
import { useDashboardView } from './use-dashboard-view'

/**
 * Loaded on demand, so the panel does not wait for the onboarding code; if loading fails, a retry
 * is offered in its place.
 */
const OnboardingView = lazyPart(
  () => import('@/features/onboarding/onboarding-view').then((view) => view.OnboardingView),
  { Failed: ({ onRetry }) => <ErrorState title={ERROR_COPY.partMissing} onRetry={onRetry} className="m-auto" /> },
)

function PanelOrOnboarding({ children }: { children: ReactNode }) {
  const { view, start, hasAnyWorkspace } = useDashboardView()
  if (view === 'panel') return <PanelView>{children}</PanelView>
  return (
    <OnboardingFrame>
      <OnboardingView start={start} hasAnyWorkspace={hasAnyWorkspace} onSwitch={switchWorkspace} />
    </OnboardingFrame>
  )
}

export function DashboardLayout({ children }: { children: ReactNode }) {
  // Called outside the guard, so it also runs while the guard shows a waiting screen or nothing.
  useDashboardTracking()
  return (
    <AuthGuard>
      <SubscriptionRefresher />
      <KnownAccount>
        <PanelOrOnboarding>{children}</PanelOrOnboarding>
      </KnownAccount>
    </AuthGuard>
  )
}
