/*
 * Shows the coupons a workspace can use as a row of cards that scrolls sideways, each with its
 * title, terms, percentage and one button. The section holds no state: the parent passes the
 * coupons and the selected id, and hears of a press through one callback. The section works out
 * the labels of plan and cycle and hands them to the cards, which need not know the plans.
 */
import { Tag } from 'lucide-react'
import { useId } from 'react'
import { toPersianDigits } from '@/core/digits'
import { Button } from '@/kit/actions/button'
import { Card } from '@/kit/containers/card'
import { Skeleton } from '@/kit/feedback/skeleton'
import { cn } from '@/kit/foundation/cn'
import { SectionHeader } from '@/kit/lists/section-header'
import { IconCircle } from '@/kit/marks/icon-circle'
import { joinParts } from '../billing-copy'
import { getCreditBillingCycleLabel, getCreditPlanLabel } from '../coupons'
import type { SubscriptionCoupon, SubscriptionPlan } from '../subscription'
import { SHOP_COPY } from './shop-copy'

/**
 * The placeholders and the cards share this width, so the row does not change its measure when the
 * coupons arrive. Without shrink-0 the flex row would squeeze the cards to fit instead of
 * scrolling, and 85vw leaves room on a phone for the edge of the next card.
 */
const IN_ROW = 'w-[85vw] max-w-80 shrink-0 snap-start sm:w-70'

interface CouponCardProps {
  credit: SubscriptionCoupon
  planLabel: string | null
  billingCycleLabel: string | null
  isSelected?: boolean
  /**
   * Called with the same coupon for applying and for removing. The card changes only the label and
   * look of its button, so the receiver has to work out from its own selection which of the two is
   * meant.
   */
  onSelect: (credit: SubscriptionCoupon) => void
  className?: string
}

function CouponCard({
  credit,
  planLabel,
  billingCycleLabel,
  isSelected = false,
  onSelect,
  className,
}: CouponCardProps) {
  // Two coupons may carry the same title, so the id comes from useId and not from the text. It
  // gives the group its accessible name.
  const titleId = useId()
  // Either label may be null, as for a coupon that is not bound to a plan or a cycle. When nothing
  // is left to join, the line of terms is not rendered.
  const terms = joinParts(planLabel, billingCycleLabel)
  return (
    <Card
      size="sm"
      role="group"
      aria-labelledby={titleId}
      className={cn('px-4', isSelected && 'ring-[1.5px] ring-ink', className)}
    >
      <div className="flex min-h-13 items-center gap-3 large-text:flex-wrap">
        <IconCircle section="money" className="bg-(--sec-soft) text-(--sec-ink)">
          <Tag />
        </IconCircle>
        <div className="min-w-0 flex-1 large-text:basis-full">
          <p id={titleId} className="truncate font-semibold large-text:whitespace-normal">
            {credit.title}
          </p>
          {terms && <p className="text-body-sm text-ink-2">{terms}</p>}
        </div>
        <span className="font-extrabold text-title-2">{toPersianDigits(credit.value)}٪</span>
      </div>
      <Button
        size="sm"
        variant={isSelected ? 'neutral' : 'tonal'}
        className="mt-auto w-full"
        onClick={() => onSelect(credit)}
      >
        {isSelected ? SHOP_COPY.removeCoupon : SHOP_COPY.applyCoupon}
      </Button>
    </Card>
  )
}

interface ActiveCreditsSectionProps {
  credits: SubscriptionCoupon[]
  plans: SubscriptionPlan[]
  /**
   * At most the coupon with this id is drawn as selected. Null or a missing value leaves all of
   * them unselected.
   */
  selectedCreditId?: string | null
  isLoading?: boolean
  onSelectCredit: (credit: SubscriptionCoupon) => void
}

/**
 * While loading, two placeholders stand in a row that cannot be scrolled, even if coupons were
 * passed. Afterwards a single coupon fills the width, and two or more get the fixed width that
 * makes them scroll and snap.
 */
export function ActiveCreditsSection({
  credits,
  plans,
  selectedCreditId,
  isLoading = false,
  onSelectCredit,
}: ActiveCreditsSectionProps) {
  // The heading goes too, so a workspace without coupons sees no empty section. During loading the
  // list may be empty as well, so isLoading has to be tested first or the placeholders would not
  // appear.
  if (!isLoading && credits.length === 0) return null
  return (
    <section className="flex flex-col gap-1">
      <SectionHeader title={SHOP_COPY.coupons} />
      <div
        className={cn(
          'no-scrollbar -mx-4 flex snap-x scroll-px-4 gap-3 px-4 py-1',
          isLoading ? 'overflow-hidden' : 'overflow-x-auto',
        )}
      >
        {isLoading
          ? [0, 1].map((place) => <Skeleton key={place} className={cn('h-33 rounded-card', IN_ROW)} />)
          : credits.map((credit) => (
              <CouponCard
                key={credit.id}
                credit={credit}
                planLabel={getCreditPlanLabel(credit, plans)}
                billingCycleLabel={getCreditBillingCycleLabel(credit)}
                isSelected={credit.id === selectedCreditId}
                onSelect={onSelectCredit}
                className={credits.length > 1 ? IN_ROW : 'w-full'}
              />
            ))}
      </div>
    </section>
  )
}
