/*
 * Shows the subscription of the selected workspace and keeps it current through a live read that
 * is also refreshed on return. The states are settled one after another: no workspace or a failed
 * read, loading, a read without an answer, an answer without a term, and at last the full card.
 * Each later step relies on the earlier ones having returned. The parent can ask for a new read
 * through the ref.
 */
import { Crown, History, RefreshCw } from 'lucide-react'
import { type Ref, useImperativeHandle } from 'react'
import { Link } from '@/core/router'
import { useLiveRead, useRefreshOnReturn } from '@/core/use-changes'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { StickyFooter, StickyFooterSpacer } from '@/kit/chrome/sticky-footer'
import { Card } from '@/kit/containers/card'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { Skeleton } from '@/kit/feedback/skeleton'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { BILLING_COPY } from '../billing-copy'
import { SUBSCRIPTION_HISTORY_PATH, shopPath } from '../billing-paths'
import { getCycleBasePrice } from '../plan-pricing'
import { readSubscription } from '../read-subscription'
import { isTeamTerm } from '../subscription'
import { SUBSCRIPTION_COPY } from './subscription-copy'
import { CurrentPlanSummary, QueuedTerm, SubscriptionStatus } from './subscription-sections'

/**
 * What a parent may do with the card. The promise lets it wait until the read is over.
 */
export interface SubscriptionCardHandle {
  refresh(): Promise<void>
}

/**
 * Keeps the column and the gap of the loaded card, so that little moves when the answer comes.
 */
function CardSkeleton() {
  return (
    <div className="flex flex-col gap-6">
      <Card className="px-5">
        <Skeleton className="h-4 w-20" />
        <Skeleton className="h-8 w-36" />
        <Skeleton className="h-4 w-28" />
        <Skeleton className="mt-12 mb-6 h-2" />
      </Card>
      <ListSkeleton rows={5} />
    </div>
  )
}

export function SubscriptionCard({ ref }: { ref?: Ref<SubscriptionCardHandle> }) {
  const workspaceId = useWorkspaceId()
  const read = useLiveRead([], readSubscription, workspaceId)
  const { status, data: answer, reload } = read
  useRefreshOnReturn(read)
  // There is no dependency list, so the handle is made anew after every render and does not hold
  // on to an outdated reload.
  useImperativeHandle(ref, () => ({ refresh: reload }))

  // Without a workspace there is nothing to read, so this is tested before the loading state,
  // which could otherwise be shown without end.
  if (!workspaceId || status === 'failed') {
    return <ErrorState title={SUBSCRIPTION_COPY.loadFailed} body={BILLING_COPY.checkConnection} onRetry={reload} />
  }
  if (status === 'loading') return <CardSkeleton />
  // The read succeeded but brought nothing, which is told apart from a failure and offers a reload
  // of its own.
  if (!answer) {
    return (
      <AppEmptyState
        size="compact"
        icon={Crown}
        title={SUBSCRIPTION_COPY.noAnswer}
        description={SUBSCRIPTION_COPY.noAnswerHint}
        action={
          <Button variant="neutral" onClick={reload}>
            <RefreshCw data-icon="inline-start" />
            {SUBSCRIPTION_COPY.reload}
          </Button>
        }
      />
    )
  }

  const { subscription: term, reservedSubscription: queued, plan, isActive } = answer
  // The shop opens on the kind of the present term. Without a term it opens on 'solo', as in the
  // empty state below, which uses the same button.
  const toShop = (label: string, className?: string) => (
    <Button asChild size="lg" className={className}>
      <Link href={shopPath(term && isTeamTerm(term) ? 'team' : 'solo')}>{label}</Link>
    </Button>
  )
  // An answer can come without a term; from here on the sections may count on one.
  if (!term) {
    return (
      <AppEmptyState
        size="compact"
        icon={Crown}
        title={SUBSCRIPTION_COPY.noTerm}
        action={toShop(BILLING_COPY.buySubscription)}
      />
    )
  }

  // The monthly price alone decides. An active term on a plan at 0 is offered an upgrade, as is
  // any term that is not active, while an active one at any other price is offered a renewal. With
  // no plan in the answer, isActive decides by itself.
  const isFreePlan = plan && getCycleBasePrice(plan, 'monthly') === 0
  return (
    <div className="flex flex-col gap-6">
      <CurrentPlanSummary answer={answer} />
      <SubscriptionStatus subscription={term} />
      {queued && <QueuedTerm term={queued} startsAt={answer.endDate} />}
      <ListGroup>
        <ListRow asChild leading={<History />} title={SUBSCRIPTION_COPY.history}>
          <Link href={SUBSCRIPTION_HISTORY_PATH} />
        </ListRow>
      </ListGroup>
      <StickyFooterSpacer className="h-16" />
      <StickyFooter>
        {toShop(!isActive || isFreePlan ? SUBSCRIPTION_COPY.upgrade : SUBSCRIPTION_COPY.renew, 'w-full')}
      </StickyFooter>
    </div>
  )
}
