/*
 * Shows the notification history of the current workspace with its filters, list and paging. The
 * address holds the page and the filters, and these drive the read. A change made in the dialog,
 * on a chip or in the paging is written to the address, and the new values come back from there. A
 * failed read replaces filters and list alike with an error that offers a retry.
 */
import { Bell, RefreshCw, X } from 'lucide-react'
import { PRESSED_IN_A_ROW } from '@/core/second-press'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { SectionHeader } from '@/kit/lists/section-header'
import { PageHeader } from '@/shell/base/page-header'
import { NOTIFICATIONS_COPY } from '../notifications-copy'
import { HISTORY_COPY } from './history-copy'
import { LogFilterDialog } from './log-filter-dialog'
import { filterChips, NO_FILTERS } from './log-filters'
import { LogList } from './log-list'
import { LogPaging } from './log-paging'
import { useCustomerName } from './use-customer-name'
import { useLogAddress } from './use-log-address'
import { useNotificationLogs } from './use-notification-logs'

/**
 * The header stands outside `History`, so it stays in place while the logs load and also when they
 * fail.
 */
export function NotificationHistoryPage() {
  return (
    <div className="flex flex-col gap-5">
      <PageHeader title={HISTORY_COPY.title} />
      <History />
    </div>
  )
}

function History() {
  const workspaceId = useWorkspaceId()
  // `setFilters` also goes back to page 1, since the page in hand may not exist among the new
  // matches.
  const { page, filters, setPage, setFilters } = useLogAddress()
  // `list` is a page of logs or one of the words 'loading' and 'failed'. The two checks below rule
  // the words out before `list.total` and `list.logs` are read.
  const { list, isRefreshing, seenChannels, retry, refresh } = useNotificationLogs(workspaceId, page, filters)
  // The argument calls a hook, so this line must stay above the early return. Until the name is
  // known the chip is made with null.
  const chips = filterChips(filters, useCustomerName(workspaceId, filters.customerId))

  if (list === 'failed') {
    return <ErrorState title={HISTORY_COPY.loadFailedTitle} body={NOTIFICATIONS_COPY.loadFailedBody} onRetry={retry} />
  }
  const isLoading = list === 'loading'

  return (
    <>
      <div className="flex flex-wrap gap-2">
        <LogFilterDialog filters={filters} seenChannels={seenChannels} onChange={setFilters} />
        {chips.map(({ key, label, removal }) => (
          <Button
            {...PRESSED_IN_A_ROW}
            key={key}
            variant="tonal"
            className="max-w-full text-sm"
            aria-label={HISTORY_COPY.removeFilter(label)}
            onClick={() => setFilters(removal)}
          >
            <span className="truncate">{label}</span>
            <X data-icon="inline-end" className="size-4" />
          </Button>
        ))}
      </div>

      <section className="flex flex-col gap-2">
        <SectionHeader
          size="lg"
          title={HISTORY_COPY.section}
          // The line keeps its height while the count is unknown, so the list does not jump.
          description={isLoading ? '\u00a0' : HISTORY_COPY.total(list.total)}
          action={
            <Button
              variant="text"
              className="-my-1.5 -me-3 text-sm"
              busy={isRefreshing}
              disabled={isLoading}
              onClick={refresh}
            >
              <RefreshCw data-icon="inline-start" className="size-4" />
              {HISTORY_COPY.refresh}
            </Button>
          }
        />
        {isLoading && <ListSkeleton rows={6} />}
        {!isLoading && list.logs.length === 0 && (
          <NoLogs filtered={chips.length > 0} onClearFilters={() => setFilters(NO_FILTERS)} />
        )}
        {!isLoading && list.logs.length > 0 && (
          <>
            <LogList logs={list.logs} />
            <LogPaging pagination={list.pagination} onPageChange={setPage} />
          </>
        )}
      </section>
    </>
  )
}

/**
 * An empty list has two meanings. Without a chip there are no logs to show, while with one the
 * filters may be hiding them, so a button to clear them is offered.
 */
function NoLogs({ filtered, onClearFilters }: { filtered: boolean; onClearFilters: () => void }) {
  if (!filtered) return <AppEmptyState size="compact" icon={Bell} title={HISTORY_COPY.empty} />
  return (
    <AppEmptyState
      size="compact"
      icon={Bell}
      title={HISTORY_COPY.noMatch}
      description={HISTORY_COPY.noMatchHint}
      action={
        <Button variant="neutral" onClick={onClearFilters}>
          {HISTORY_COPY.removeFilters}
        </Button>
      }
    />
  )
}
