/*
 * Lets the buyer settle the details of an offer and pay for it. The choices made here (intent,
 * seats, coupon) become the `choice` given to `usePurchase`, which returns the quoted amounts, the
 * payment methods and the `purchase` action. The intent lives in the address, while seats and
 * coupon are local state. Prices and the button text follow from these on each render.
 */
import { useRef, useState } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { useQuery, useRouter } from '@/core/router'
import { useRefreshOnReturn } from '@/core/use-changes'
import { Button } from '@/kit/actions/button'
import { StickyFooter, StickyFooterSpacer } from '@/kit/chrome/sticky-footer'
import { ErrorState } from '@/kit/feedback/error-state'
import { readAmount } from '@/kit/format/numbers'
import { scrollBehavior } from '@/kit/foundation/breakpoints'
import { Badge } from '@/kit/marks/badge'
import { BILLING_COPY } from '../billing-copy'
import { getBillingCycleLabel } from '../billing-cycles'
import { isCreditEligible } from '../coupons'
import { getTaxedListPrice } from '../plan-pricing'
import { type PurchaseIntent, resolvePurchaseUserCount } from '../purchase-intent'
import { readSubscription } from '../read-subscription'
import { isBlockedByQueue } from '../subscription'
import { getUnusedCoupons } from '../subscription-api'
import { useSubscription } from '../use-subscription'
import { CHECKOUT_COPY } from './checkout-copy'
import { CouponField, IntentField, SeatsField } from './choice-fields'
import { PaymentMethodChooser } from './payment-method-chooser'
import { PriceLines } from './price-lines'
import type { Offer } from './read-offer'
import { usePurchase } from './use-purchase'

interface CheckoutFormProps {
  offer: Offer
  intent: PurchaseIntent
  /** The coupon that was chosen in the shop. */
  presetCreditId: string | null
}

export function CheckoutForm({ offer, intent, presetCreditId }: CheckoutFormProps) {
  const { workspaceId, plan, cycle, currentStaff } = offer
  const router = useRouter()
  const query = useQuery()
  const { subscription, hasActiveSubscription } = useSubscription()
  // Not the whole offer: a part of it that fails on a line just woken up would take away a question.
  useRefreshOnReturn({ refresh: () => readSubscription(workspaceId).then(Boolean, () => false) })
  const methodSection = useRef<HTMLDivElement>(null)
  // Starts with a seat for each present colleague and at least one: 0 gives 1, 4 gives 4. Being
  // initial state, it does not follow later changes of `currentStaff`.
  const [seats, setSeats] = useState(Math.max(1, currentStaff))
  // Copied into state because a refused coupon makes the form read the list again.
  const [coupons, setCoupons] = useState(offer.coupons)
  // This is the wish, not the coupon in use; `creditId` below is what gets quoted and bought.
  const [wantedCreditId, setCreditId] = useState(presetCreditId)

  const isTeam = intent === 'team'
  // Most ways to the shop lead to a purchase without colleagues, and those who are there would lose their access.
  const isIntentOpen = currentStaff > 0 && !query.has('intent')
  // Quote, price lines and purchase all use this count rather than `seats`, since the intent has a
  // say in it.
  const userCount = resolvePurchaseUserCount(intent, seats)
  const fittingCoupons = coupons.filter((coupon) => isCreditEligible(coupon, plan.id, cycle))
  // A wanted coupon that is gone from the list or does not fit this plan and cycle becomes null,
  // so a preset from the shop is not sent along unchecked.
  const creditId = fittingCoupons.find(({ id }) => id === wantedCreditId)?.id ?? null

  const { amounts, isQuoting, amountsError, retryAmounts, hasInvoice, checkout, isBusy, canPurchase, purchase } =
    usePurchase({
      choice: { workspaceId, planId: plan.id, billingCycle: cycle, userCount, creditId },
      isBlockedByQueue: isBlockedByQueue(hasActiveSubscription ? subscription : null, offer.queued, plan),
      // The choice is dropped at once, so the next quote goes without the coupon. The list is then
      // read again; if that fails, the old one stays.
      onCouponRefused() {
        setCreditId(null)
        getUnusedCoupons(workspaceId).then(setCoupons, () => {})
      },
      // The optional call matters: the section is mounted only while there is an invoice.
      onMethodNeeded: () => methodSection.current?.scrollIntoView({ block: 'center', behavior: scrollBehavior() }),
    })
  // Until a quote arrives, the button shows a price worked out from the plan, cycle and user
  // count. No coupon enters that figure, so the amount can change once the quote is there.
  const payable = amounts ? readAmount(amounts.totalAmount) : getTaxedListPrice(plan, cycle, userCount)
  // A total of exactly 0 turns the button from paying into activating.
  const action = payable === 0 ? CHECKOUT_COPY.activateFree : CHECKOUT_COPY.pay(payable)

  return (
    <div className="flex flex-col gap-5">
      <div className="flex items-start justify-between gap-3 large-text:flex-col">
        <div className="min-w-0 text-body-sm text-ink-2">
          <h2 className="text-ink text-title-1">{plan.displayName}</h2>
          {isTeam && <p>{CHECKOUT_COPY.teamPlan}</p>}
          {hasActiveSubscription && <p>{CHECKOUT_COPY.startsLater}</p>}
        </div>
        <div className="flex gap-1.5 pt-1.5">
          <Badge variant="neutral">{getBillingCycleLabel(cycle)}</Badge>
          {isTeam && <Badge variant="neutral">{BILLING_COPY.team}</Badge>}
        </div>
      </div>
      {currentStaff > 0 && (
        <IntentField
          intent={isIntentOpen ? null : intent}
          onPick={(picked) => {
            // Copying the query keeps its other parameters. Once `intent` is in it, `isIntentOpen`
            // turns false and the purchase button is no longer held back by the open question.
            const kept = new URLSearchParams(query)
            kept.set('intent', picked)
            // `replace` adds no history entry, so going back leaves the checkout instead of
            // stepping through earlier picks.
            router.replace(`?${kept}`, { scroll: false })
          }}
          disabled={isBusy}
        />
      )}
      {isTeam && <SeatsField seats={seats} onChange={setSeats} currentStaff={currentStaff} disabled={isBusy} />}
      {fittingCoupons.length > 0 && (
        <CouponField coupons={fittingCoupons} creditId={creditId} onChange={setCreditId} disabled={isBusy} />
      )}
      <PriceLines offer={offer} userCount={userCount} amounts={amounts} isQuoting={isQuoting} payable={payable} />
      {amountsError !== undefined && (
        <ErrorState
          title={CHECKOUT_COPY.quoteFailedTitle}
          body={getErrorMessage(amountsError, CHECKOUT_COPY.quoteFailed)}
          onRetry={() => retryAmounts()}
        />
      )}
      {hasInvoice && (
        <div ref={methodSection}>
          <PaymentMethodChooser checkout={checkout} />
        </div>
      )}
      <StickyFooterSpacer className="h-16" />
      <StickyFooter>
        <Button size="lg" className="w-full" busy={isBusy} disabled={!canPurchase || isIntentOpen} onClick={purchase}>
          {isBusy ? CHECKOUT_COPY.working : action}
        </Button>
      </StickyFooter>
    </div>
  )
}
