import type { ReactNode } from 'react'
import { SubscriptionRefresher } from '@/features/billing/subscription-refresher'
import { AuthGuard } from '../guard/auth-guard'
import { UnbuiltOnboarding } from '../routes/unbuilt-onboarding'
import { OnboardingFrame } from './onboarding-frame'
import { PanelView } from './panel-view'
import { useDashboardTracking } from './use-dashboard-tracking'
import { useDashboardView } from './use-dashboard-view'

function PanelOrOnboarding({ children }: { children: ReactNode }) {
  const { view, hasAnyWorkspace } = useDashboardView()
  if (view === 'panel') return <PanelView>{children}</PanelView>
  return (
    <OnboardingFrame>
      <UnbuiltOnboarding hasAnyWorkspace={hasAnyWorkspace} />
    </OnboardingFrame>
  )
}

export function DashboardLayout({ children }: { children: ReactNode }) {
  useDashboardTracking()
  return (
    <AuthGuard>
      <SubscriptionRefresher />
      <PanelOrOnboarding>{children}</PanelOrOnboarding>
    </AuthGuard>
  )
}
