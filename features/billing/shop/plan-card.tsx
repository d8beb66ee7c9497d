/*
 * Draws one subscription plan as a card with its name, price, features and buy button. The price
 * has three states: a placeholder while a quote is on its way, the quoted amount once there is
 * one, and otherwise the list price of the chosen cycle. The line under the price has to match
 * that state, because a list price leaves the seats out while a quote may include them. The card
 * keeps no state and passes its plan to onSelect when the button is pressed.
 */
import { Check } from 'lucide-react'
import { useId } from 'react'
import type { BillingCycle } from '@/core/workspace/subscription'
import { Button } from '@/kit/actions/button'
import { Card } from '@/kit/containers/card'
import { Skeleton } from '@/kit/feedback/skeleton'
import { Amount } from '@/kit/format/amount'
import { formatToman, readAmount } from '@/kit/format/numbers'
import { cn } from '@/kit/foundation/cn'
import { Badge } from '@/kit/marks/badge'
import { BILLING_COPY, joinParts } from '../billing-copy'
import { getBillingCycleLabel } from '../billing-cycles'
import { getCycleBasePrice, getCycleStaffPrice, getYearlyComparisonPrice, isPurchaseFree } from '../plan-pricing'
import type { PurchaseIntent } from '../purchase-intent'
import type { SubscriptionPlan } from '../subscription'
import { parsePlanFeatures } from './plan-features'
import { SHOP_COPY } from './shop-copy'

/** Of the plan that a coupon applies to. */
export interface PlanQuoteProps {
  /**
   * The amount stays text, as in the server's answer, and that matters: "0" is truthy and counts
   * as a quote, while null or an empty text means there is none.
   */
  quotedTotalAmount?: string | null
  /**
   * The price before the coupon. When it is null or missing, the plan's base price for the cycle
   * is compared instead.
   */
  originalTotalAmount?: number | null
  isQuotingPrice?: boolean
  /** The colleagues whose seats are in the price shown; 0 when that is a list price. */
  quotedStaffCount?: number
}

interface PlanCardProps extends PlanQuoteProps {
  plan: SubscriptionPlan
  onSelect: (plan: SubscriptionPlan) => void
  isPopular?: boolean
  billingCycle?: BillingCycle
  purchaseIntent?: PurchaseIntent
  isCurrentPlan?: boolean
  /**
   * Matters only for the current plan, whose button is locked when this is false.
   */
  canRepurchase?: boolean
  ctaLabel: string
  ctaVariant: 'default' | 'secondary'
}

/**
 * The browser's own line of the s element would run through everything inside it. It is switched
 * off and drawn again on the first child of Amount alone, while the s element keeps its meaning of
 * a price that no longer holds.
 */
function StruckPrice({ value, unit }: { value: number; unit?: null }) {
  return (
    <s className="no-underline">
      <Amount size="sm" tone="muted" value={value} unit={unit} className="*:first:line-through" />
    </s>
  )
}

/**
 * Zero is written as the word for free, both for a list price and for a coupon that covers the
 * whole cost.
 */
const MainPrice = ({ value }: { value: number }) =>
  value === 0 ? (
    <span className="font-extrabold text-display">{BILLING_COPY.free}</span>
  ) : (
    <Amount size="hero" value={value} />
  )

function PlanPrice({ plan, cycle, quote }: { plan: SubscriptionPlan; cycle: BillingCycle; quote: PlanQuoteProps }) {
  const base = getCycleBasePrice(plan, cycle)
  // This comes before the test for a quote, so an amount from an earlier quote is not shown while
  // a new one is being fetched.
  if (quote.isQuotingPrice) return <Skeleton className="my-1.5 h-9 w-44" />
  if (quote.quotedTotalAmount) {
    // A quote of "88000" against an original of 176000 shows 88000 with 176000 struck through. If
    // the quote is not lower, it stands alone. The ?? keeps an original of 0 as it is, and then
    // nothing is struck through.
    const [quoted, before] = [readAmount(quote.quotedTotalAmount), quote.originalTotalAmount ?? base]
    return (
      <>
        {before > 0 && quoted < before && <StruckPrice value={before} />}
        <MainPrice value={quoted} />
      </>
    )
  }
  // Only the yearly cycle has something to compare with. A year at 2000 beside months of 200 shows
  // 2400 struck through, and a null from the comparison leaves the base price by itself.
  const twelveMonths = cycle === 'yearly' ? getYearlyComparisonPrice(plan) : null
  return (
    <>
      <MainPrice value={base} />
      {twelveMonths && <StruckPrice value={twelveMonths} unit={null} />}
    </>
  )
}

