/*
 * Draws the frame around a page: the sidebar or the mobile bars, the banners, the main column and
 * the assistant's side panel. The path decides the scrolling, padding and column width, while the
 * breakpoint and the presence of a workspace decide which chrome appears. WorkspacePage and the
 * error boundary wrap the page at the same place in the tree for both widths, and the settings
 * frame joins them for addresses under settings.
 */
import type { ReactNode } from 'react'
import { usePath } from '@/core/router'
import { liesUnder } from '@/core/router/resolve-page'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { isAssistantPage } from '@/features/assistant/is-assistant-page'
import { VorliPanelHost } from '@/features/assistant/vorli-panel-host'
import { useVorliPanelStore } from '@/features/assistant/vorli-panel-store'
import { useMinBreakpoint } from '@/kit/foundation/breakpoints'
import { cn } from '@/kit/foundation/cn'
import { SETTINGS_INDEX } from '@/shell/base/navigation/catalog'
import { BottomNav } from '../chrome/bottom-nav'
import { DesktopHeader } from '../chrome/desktop-header'
import { DesktopSidebar } from '../chrome/desktop-sidebar'
import { MobileChildHeader } from '../chrome/mobile-child-header'
import { MobileTopHeader } from '../chrome/mobile-top-header'
import { RefreshErrorBanner } from '../chrome/refresh-error-banner'
import { SupportSessionBanner } from '../chrome/support-session-banner'
import { type ContentWidth, dashboardContentWidth } from './dashboard-content-width'
import { PageErrorBoundary } from './page-error-boundary'
import { SettingsFrame } from './settings-frame'
import { useMainPagesAhead } from './use-main-pages-ahead'
import { WorkspacePage } from './workspace-page'

/**
 * With contents the wrapper has no box of its own, so a full page is laid out as if it stood
 * directly in main. A content width without an entry here is a type error.
 */
const COLUMN_CLASSES = {
  full: 'contents',
  wide: 'mx-auto w-full max-w-6xl',
  'wide-on-desktop': 'mx-auto w-full max-w-2xl lg:max-w-6xl',
  narrow: 'mx-auto w-full max-w-2xl',
} satisfies Record<ContentWidth, string>

/**
 * hasBottomNav says only that a workspace exists, not that the screen is narrow, so the room for
 * the bar is limited to max-lg. The calendar reaches the edges below lg and gets the same padding
 * as other pages from there on.
 */
function mainClasses(path: string, hasBottomNav: boolean) {
  // This return comes first, so the assistant gets no padding, not even for the bottom bar.
  // min-h-0 lets main shrink below its content's height.
  if (isAssistantPage(path)) return 'flex min-h-0 flex-1 flex-col overflow-hidden'
  return cn(
    'flex-1 lg:px-8 lg:py-6',
    !liesUnder(path, '/calendar') && 'px-4 py-6',
    hasBottomNav && 'max-lg:pb-[calc(5rem+env(safe-area-inset-bottom))]',
  )
}

/** The page inside the chrome. Only the chrome of the screen's width is drawn; the page stays through a change. */
export function PanelView({ children }: { children: ReactNode }) {
  const path = usePath()
  const isWide = useMinBreakpoint('expanded')
  const hasAnyWorkspace = useWorkspaceStore((state) => state.workspaces.length > 0)
  const scrollsInside = isAssistantPage(path)
  // While closed this becomes undefined below, which leaves the attribute out. React would write a
  // plain false as the text "false", and a selector for the attribute's presence would still
  // match.
  const hasSidePanel = useVorliPanelStore((state) => state.open)
  useMainPagesAhead()

  return (
    <div
      data-layout="dashboard"
      data-side-panel={hasSidePanel || undefined}
      className={cn(
        'flex bg-canvas',
        scrollsInside ? 'h-[calc(100dvh-env(safe-area-inset-top))] overflow-hidden' : 'min-h-safe-screen',
      )}
    >
      {isWide && hasAnyWorkspace && <DesktopSidebar />}
      <div className={cn('flex min-w-0 flex-1 flex-col', scrollsInside && 'min-h-0 overflow-hidden')}>
        <SupportSessionBanner />
        {isWide ? <DesktopHeader /> : <MobileTopHeader />}
        <RefreshErrorBanner />
        {!isWide && hasAnyWorkspace && <MobileChildHeader />}
        <main className={mainClasses(path, hasAnyWorkspace)}>
          <WorkspacePage className={COLUMN_CLASSES[dashboardContentWidth(path)]}>
            <PageErrorBoundary>
              {liesUnder(path, SETTINGS_INDEX.href) ? <SettingsFrame>{children}</SettingsFrame> : children}
            </PageErrorBoundary>
          </WorkspacePage>
        </main>
      </div>
      {hasAnyWorkspace && <VorliPanelHost />}
      {!isWide && hasAnyWorkspace && <BottomNav />}
    </div>
  )
}
