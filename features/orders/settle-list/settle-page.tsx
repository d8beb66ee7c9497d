/*
 * Lists the orders of one workspace that are still open, in groups, and offers on each row to
 * close it or report a no-show. The list gets its rows from useUnclosedOrders and passes each one
 * two callbacks. One puts the close in the settle queue, whose hidden ids then take the row out of
 * the groups. The other lifts the row into the screen's state, from where the no-show sheet
 * receives it.
 */
import { useState } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { InlineRetryAlert } from '@/kit/feedback/inline-retry-alert'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { Skeleton } from '@/kit/feedback/skeleton'
import { ListGroup } from '@/kit/lists/list-group'
import { getTool } from '@/shell/base/navigation/catalog'
import { PageHeader } from '@/shell/base/page-header'
import { SETTLE_GROUP_LABELS } from '../rules/order-dates'
import { useSettleDone } from '../settle/use-settle-done'
import { NoShowSheet } from './no-show-sheet'
import { SETTLE_COPY } from './settle-copy'
import { SettleFullRow } from './settle-full-row'
import type { SettleRow } from './settle-row'
import { useUnclosedOrders } from './use-unclosed-orders'

const TOOL = getTool('settle')

export function SettlePage() {
  const workspaceId = useWorkspaceId()
  // The key remounts the screen when the workspace changes, so a row chosen for the sheet in one
  // workspace is not carried over to another.
  return workspaceId ? <SettleScreen key={workspaceId} workspaceId={workspaceId} /> : <NoWorkspaceNotice />
}

function SettleScreen({ workspaceId }: { workspaceId: string }) {
  // Null while no row is chosen; the sheet stays mounted and is given the null.
  const [noShowRow, setNoShowRow] = useState<SettleRow | null>(null)
  return (
    <div className="mx-auto flex w-full max-w-2xl flex-col gap-6">
      <PageHeader title={TOOL.label} />
      <SettleList workspaceId={workspaceId} onNoShow={setNoShowRow} />
      <NoShowSheet row={noShowRow} workspaceId={workspaceId} onClose={() => setNoShowRow(null)} />
    </div>
  )
}

function SettleList({ workspaceId, onNoShow }: { workspaceId: string; onNoShow: (row: SettleRow) => void }) {
  const { groups, error, isLoading, hasMore, isLoadingMore, loadMore, reload } = useUnclosedOrders(workspaceId)
  // Besides returning the callback, the hook sends a waiting close when the path changes or this
  // list unmounts.
  const settleDone = useSettleDone()

  // Comes before the loading check: after a failed first load there is no data, so isLoading is
  // true as well and the skeleton would cover the error.
  if (error) return <InlineRetryAlert message={getErrorMessage(error, SETTLE_COPY.loadFailed)} onRetry={reload} />
  if (isLoading) return <SettleSkeleton />
  // Orders being closed are left out of the groups, so these can be empty while more pages exist.
  // If all 20 orders of the first of two pages are hidden, the button for more must still appear.
  if (groups.length === 0 && !hasMore) {
    return <AppEmptyState icon={TOOL.icon} title={SETTLE_COPY.empty} description={SETTLE_COPY.emptyHint} />
  }
  return (
    <>
      {groups.map(({ group, rows }) => (
        <ListGroup key={group} title={SETTLE_GROUP_LABELS[group]} count={rows.length}>
          {rows.map((row) => (
            <SettleFullRow key={row.id} row={row} onDone={settleDone} onNoShow={onNoShow} />
          ))}
        </ListGroup>
      ))}
      {hasMore && (
        <Button type="button" variant="neutral" className="self-center" busy={isLoadingMore} onClick={loadMore}>
          {SETTLE_COPY.more}
        </Button>
      )}
    </>
  )
}

function SettleSkeleton() {
  return (
    <ul aria-busy aria-label={SETTLE_COPY.loading} className="mt-9 rounded-card bg-surface px-4 py-1 shadow-card">
      {[1, 2, 3].map((row) => (
        <li key={row} className="flex flex-col gap-3 py-5 not-last:border-b">
          <Skeleton className="h-5 w-28" />
          <Skeleton className="h-4 w-48" />
          <Skeleton className="mt-3 h-11 rounded-full" />
        </li>
      ))}
    </ul>
  )
}
