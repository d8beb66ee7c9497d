/*
 * Lists the subscription history of the selected workspace page by page and opens a dialog with
 * the details of a pressed row. The page component holds the pressed record and the open state,
 * while the list holds its page number and does the reading. A press travels up through
 * onViewDetails, and the record comes down again to the drawer.
 */
import { CircleAlert, History } from 'lucide-react'
import { useState } from 'react'
import { useRead } from '@/core/use-read'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Alert } from '@/kit/feedback/alert'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { usePageHeader } from '@/shell/base/page-header-store'
import { BILLING_COPY, joinParts } from '../billing-copy'
import { BillingPager } from '../billing-pager'
import type { SubscriptionHistoryItem } from '../subscription'
import { getSubscriptionHistory } from '../subscription-api'
import { describeChange, HISTORY_COPY, subscriptionHistoryActionLabel } from './history-wording'
import { SubscriptionHistoryDrawer } from './subscription-history-drawer'

/**
 * Both the size asked of the server and the divisor for the number of pages, so the two must stay
 * one value: 21 records give 3 pages.
 */
const PAGE_SIZE = 10

interface ViewsDetails {
  onViewDetails: (item: SubscriptionHistoryItem) => void
}

/**
 * A status change is not told in the row, though the dialog shows it.
 */
function SubscriptionHistoryCard({ item, onViewDetails }: ViewsDetails & { item: SubscriptionHistoryItem }) {
  const { time, plan, staff } = describeChange(item)
  return (
    <ListRow
      asChild
      title={subscriptionHistoryActionLabel(item.action)}
      description={joinParts(
        time,
        plan && HISTORY_COPY.planChange(plan),
        staff && HISTORY_COPY.staffChange(staff),
        item.notes,
      )}
    >
      <button type="button" aria-haspopup="dialog" onClick={() => onViewDetails(item)} />
    </ListRow>
  )
}

function SubscriptionHistoryList({ workspaceId, onViewDetails }: ViewsDetails & { workspaceId: string }) {
  // Kept inside the list, so the key given by the parent starts it at 1 again for another
  // workspace.
  const [page, setPage] = useState(1)
  const { status, data, reload } = useRead(getSubscriptionHistory, workspaceId, page, PAGE_SIZE)

  // Checked before the data, so a failed read shows the error even if earlier data is still held.
  if (status === 'failed')
    return <ErrorState title={HISTORY_COPY.loadFailed} body={BILLING_COPY.checkConnection} onRetry={reload} />
  // Asks for data, not for the status, so rows that are held during another read stay on screen.
  if (!data) return <ListSkeleton rows={3} />
  if (data.history.length === 0)
    return <AppEmptyState icon={History} title={HISTORY_COPY.empty} description={HISTORY_COPY.emptyHint} />

  // Without pagination the rows still show, and the pager gets 0 pages.
  const total = data.pagination?.total ?? 0
  return (
    <div className="flex flex-col gap-4">
      <ListGroup>
        {data.history.map((item) => (
          <SubscriptionHistoryCard key={item.id} item={item} onViewDetails={onViewDetails} />
        ))}
      </ListGroup>
      <BillingPager page={page} pages={Math.ceil(total / PAGE_SIZE)} total={total} onPageChange={setPage} />
    </div>
  )
}

export function SubscriptionHistoryPage() {
  const workspaceId = useWorkspaceId()
  const [shown, setShown] = useState<SubscriptionHistoryItem | null>(null)
  // Apart from the record, so closing leaves the drawer its content.
  const [isOpen, setOpen] = useState(false)
  usePageHeader({ title: HISTORY_COPY.title })

  // Must stay below the hooks, which React needs to run in the same order whether or not there is
  // a workspace.
  if (!workspaceId) {
    return (
      <Alert variant="destructive">
        <CircleAlert aria-hidden />
        <p>{BILLING_COPY.noWorkspace}</p>
      </Alert>
    )
  }

  function view(item: SubscriptionHistoryItem) {
    setShown(item)
    setOpen(true)
  }

  return (
    <>
      <SubscriptionHistoryList key={workspaceId} workspaceId={workspaceId} onViewDetails={view} />
      <SubscriptionHistoryDrawer open={isOpen} onOpenChange={setOpen} item={shown} />
    </>
  )
}
