/*
 * Lays out the home page: the greeting and today's visits in one column; money, tasks, news and
 * the monthly chart in the other. The lists read their own data through shared SWR keys, and a
 * pull on the page rereads those keys instead of handing new data down. `LoadCheck` adds an alert
 * when the business itself cannot be read. The page passes on the workspace and the user's role,
 * and the width of the screen decides where the approvals stand.
 */
import useSWR, { mutate } from 'swr'
import { tehranToday } from '@/core/dates/tehran'
import { isNetworkError } from '@/core/errors/app-error'
import { useAuthStore } from '@/core/session/auth-store'
import { useNow } from '@/core/use-now'
import { refreshGlobalData } from '@/core/workspace/session-loading'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { workspaceApi } from '@/core/workspace/workspace-api'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { useOfflineStore } from '@/device/offline-store'
import { walletSummaryKey } from '@/features/billing/wallet-keys'
import { invalidateActionRequired } from '@/features/orders/use-action-required'
import { ON_IDENTITY_CLASSES } from '@/kit/chrome/on-identity'
import { PullToRefreshWrapper } from '@/kit/feedback/pull-to-refresh-wrapper'
import { useMinBreakpoint } from '@/kit/foundation/breakpoints'
import { cn } from '@/kit/foundation/cn'
import { getStartedView } from '../get-started'
import { HOME_COPY } from '../home-copy'
import { LoadAlert } from '../load-alert'
import { MoneyCards } from '../money-cards'
import { NewsStrip } from '../news/news-strip'
import { MonthlyAppointmentsChart } from '../report/monthly-appointments-chart'
import { HomeHero } from '../today/home-hero'
import { PendingApprovals } from '../today/pending-approvals'
import { TodayList } from '../today/today-list'
import { homeTodayKey } from '../today/use-home-today'
import { HomeTodoList } from '../todo/home-todo-list'
import { isNewsKeyOf } from '../use-news'
import { useSetupStatus } from '../use-setup-status'
import { greetingAt } from './greeting'
import { HomeLists } from './home-lists'

/** Below 1024 px the bar and the hero are one surface, which a pull stretches. */
const PULL_GAP = cn(ON_IDENTITY_CLASSES, '-inset-x-4 mb-6 [--color-ink-2:var(--color-on-identity)]')

/**
 * Shared by the read in `LoadCheck` and the refresh below; keys that differ would leave the alert
 * untouched by a pull.
 */
const summaryKey = (workspaceId: string) => ['workspace-summary', workspaceId] as const

/**
 * The global data is awaited first, and the page's own keys follow together. With no data given,
 * `mutate` marks a key as stale and rereads it where a mounted component uses it.
 */
async function refreshHome(workspaceId: string | null) {
  await refreshGlobalData(workspaceId)
  // The keys below are built from the workspace, so without one there is nothing more to refresh.
  if (!workspaceId) return
  // `allSettled` waits for the slowest and does not reject, so one failed list neither cuts the
  // pull short nor hides the success of the others. The key of today is built at the moment of the
  // pull, so after midnight in Tehran it names the new day.
  await Promise.allSettled([
    mutate(summaryKey(workspaceId)),
    invalidateActionRequired(workspaceId),
    mutate(homeTodayKey(workspaceId, tehranToday())),
    mutate(walletSummaryKey(workspaceId)),
    mutate(isNewsKeyOf(workspaceId)),
  ])
}

/** The summary is read only to learn whether the business can be read at all. */
function LoadCheck({ workspaceId }: { workspaceId: string }) {
  // The data is not used here, only the error, the retry and whether one is running.
  const summary = useSWR(summaryKey(workspaceId), ([, id]) => workspaceApi.getWorkspaceSummary(id))
  // The phone app draws the day from its own records then, and its chip says so.
  const worksOffline = useOfflineStore((state) => state.active) && isNetworkError(summary.error)
  // Being offline excuses a network error alone; a refusal by the server still shows the alert.
  // The store's hook stands first in the `&&` above because React needs it called on each render;
  // behind the error test it would sometimes be skipped.
  if (!summary.error || worksOffline) return null
  return (
    <LoadAlert
      title={HOME_COPY.loadFailed}
      error={summary.error}
      fallback={HOME_COPY.loadFailedBody}
      isRetrying={summary.isValidating}
      onRetry={() => summary.mutate()}
    />
  )
}

export function HomePage() {
  const workspaceId = useWorkspaceId()
  const firstName = useAuthStore((state) => state.account?.firstName)
  const { canManage: isManager, isOwner } = useWorkspaceAccess()
  // Undefined until the answer arrives, which `setupOpen` below takes into account.
  const { data: setup } = useSetupStatus(workspaceId, isManager)
  // The approvals stand under the hero on a narrow screen and in the second column on a wide one.
  // Both places test this one value, so they are drawn exactly once.
  const isWide = useMinBreakpoint('expanded')
  const now = useNow(60_000)
  // The hour is that of the device: 11 still gives the morning greeting, 12 the noon one.
  const greeting = greetingAt(new Date(now).getHours(), firstName)
  // Counts as open while the setup is unknown, and afterwards only in the `progress` mode.
  const setupOpen = !setup || getStartedView(setup, { isOwner }).mode === 'progress'

  // The two `HomeLists` keep separate waiting states but watch the same reads, so both columns
  // normally appear together. The hero stands outside them and is visible from the start.
  return (
    <PullToRefreshWrapper
      onRefresh={() => refreshHome(workspaceId)}
      gapClassName={isWide ? undefined : PULL_GAP}
      className="grid grid-cols-1 content-start items-start gap-6 squeezed:grid-cols-1 lg:grid-cols-[7fr_5fr] lg:gap-8"
    >
      <div className="flex min-w-0 flex-col gap-6">
        <HomeHero greeting={greeting} workspaceId={workspaceId} isManager={isManager} isOwner={isOwner} />
        <HomeLists>
          {workspaceId && <LoadCheck workspaceId={workspaceId} />}
          {!isWide && <PendingApprovals />}
          <TodayList />
        </HomeLists>
      </div>
      <HomeLists>
        <MoneyCards place="home" />
        {isWide && <PendingApprovals />}
        <HomeTodoList workspaceId={workspaceId} isManager={isManager} setupOpen={setupOpen} />
        <NewsStrip />
        <MonthlyAppointmentsChart variant="home" />
      </HomeLists>
    </PullToRefreshWrapper>
  )
}
