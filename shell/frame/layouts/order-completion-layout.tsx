/*
 * Applies the same sign-in and account checks as the dashboard, but draws the page without panel
 * or onboarding; `FlowLayout` builds on it.
 */
import type { ReactNode } from 'react'
import { SubscriptionRefresher } from '@/features/billing/subscription-refresher'
import { AuthGuard } from '../guard/auth-guard'
import { KnownAccount } from './known-account'
import { WorkspacePage } from './workspace-page'

/** A signed-in page that has the whole screen to itself. */
export function OrderCompletionLayout({ children }: { children: ReactNode }) {
  // The refresher stands beside the account check, so it is mounted even while that check waits.
  return (
    <AuthGuard>
      <SubscriptionRefresher />
      <KnownAccount>
        <main data-layout="full-screen" className="min-h-safe-screen">
          <WorkspacePage className="contents">{children}</WorkspacePage>
        </main>
      </KnownAccount>
    </AuthGuard>
  )
}
