/*
 * Wraps the subscription card in pull-to-refresh, where one pull renews the global data and then
 * the card through its ref.
 */
import { useRef } from 'react'
import { refreshGlobalData } from '@/core/workspace/session-loading'
import { selectedWorkspaceId } from '@/core/workspace/workspace-store'
import { PullToRefreshWrapper } from '@/kit/feedback/pull-to-refresh-wrapper'
import { PageHeader } from '@/shell/base/page-header'
import { BILLING_COPY } from '../billing-copy'
import { SubscriptionCard, type SubscriptionCardHandle } from './subscription-card'

export function SubscriptionPage() {
  const card = useRef<SubscriptionCardHandle>(null)

  async function refresh() {
    // The workspace is looked up at the pull, not at render. The card waits for this step, and if
    // it throws, the card is not read again.
    await refreshGlobalData(selectedWorkspaceId())
    await card.current?.refresh()
  }

  return (
    <PullToRefreshWrapper onRefresh={refresh}>
      <PageHeader title={BILLING_COPY.subscription} />
      <SubscriptionCard ref={card} />
    </PullToRefreshWrapper>
  )
}