/**
 * quotedStaffCount is taken out by name because the line under the price needs it, and the
 * remaining quote fields travel on to PlanPrice as one object. A popular plan that is also the
 * current one keeps its ring but gives up the popular badge, so that the two badges do not
 * compete.
 */
export function PlanCard({
  plan,
  onSelect,
  isPopular = false,
  billingCycle = 'monthly',
  purchaseIntent = 'solo',
  isCurrentPlan = false,
  canRepurchase = true,
  ctaLabel,
  ctaVariant,
  quotedStaffCount = 0,
  ...quote
}: PlanCardProps) {
  // The name labels the card and also describes its button, because several cards may carry the
  // same button text and a screen reader needs to tell them apart.
  const nameId = useId()
  const isTeam = purchaseIntent === 'team'
  // Shown to teams only while no seats are in the price. Once quotedStaffCount is above 0, the
  // seats are already paid for in the amount, and naming their price again would suggest an extra
  // charge.
  const staffPrice = getCycleStaffPrice(plan, billingCycle)
  // Repeated features are dropped when the list is rendered, since the text of a feature is also
  // its React key and keys have to be unique.
  const features = parsePlanFeatures(plan.description)
  const cycleLabel = getBillingCycleLabel(billingCycle)
  // A locked card disables the button and replaces its label with the one for the current
  // subscription. Other plans are not locked by canRepurchase.
  const isLocked = isCurrentPlan && !canRepurchase
  // For a team the list price covers the base alone, so the line says so next to the cycle. A solo
  // buyer pays no seats and sees just the cycle.
  const listed = isTeam ? SHOP_COPY.basePriceFor(cycleLabel) : cycleLabel

  return (
    <Card
      role="group"
      aria-labelledby={nameId}
      className={cn('relative overflow-visible px-5', isPopular && 'ring-[1.5px] ring-ink')}
    >
      {isPopular && !isCurrentPlan && (
        <Badge className="absolute inset-x-0 -top-3 mx-auto bg-action text-on-action">{SHOP_COPY.popular}</Badge>
      )}
      <div className="flex flex-wrap items-center gap-2">
        <h2 id={nameId} className="me-auto text-title-2">
          {plan.displayName}
        </h2>
        {isCurrentPlan && <Badge variant="success">{BILLING_COPY.currentSubscription}</Badge>}
        {isPurchaseFree(plan, billingCycle, purchaseIntent) && <Badge variant="neutral">{SHOP_COPY.limited}</Badge>}
      </div>
      <div className="-mt-2">
        <div aria-live="polite" className="flex min-h-13 flex-wrap items-baseline gap-x-3">
          <PlanPrice plan={plan} cycle={billingCycle} quote={quote} />
        </div>
        <p className="text-body-sm text-ink-2">
          {quotedStaffCount > 0 ? joinParts(cycleLabel, BILLING_COPY.staffCount(quotedStaffCount)) : listed}
        </p>
        {isTeam && quotedStaffCount === 0 && (
          <p className="font-medium text-body-sm">
            {SHOP_COPY.perStaff(staffPrice ? formatToman(staffPrice) : BILLING_COPY.free)}
          </p>
        )}
      </div>
      {isTeam && <p className="border-t pt-3 text-caption text-ink-2">{SHOP_COPY.seatsNext}</p>}
      {features.length > 0 && (
        <div className="flex flex-col gap-1.5">
          <h3 className="font-semibold text-caption text-ink-2">{SHOP_COPY.features}</h3>
          <ul className="flex flex-col gap-1.5 text-body-sm">
            {[...new Set(features)].map((feature) => (
              <li key={feature} className="flex gap-2">
                <Check aria-hidden strokeWidth={2} className="mt-1 size-4 shrink-0 text-success" />
                {feature}
              </li>
            ))}
          </ul>
        </div>
      )}
      <Button
        size="lg"
        variant={ctaVariant}
        className="mt-auto w-full"
        disabled={isLocked}
        aria-describedby={nameId}
        onClick={() => onSelect(plan)}
      >
        {isLocked ? BILLING_COPY.currentSubscription : ctaLabel}
      </Button>
    </Card>
  )
}
