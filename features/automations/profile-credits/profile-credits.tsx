/*
 * Reads one customer's credits and shows them in the profile, with a link for issuing more and,
 * for the owner, a sheet for voiding a voucher. The data passes through holdingsOf, whose result
 * feeds the heading and the view. The chosen voucher lives here, so the view can set it, the sheet
 * can clear it, and a fresh read can withdraw it.
 */
import { Plus } from 'lucide-react'
import { useState } from 'react'
import useSWR from 'swr'
import { readAgainWhenShown } from '@/core/read-again'
import { Link } from '@/core/router'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { Button } from '@/kit/actions/button'
import { ErrorState } from '@/kit/feedback/error-state'
import { Skeleton } from '@/kit/feedback/skeleton'
import { SectionHeader } from '@/kit/lists/section-header'
import { CREDIT_COPY } from '../credit-copy'
import { customerCreditsKey, reloadCustomerCredits } from '../credit-keys'
import { type CustomerCredit, holdOf } from '../customer-credit'
import { customerCreditsApi } from '../customer-credits-api'
import { holdingsOf } from './credit-holdings'
import { CreditHoldingsView, TICKET_GRID } from './credit-holdings-view'
import { PROFILE_CREDITS_COPY } from './profile-credits-copy'
import { VoidCreditSheet } from './void-credit-sheet'

interface ProfileCreditsProps {
  workspaceId: string
  customerId: string
  customerName: string
  /**
   * Hides the issue link when false, even for the owner; credits the customer already has are
   * still shown.
   */
  canReceiveCredit: boolean
}

export function ProfileCredits({ workspaceId, customerId, canReceiveCredit }: ProfileCreditsProps) {
  const { isOwner } = useWorkspaceAccess()
  // Also serves as the sheet's open state: a voucher opens the question and null closes it. The
  // sheet can only clear it, since opening starts from a voucher's button.
  const [chosen, choose] = useState<CustomerCredit | null>(null)
  // A null key keeps SWR from fetching until both ids are there; meanwhile there is neither data
  // nor error, and the skeletons show.
  const { data, error } = useSWR(
    workspaceId && customerId ? customerCreditsKey(workspaceId, customerId) : null,
    ([, workspace, customer]) => customerCreditsApi.getCustomerCredits(workspace, customer),
    // Bookings, payments and the credit rules all move a customer's credit.
    readAgainWhenShown(0),
  )
  // Undefined until the first answer, so the check below can't drop a choice for lack of data.
  // That check sets state while rendering, which is sound only because clearing the choice makes
  // its own condition false on the next pass.
  const holdings = data && holdingsOf(data)
  // The question stays while the list is read again after a failed try, and goes once that shows the voucher voided, spent
  // or held on an order.
  if (chosen && holdings && !holdings.usable.some((credit) => credit.id === chosen.id && !holdOf(credit))) choose(null)
  // Counts only when there is nothing to show. If a later read fails, the credits already loaded
  // stay on screen and the issue link remains.
  const failed = !data && Boolean(error)
  // Used only for an empty profile: the owner is invited to issue credit, a colleague is told that
  // the owner can.
  const invitation = isOwner ? PROFILE_CREDITS_COPY.invitation : PROFILE_CREDITS_COPY.ownerIssues

  // Error, skeletons and holdings exclude one another. An empty profile shows none of them, just
  // the heading with its invitation. While the read has failed the issue link is hidden too,
  // because the customer may already have credit that can't be seen.
  return (
    <section aria-label={CREDIT_COPY.title} className="@container flex min-w-0 flex-col gap-3">
      <SectionHeader
        size="lg"
        title={CREDIT_COPY.title}
        description={holdings?.isEmpty ? invitation : holdings?.summary}
        action={
          isOwner &&
          canReceiveCredit &&
          !failed && (
            <Button asChild variant="tonal" size="sm">
              <Link href={`/customers/credit/new?customerId=${encodeURIComponent(customerId)}`}>
                <Plus data-icon="inline-start" aria-hidden />
                {CREDIT_COPY.issue}
              </Link>
            </Button>
          )
        }
      />
      {failed && (
        <ErrorState
          title={PROFILE_CREDITS_COPY.loadFailed}
          body={PROFILE_CREDITS_COPY.loadFailedBody}
          onRetry={() => reloadCustomerCredits(workspaceId, customerId)}
        />
      )}
      {!failed && !holdings && (
        <div role="status" aria-busy className={TICKET_GRID}>
          <span className="sr-only">{PROFILE_CREDITS_COPY.loading}</span>
          <Skeleton className="h-28 rounded-xl" />
          <Skeleton className="h-28 rounded-xl" />
        </div>
      )}
      {holdings && !holdings.isEmpty && (
        <CreditHoldingsView holdings={holdings} onVoid={isOwner ? choose : undefined} />
      )}
      {isOwner && (
        <VoidCreditSheet credit={chosen} workspaceId={workspaceId} onOpenChange={(open) => open || choose(null)} />
      )}
    </section>
  )
}
