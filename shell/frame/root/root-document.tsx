/*
 * Mounts the providers, the start-up jobs and the shared overlays once around the changing page.
 * Theme and direction enclose everything, so the toaster and dialogs get them as well as the page.
 * The splash and the connection chip sit within NativeAppRoot, while the jobs beside it do not
 * depend on what it shows.
 */
import type { ReactNode } from 'react'
import { CLARITY_ID } from '@/core/build-flags'
import { GoftinoLoader } from '@/core/telemetry/goftino-loader'
import { ConnectionChip } from '@/device/connection-chip'
import { DesktopRoot } from '@/device/desktop-root'
import { InstallGuideDialog } from '@/device/install-guide-dialog'
import { NativeAppRoot } from '@/device/native-app-root'
import { PWARegister } from '@/device/pwa-register'
import { PlainNotice } from '@/kit/feedback/plain-notice'
import { Toaster } from '@/kit/feedback/toaster'
import { DirectionProvider } from '@/kit/foundation/direction-provider'
import { ThemeProvider } from '@/kit/foundation/theme-provider'
import { PageAnnouncer } from './page-announcer'
import { PageProgress } from './page-progress'
import { SplashProvider } from './splash-provider'
import {
  ClarityTracker,
  ClientErrorReporter,
  SecondPressGuard,
  SignupSourceCapture,
  TypingWatch,
  ViewportHeightSetter,
} from './start-up-jobs'

/** What stands round every page for the life of the document. */
export function RootDocument({ children }: { children: ReactNode }) {
  // The order of siblings matters for PageAnnouncer: React runs the effects of earlier siblings
  // first, so when page and announcer update together, the page has set the document's title
  // before the announcer reads it.
  return (
    <ThemeProvider>
      <DirectionProvider>
        <div className="min-h-safe-screen bg-canvas">
          <PageProgress />
          <ClientErrorReporter />
          <SignupSourceCapture />
          <ViewportHeightSetter />
          <SecondPressGuard />
          <TypingWatch />
          <ClarityTracker projectId={CLARITY_ID} />
          <GoftinoLoader />
          <PWARegister />
          <DesktopRoot />
          <NativeAppRoot>
            <SplashProvider>{children}</SplashProvider>
            {/* Behind the phone's lock with the page: its dialog can discard bookings. */}
            <ConnectionChip />
          </NativeAppRoot>
          <PageAnnouncer />
          <InstallGuideDialog />
          <Toaster />
          <PlainNotice />
        </div>
      </DirectionProvider>
    </ThemeProvider>
  )
}
