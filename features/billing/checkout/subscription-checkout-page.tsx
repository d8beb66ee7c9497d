/*
 * Turns the address into an offer and hands that to the checkout form. The workspace comes from
 * its store, the plan and the cycle from the query, and useRead feeds all three to readOffer. What
 * stands in the way, be it a missing value, a failed read or a refusal, ends in the same notice
 * with a retry and a way back to the shop.
 */
import { getErrorMessage } from '@/core/errors/error-message'
import { Link, useQuery } from '@/core/router'
import { useRead } from '@/core/use-read'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { ErrorState } from '@/kit/feedback/error-state'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Spinner } from '@/kit/feedback/spinner'
import { usePageHeader } from '@/shell/base/page-header-store'
import { BILLING_COPY } from '../billing-copy'
import { BILLING_CYCLES } from '../billing-cycles'
import { shopPath } from '../billing-paths'
import { parseSubscriptionPurchaseIntent } from '../purchase-intent'
import { CHECKOUT_COPY } from './checkout-copy'
import { CheckoutForm } from './checkout-form'
import { readOffer } from './read-offer'

export function SubscriptionCheckoutPage() {
  const workspaceId = useWorkspaceId()
  const query = useQuery()
  const planId = query.get('planId') || null
  // The text is matched against the known cycles instead of being cast, so an unknown or absent
  // one becomes null and is answered with badAddress below.
  const cycle = BILLING_CYCLES.find((one) => one === query.get('billingCycle')) ?? null
  const creditId = query.get('creditId')
  const intent = parseSubscriptionPurchaseIntent(query.get('intent'))
  const { status, data: offer, error, reload } = useRead(readOffer, workspaceId, planId, cycle)
  usePageHeader({ title: CHECKOUT_COPY.title })

  const notOpened = (reason: string) => (
    <div className="flex flex-col items-center">
      <ErrorState className="pb-3" title={CHECKOUT_COPY.notOpened} body={reason} onRetry={reload} />
      <Button asChild variant="neutral">
        <Link href={shopPath(intent)}>{CHECKOUT_COPY.backToShop}</Link>
      </Button>
    </div>
  )

  // Missing values are answered before the status is looked at, so the notice does not depend on
  // what a read without them reports.
  if (!workspaceId) return notOpened(BILLING_COPY.noWorkspace)
  if (!planId || !cycle) return notOpened(CHECKOUT_COPY.badAddress)
  if (status === 'failed') return notOpened(getErrorMessage(error, CHECKOUT_COPY.loadFailed))
  if (status === 'loading' || !offer)
    return <Spinner size="xl" aria-label={FEEDBACK_COPY.loading} className="mx-auto my-24 text-ink-2" />
  // A refusal arrives as data of a successful read, not as an error. Past this line the type is
  // narrowed to the Offer that the form needs.
  if ('refusal' in offer) return notOpened(offer.refusal)
  // Another business, plan or cycle starts with no offer, so nothing of this purchase outlives it.
  return <CheckoutForm key={creditId} offer={offer} intent={intent} presetCreditId={creditId} />
}
