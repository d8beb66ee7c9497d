/*
 * Lays the plans out as a grid of cards in their sales order, and decides which one is marked
 * popular and which button stands out. Whatever concerns a single plan, such as its quote and its
 * button label, is asked of the parent through callbacks, while the cycle and the intent are
 * passed to all cards alike.
 */
import type { BillingCycle } from '@/core/workspace/subscription'
import { cn } from '@/kit/foundation/cn'
import { sortSubscriptionPlans } from '../plan-pricing'
import type { PurchaseIntent } from '../purchase-intent'
import type { SubscriptionPlan } from '../subscription'
import { PlanCard, type PlanQuoteProps } from './plan-card'

interface PlanListProps {
  plans: SubscriptionPlan[]
  billingCycle?: BillingCycle
  purchaseIntent?: PurchaseIntent
  currentPlanId?: string | null
  canRepurchase?: boolean
  /** Without it the plans are there to look at. */
  onSelectPlan?: (plan: SubscriptionPlan) => void
  getPlanQuoteProps: (plan: SubscriptionPlan) => PlanQuoteProps | undefined
  getCtaLabel: (plan: SubscriptionPlan) => string
  /** When set, no other plan's button is primary. */
  primaryCtaPlanId?: string | null
}

/**
 * The spread of shared comes first in each card, then the plan's quote, then the props set by
 * name, so a later one wins where two overlap.
 */
export function PlanList({
  plans,
  currentPlanId,
  onSelectPlan,
  getPlanQuoteProps,
  getCtaLabel,
  primaryCtaPlanId,
  ...shared
}: PlanListProps) {
  const sorted = sortSubscriptionPlans(plans)
  const hasMiddle = sorted.length >= 3
  // With an even number the later of the two middle plans is taken: index 1 of three, index 2 of
  // four. Fewer than three plans have no popular one.
  const popular = hasMiddle ? sorted[Math.floor(sorted.length / 2)] : undefined
  // The parent's choice wins, then a lone plan, then the popular one. Two plans without a choice
  // from the parent leave both buttons secondary.
  const primaryId = primaryCtaPlanId || (sorted.length === 1 ? sorted[0] : popular)?.id
  return (
    <div
      className={cn(
        'grid grid-cols-1 gap-x-4 gap-y-6 squeezed:grid-cols-1 md:grid-cols-2',
        hasMiddle && 'lg:grid-cols-3',
      )}
    >
      {sorted.map((plan) => (
        <PlanCard
          key={plan.id}
          {...shared}
          {...getPlanQuoteProps(plan)}
          plan={plan}
          onSelect={onSelectPlan}
          isPopular={plan === popular}
          isCurrentPlan={plan.id === currentPlanId}
          ctaLabel={getCtaLabel(plan)}
          ctaVariant={plan.id === primaryId ? 'default' : 'secondary'}
        />
      ))}
    </div>
  )
}
