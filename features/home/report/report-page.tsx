/*
 * Shows the report of one week or month, with controls to change the kind and to step through
 * time. The address holds the chosen period: the page reads it from the query, asks for that
 * period's report and titles it, and the controls only replace the address, which starts the same
 * path again. The monthly chart at the bottom reads its own data and does not follow the chosen
 * period.
 */
import { ChevronLeft, ChevronRight } from 'lucide-react'
import useSWR from 'swr'
import { readAgainOnReturn } from '@/core/read-again'
import { usePath, useQuery, useRouter } from '@/core/router'
import { PRESSED_IN_A_ROW } from '@/core/second-press'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { Alert, AlertDescription, AlertTitle } from '@/kit/feedback/alert'
import { PullToRefreshWrapper } from '@/kit/feedback/pull-to-refresh-wrapper'
import { Skeleton } from '@/kit/feedback/skeleton'
import { SingleChoice } from '@/kit/forms/single-choice'
import { usePageHeader } from '@/shell/base/page-header-store'
import { LoadAlert } from '../load-alert'
import { currentPeriod, type Period, periodOfQuery, shiftPeriod } from '../period'
import { readPeriodReport } from '../period-report'
import { periodReportKey } from '../report-keys'
import { reportsApi } from '../reports-api'
import { MonthlyAppointmentsChart } from './monthly-appointments-chart'
import { PeriodStats } from './period-stats'
import { periodTitle } from './period-title'
import { PERIOD_WORDS, REPORT_COPY } from './report-copy'

/**
 * Compared anew at each call, so a page left open notices that its period is no longer the current
 * one.
 */
const isCurrent = ({ kind, key }: Period) => key === currentPeriod(kind).key

/**
 * The key holds workspace, kind and period, so each period has its own cache entry and stepping
 * back to one finds its earlier answer. The parsed report is what gets cached, not the raw answer.
 */
function usePeriodReport(workspaceId: string | null, period: Period) {
  const { data, error, isLoading, isValidating, mutate } = useSWR(
    workspaceId ? periodReportKey(workspaceId, period) : null,
    async ([, id, kind, key]) => readPeriodReport(await reportsApi.getPeriodReport(id, kind, key)),
    // Customers book meanwhile; a period that is over changes by the panel's own writes alone.
    isCurrent(period) ? readAgainOnReturn() : {},
  )
  // `report` is undefined until something has arrived, and null when an answer came in which no
  // report could be found.
  return {
    report: data,
    error,
    loading: isLoading,
    revalidating: isValidating,
    // The promise ends with the reread, so the pull gesture can wait for it, and its value is
    // dropped. Taking no argument also keeps a caller's event from reaching `mutate` as data.
    refresh: async () => void (await mutate()),
  }
}

/**
 * The four blocks stand for the two rows of two tiles in `PeriodStats`.
 */
function ReportSkeleton() {
  return (
    <div role="status" aria-busy aria-label={REPORT_COPY.loading} className="flex flex-col gap-6">
      <div className="grid grid-cols-2 gap-x-3 border-line border-y">
        {[1, 2, 3, 4].map((place) => (
          <div key={place} className="flex flex-col gap-2.5 py-4">
            <Skeleton className="h-3.5 w-14" />
            <Skeleton className="h-6 w-20" />
            <Skeleton className="h-3 w-28" />
          </div>
        ))}
      </div>
      <Skeleton className="h-20" />
      <Skeleton className="h-44" />
    </div>
  )
}

/**
 * After a failed reread the alert stands above the figures of the earlier answer. The notice of a
 * missing report needs both no error and no report, so a failure is not also announced as an empty
 * answer.
 */
function Figures({ period, read }: { period: Period; read: ReturnType<typeof usePeriodReport> }) {
  // True only for the first read of a period; later rereads leave the figures in place.
  if (read.loading) return <ReportSkeleton />
  return (
    <>
      {read.error && (
        <LoadAlert
          title={REPORT_COPY.failed}
          error={read.error}
          fallback={REPORT_COPY.failedBody}
          isRetrying={read.revalidating}
          onRetry={read.refresh}
        />
      )}
      {read.report && <PeriodStats report={read.report} kind={period.kind} isCurrent={isCurrent(period)} />}
      {!read.error && !read.report && (
        <Alert>
          <AlertTitle>{REPORT_COPY.missing}</AlertTitle>
          <AlertDescription>{REPORT_COPY.missingBody}</AlertDescription>
        </Alert>
      )}
    </>
  )
}

export function ReportPage() {
  const router = useRouter()
  const path = usePath()
  const workspaceId = useWorkspaceId()
  // No state is kept beside the address, so reloading or sharing it brings back the same period.
  const period = periodOfQuery(useQuery())
  const read = usePeriodReport(workspaceId, period)
  // Before the report arrives the range is undefined and the title comes from the key, so the
  // heading does not wait for the server.
  const { title, subtitle } = periodTitle(period, read.report?.range)
  const words = PERIOD_WORDS[period.kind]
  usePageHeader({ title: REPORT_COPY.title })

  // Replaces the history entry instead of adding one: after ten steps, one press of the back
  // button still leaves the report. The scroll position is kept so that the buttons stay under the
  // finger.
  function show(next: Period) {
    // The current week is what an empty query means, so it gets the bare path. Any other period is
    // written out, such as `?week=2026-10-31`, and so is the current month, since the bare path
    // would show a week.
    const isThisWeek = next.kind === 'week' && isCurrent(next)
    router.replace(isThisWeek ? path : `${path}?${next.kind}=${encodeURIComponent(next.key)}`, { scroll: false })
  }

  // Changing the kind goes to the current week or month, not to the one around the period on show.
  // Stepping forward stops at the current period. Without a workspace the figures are left out,
  // because the idle read would otherwise pass for a missing report. The right chevron means back,
  // as the page reads from right to left, and it is turned around in a left-to-right layout.
  return (
    <PullToRefreshWrapper onRefresh={read.refresh} className="flex flex-col gap-6">
      <div className="flex flex-col gap-4">
        <div className="md:w-72 md:self-center">
          <SingleChoice
            label={REPORT_COPY.kind}
            labels={REPORT_COPY.kinds}
            value={period.kind}
            onChange={(kind) => kind !== period.kind && show(currentPeriod(kind))}
            disabled={false}
          />
        </div>
        <nav {...PRESSED_IN_A_ROW} aria-label={REPORT_COPY.periods} className="flex items-center gap-3">
          <Button
            type="button"
            variant="outline"
            size="icon"
            aria-label={words.before}
            onClick={() => show(shiftPeriod(period, -1))}
          >
            <ChevronRight aria-hidden className="ltr:rotate-180" />
          </Button>
          <div aria-live="polite" className="flex min-h-13 min-w-0 flex-1 flex-col justify-center text-center">
            <h2 className="text-headline">{title}</h2>
            {subtitle && <p className="text-caption text-ink-2">{subtitle}</p>}
          </div>
          <Button
            type="button"
            variant="outline"
            size="icon"
            aria-label={words.after}
            disabled={isCurrent(period)}
            onClick={() => show(shiftPeriod(period, 1))}
          >
            <ChevronLeft aria-hidden className="ltr:rotate-180" />
          </Button>
        </nav>
      </div>
      <p className="-mb-4 text-caption text-ink-3">{REPORT_COPY.everybody}</p>
      {workspaceId && <Figures period={period} read={read} />}
      <MonthlyAppointmentsChart />
    </PullToRefreshWrapper>
  )
}
