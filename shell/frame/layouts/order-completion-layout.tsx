import type { ReactNode } from 'react'
import { SubscriptionRefresher } from '@/features/billing/subscription-refresher'
import { AuthGuard } from '../guard/auth-guard'

/** A signed-in page that has the whole screen to itself. */
export function OrderCompletionLayout({ children }: { children: ReactNode }) {
  return (
    <AuthGuard>
      <SubscriptionRefresher />
      <main data-layout="full-screen" className="min-h-safe-screen">
        {children}
      </main>
    </AuthGuard>
  )
}
