/*
 * Composes the profile screen of the customer named in the route. One hook reads the customer, her
 * report and a page of her orders, and the sections below are fed from that single result. Before
 * the content come the cases without it: no workspace, still loading, and failed. The history page
 * number lives here because it is an input of the hook as well as of the history section.
 */
import { CalendarPlus } from 'lucide-react'
import { useState } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { Link, useRedirect, useRouteParams } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { serverIdOf, useOfflineStore } from '@/device/offline-store'
import { reloadCustomerCredits } from '@/features/automations/credit-keys'
import { CustomerCreditSection } from '@/features/automations/customer-credit-section'
import { bookCustomerPath } from '@/features/calendar/appointment-paths'
import { Button } from '@/kit/actions/button'
import { DetailFooter, StickyFooterSpacer } from '@/kit/chrome/sticky-footer'
import { ErrorState } from '@/kit/feedback/error-state'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { PullToRefreshWrapper } from '@/kit/feedback/pull-to-refresh-wrapper'
import { Skeleton } from '@/kit/feedback/skeleton'
import { customerPath } from '../customer'
import { CUSTOMERS_COPY } from '../customers-copy'
import { CustomerDetails } from './customer-details'
import { CustomerHeader } from './customer-header'
import { CustomerMenu } from './customer-menu'
import { CustomerStats } from './customer-stats'
import { OnlineBookingBlockRow } from './online-booking-block-row'
import { PROFILE_COPY } from './profile-copy'
import { useCustomerProfile } from './use-customer-profile'
import { VisitHistory } from './visit-history'

export function CustomerProfileScreen() {
  const { id } = useRouteParams<{ id: string }>()
  const workspaceId = useWorkspaceId()
  // Turning a page changes only the orders request; customer and report are read under keys that
  // do not contain the page.
  const [historyPage, setHistoryPage] = useState(1)
  const profile = useCustomerProfile({ workspaceId, customerId: id, ordersPage: historyPage })
  const { customer } = profile
  // A customer added without a network gets her real id at the sync, and only under that has she visits and credit.
  const serverId = useOfflineStore(() => serverIdOf(id))
  // `null` means stay. Once the offline store knows another id for this customer, the route is
  // replaced by the profile under that id. The call stands above the early returns, since hooks
  // must run in the same order on every render.
  useRedirect(serverId === id ? null : customerPath(serverId))

  // The order of these checks matters: without a workspace the hook requests nothing, so that case
  // has to be told apart before a missing customer is taken for a failure.
  if (!workspaceId) return <NoWorkspaceNotice />
  // Loading counts only while there is no customer to show. One that is already held stays on
  // screen during a background read.
  if (!customer && profile.isCustomerLoading) return <ProfileSkeleton />
  // Past this point `customer` and `workspaceId` are known to be set, which the sections below
  // rely on.
  if (!customer) {
    return (
      <ErrorState
        title={CUSTOMERS_COPY.loadFailed}
        body={getErrorMessage(profile.customerError, CUSTOMERS_COPY.pickAgain)}
        onRetry={refresh}
      />
    )
  }

  // A function declaration is hoisted, so the error state above can use it although it returns
  // earlier. The promise settles when all three reads are through, and credit is not among them.
  function refresh() {
    return Promise.all([profile.refreshCustomer(), profile.refreshReport(), profile.refreshOrders()])
  }

  // Pulling down reloads the credit as well, which needs a loaded customer and so cannot be part
  // of `refresh`. The block row gets a strict `=== true`, so a customer without that field counts
  // as not blocked. Its `onChanged` returns the promise of `showSavedCustomer`, which the row
  // awaits before it lets go of its own value.
  return (
    <div>
      <PullToRefreshWrapper onRefresh={() => Promise.all([refresh(), reloadCustomerCredits(workspaceId, customer.id)])}>
        <div className="flex flex-col gap-7">
          <CustomerMenu workspaceId={workspaceId} customer={customer} />
          <CustomerHeader customer={customer} />
          <CustomerDetails customer={customer}>
            <OnlineBookingBlockRow
              workspaceId={workspaceId}
              customerId={customer.id}
              blocked={customer.onlineBookingBlocked === true}
              onChanged={(onlineBookingBlocked) => profile.showSavedCustomer({ onlineBookingBlocked })}
            />
          </CustomerDetails>
          <CustomerStats profile={profile} />
          <VisitHistory profile={profile} page={historyPage} onPageChange={setHistoryPage} />
          <CustomerCreditSection
            workspaceId={workspaceId}
            customerId={customer.id}
            customerName={customer.fullName}
            canReceiveCredit={customer.isActive}
          />
        </div>
      </PullToRefreshWrapper>

      <StickyFooterSpacer className="h-4" />
      <DetailFooter className="lg:mt-7">
        <Button asChild size="lg">
          <Link href={bookCustomerPath(customer.id)}>
            <CalendarPlus data-icon="inline-start" aria-hidden />
            {PROFILE_COPY.book}
          </Link>
        </Button>
      </DetailFooter>
    </div>
  )
}

/**
 * Stands in for the loaded screen with similar shapes: avatar, name, three round actions and two
 * cards. The wrapper carries the loading label for screen readers.
 */
function ProfileSkeleton() {
  return (
    <div role="status" aria-busy aria-label={FEEDBACK_COPY.loading} className="flex flex-col items-center gap-4 pt-2">
      <Skeleton className="size-16 rounded-full" />
      <Skeleton className="h-6 w-40" />
      <div className="flex gap-7 pt-1 pb-10">
        {[1, 2, 3].map((action) => (
          <Skeleton key={action} className="size-13 rounded-full" />
        ))}
      </div>
      <Skeleton className="h-44 w-full rounded-card" />
      <Skeleton className="h-24 w-full rounded-card" />
    </div>
  )
}
