import type { ReactNode } from 'react'
import { RefreshErrorBanner } from '../chrome/refresh-error-banner'
import { SupportSessionBanner } from '../chrome/support-session-banner'

/** The onboarding has the whole screen, without any chrome, and scrolls inside itself. */
export function OnboardingFrame({ children }: { children: ReactNode }) {
  return (
    <div
      data-layout="onboarding"
      className="flex h-[calc(100dvh-env(safe-area-inset-top))] flex-col overflow-hidden bg-canvas"
    >
      <SupportSessionBanner />
      <RefreshErrorBanner />
      {children}
    </div>
  )
}
