/*
 * Draws the section with appointment counts per Jalali month, for both the home page and the
 * report page. The counts come through SWR under a key of the workspace, and the section shows a
 * placeholder, an alert or the chart from the state of that read; it vanishes when there is
 * nothing to count. The chart's own code is a separate chunk, mounted only after its place has
 * stayed in view for a moment. Until then an empty box holds the space, while a visually hidden
 * list already gives the same numbers to screen readers.
 */
import { RefreshCw } from 'lucide-react'
import { useEffect, useRef, useState } from 'react'
import useSWR from 'swr'
import { lazyPart } from '@/core/lazy-part'
import { Link } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { InlineRetryAlert } from '@/kit/feedback/inline-retry-alert'
import { Skeleton } from '@/kit/feedback/skeleton'
import { SectionHeader } from '@/kit/lists/section-header'
import { getTool } from '@/shell/base/navigation/catalog'
import { HOME_COPY } from '../home-copy'
import { LoadAlert } from '../load-alert'
import type { MonthCount } from '../period-report'
import { appointmentsByMonthKey } from '../report-keys'
import { reportsApi } from '../reports-api'
import { getJalaliMonthName } from './period-title'
import { CHART_COPY, REPORT_COPY } from './report-copy'

/**
 * As tall as the empty box in `BarsInView`, so nothing below moves when one takes the other's
 * place.
 */
const Waiting = () => <Skeleton className="h-55" />

const MonthBars = lazyPart<{ months: MonthCount[] }>(() => import('./month-bars').then((code) => code.MonthBars), {
  Waiting,
  Failed: ({ onRetry }) => <InlineRetryAlert message={CHART_COPY.failed} onRetry={onRetry} />,
})

/**
 * A null key keeps SWR from asking, so without a workspace the months are empty and nothing loads,
 * and the section renders nothing.
 */
function useAppointmentsByJalaliMonth(workspaceId: string | null) {
  const { data, error, isLoading, isValidating, mutate } = useSWR(
    workspaceId ? appointmentsByMonthKey(workspaceId) : null,
    ([, id]) => reportsApi.getAppointmentsByJalaliMonth(id),
  )
  // `isLoading` is true only while there is no data yet, `isValidating` during any read, which
  // lets the button look busy over counts already drawn. `refresh` takes no argument on purpose:
  // passed straight to `onClick`, `mutate` would store the click event as the new data.
  return { months: data ?? [], loading: isLoading, revalidating: isValidating, error, refresh: () => mutate() }
}

/** Recharts outweighs the rest of the page, so it is fetched only when somebody scrolls this far. */
function BarsInView({ months }: { months: MonthCount[] }) {
  const place = useRef<HTMLDivElement>(null)
  // Goes from false to true once and stays there, so the bars remain mounted after they are
  // scrolled away.
  const [wasSeen, setSeen] = useState(false)

  useEffect(() => {
    let timer: number | undefined
    // One call may bring several changes of the same element; the last is the newest, hence
    // `at(-1)`.
    const observer = new IntersectionObserver((changes) => {
      // While the lists above are filling, it only passes through the view.
      window.clearTimeout(timer)
      // The third argument is handed to `setSeen` when the 300 ms are over. A place that leaves
      // the view after 200 ms brings another change, which clears the timer before the chunk is
      // asked for.
      if (changes.at(-1)?.isIntersecting) timer = window.setTimeout(setSeen, 300, true)
    })
    if (place.current) observer.observe(place.current)
    // A timer left running would set state after the component has gone.
    return () => {
      window.clearTimeout(timer)
      observer.disconnect()
    }
  }, [])

  return (
    <div ref={place} dir="ltr" className="relative">
      <ul dir="rtl" className="sr-only">
        {months.map(({ year, month, appointmentCount }) => (
          <li
            key={`${year}-${month}`}
          >{`${getJalaliMonthName(month)}: ${HOME_COPY.appointments(appointmentCount)}`}</li>
        ))}
      </ul>
      {/* Not a skeleton: its pulse would keep the browser drawing a page that stands still. */}
      {wasSeen ? <MonthBars months={months} /> : <div className="h-55" />}
    </div>
  )
}

export function MonthlyAppointmentsChart({ variant = 'report' }: { variant?: 'home' | 'report' }) {
  const { months, loading, revalidating, error, refresh } = useAppointmentsByJalaliMonth(useWorkspaceId())
  // Six months of zero count as no data, the same as an empty list.
  const hasData = months.some(({ appointmentCount }) => appointmentCount > 0)
  // An error keeps the section standing even without counts, because the alert needs a place. If a
  // later read fails, the alert appears above the bars of the earlier answer.
  if (!loading && !error && !hasData) return null

  const action =
    variant === 'home' ? (
      <Link href={getTool('weekly_report').href} className="touch-target">
        {REPORT_COPY.title}
      </Link>
    ) : (
      <Button
        type="button"
        variant="text"
        size="icon-sm"
        aria-label={CHART_COPY.refresh}
        disabled={loading}
        busy={revalidating && !loading}
        onClick={refresh}
      >
        <RefreshCw aria-hidden />
      </Button>
    )

  return (
    <section aria-label={CHART_COPY.title} className="flex flex-col gap-3">
      <SectionHeader size="lg" title={CHART_COPY.title} description={CHART_COPY.description[variant]} action={action} />
      {error && (
        <LoadAlert
          title={CHART_COPY.failed}
          error={error}
          fallback={CHART_COPY.failedBody}
          isRetrying={revalidating}
          onRetry={refresh}
        />
      )}
      {loading && <Waiting />}
      {hasData && <BarsInView months={months} />}
    </section>
  )
}
