/*
 * Gathers what the shop offers one workspace and keeps the two choices made there: the cycle and
 * the applied coupon. Plans, coupons and the subscription are read separately, and the rest is
 * derived from them on each render, so a choice that no longer fits is replaced or dropped. An
 * applied coupon leads to a quote for its plan, which `quoteOf` hands to that plan's card.
 * `selectPlan` ends the path by carrying the choices to the checkout in the query.
 */
import { useState } from 'react'
import { useRouter } from '@/core/router'
import { QUEUED_SUBSCRIPTION } from '@/core/shared-copy'
import { showErrorToast } from '@/core/toast'
import { useRefreshOnReturn } from '@/core/use-changes'
import { useRead } from '@/core/use-read'
import { refreshGlobalData } from '@/core/workspace/session-loading'
import type { BillingCycle } from '@/core/workspace/subscription'
import { getDefaultBillingCycleForPlans, getUnionBillingCycles, isCycleAllowed } from '../billing-cycles'
import { CHECKOUT_PATH } from '../billing-paths'
import { isCreditEligible, resolveCreditSelection } from '../coupons'
import { getTaxedListPrice, isPurchaseFree } from '../plan-pricing'
import { type PurchaseIntent, resolvePurchaseUserCount } from '../purchase-intent'
import { readSubscription } from '../read-subscription'
import {
  holdsItsPlace,
  isBlockedByQueue,
  type SubscriptionCoupon,
  type SubscriptionPlan,
  type SubscriptionQuoteRequest,
} from '../subscription'
import { getPlansOnSale, getUnusedCoupons } from '../subscription-api'
import { useDebouncedQuote } from '../use-debounced-quote'
import { useSubscription } from '../use-subscription'
import type { PlanQuoteProps } from './plan-card'
import { SHOP_COPY } from './shop-copy'

/** A failed read counts as no coupons. */
function useWorkspaceCoupons(workspaceId: string | null) {
  const { status, data, reload } = useRead(getUnusedCoupons, workspaceId)
  return {
    credits: status === 'failed' ? [] : (data ?? []),
    isLoading: workspaceId !== null && status === 'loading',
    refreshCredits: reload,
  }
}

/**
 * Both ids are optional, since they are present just while a coupon is applied and still fits.
 */
interface CouponChoice extends Pick<SubscriptionQuoteRequest, 'billingCycle' | 'userCount'> {
  workspaceId: string | null
  planId?: string
  creditId?: string
}

/** Without a coupon the cards show list prices, and nothing is asked. */
function useSubscriptionQuote({ workspaceId, planId, billingCycle, userCount, creditId }: CouponChoice) {
  return useDebouncedQuote(
    workspaceId && planId && creditId ? { workspaceId, planId, billingCycle, userCount, creditId } : null,
  )
}

/** What is on offer to one workspace and what is chosen of it. Its screen takes the workspace as its key. */
export function useShop(workspaceId: string | null, intent: PurchaseIntent) {
  const router = useRouter()
  const plansRead = useRead(getPlansOnSale, workspaceId)
  const subscriptionRead = useRead(readSubscription, workspaceId)
  useRefreshOnReturn(subscriptionRead)
  const coupons = useWorkspaceCoupons(workspaceId)
  const { subscription, hasActiveSubscription } = useSubscription()

  const plans = plansRead.data ?? []
  const running = hasActiveSubscription ? subscription : null
  // A reservation counts while a subscription is running, and then if it still holds its place. In
  // other cases `queued` is null and blocks nothing.
  const reserved = running && subscriptionRead.data?.reservedSubscription
  const queued = reserved && holdsItsPlace(reserved) ? reserved : null
  // The subscription names its plan by number, the cards by id. The result is undefined if the
  // running plan is no longer on sale.
  const currentPlanId = plans.find(({ planNumber }) => planNumber === running?.planNumber)?.id
  const userCount = resolvePurchaseUserCount(intent, subscription?.userCount ?? 1)

  const cycles = getUnionBillingCycles(plans)
  // What was asked for is kept apart from what is shown. If 'monthly' is asked but the plans offer
  // no such cycle, `cycle` falls back to the default for these plans, and no effect is needed to
  // correct the state.
  const [askedCycle, setCycle] = useState<BillingCycle>('monthly')
  const cycle = cycles.some(({ value }) => value === askedCycle)
    ? askedCycle
    : getDefaultBillingCycleForPlans(plans, currentPlanId)

  const [applied, setApplied] = useState<{ creditId: string; planId: string } | null>(null)
  const coupon = coupons.credits.find(({ id }) => id === applied?.creditId)
  const couponPlan = plans.find(({ id }) => id === applied?.planId)
  // The coupon and its plan must both still be listed and agree with the cycle shown. Moving to a
  // cycle that the coupon does not cover therefore ends it, as does a failed read of the coupons,
  // which empties their list.
  const holds =
    coupon && couponPlan && isCreditEligible(coupon, couponPlan.id, cycle) && isCycleAllowed(couponPlan, cycle)
  // Setting state during render makes React draw again at once, before the children. The condition
  // is false on that next pass, so this cannot loop.
  if (applied && !holds) setApplied(null)

  // Spreading a falsy value adds nothing, so without a fitting coupon both ids are missing and the
  // request is null.
  const { quote, isQuoting } = useSubscriptionQuote({
    workspaceId,
    billingCycle: cycle,
    userCount,
    ...(holds && applied),
  })

  // A second tap on the applied coupon removes it. Otherwise the coupon's own cycle, or the shown
  // one if it has none, decides which plans have a price to lower.
  function toggleCoupon(tapped: SubscriptionCoupon) {
    if (tapped.id === applied?.creditId) return setApplied(null)
    const term = tapped.billingCycle || cycle
    // The plan in use may be a free trial, which has no price to lower and only one term.
    const priced = plans.filter((plan) => isCycleAllowed(plan, term) && !isPurchaseFree(plan, term, intent))
    // The plan that already has a coupon comes first, then the plan in use. If that one is not
    // among the priced plans, the first priced plan stands in.
    const preferred = priced.find(({ id }) => id === (applied?.planId ?? currentPlanId)) ?? priced[0]
    const selection = resolveCreditSelection(tapped, plans, preferred?.id, cycle)
    if (!selection) return void showErrorToast(SHOP_COPY.couponUnfit)
    // The coupon and its cycle are set together. Were the new coupon drawn with the old cycle, the
    // check above could drop it straight away.
    setApplied({ creditId: tapped.id, planId: selection.planId })
    setCycle(selection.billingCycle)
  }

  function quoteOf(plan: SubscriptionPlan): PlanQuoteProps | undefined {
    // A quote belongs to one plan, so the other cards get undefined.
    if (plan.id !== applied?.planId) return
    return {
      quotedTotalAmount: quote?.totalAmount,
      originalTotalAmount: getTaxedListPrice(plan, cycle, userCount),
      isQuotingPrice: isQuoting,
      quotedStaffCount: quote || isQuoting ? userCount : 0,
    }
  }

  // A plan blocked by the queue ends here with a toast. Otherwise a monthly team purchase gives
  // `planId=…&billingCycle=monthly&intent=team`.
  function selectPlan(plan: SubscriptionPlan) {
    if (isBlockedByQueue(running, queued, plan)) return void showErrorToast(QUEUED_SUBSCRIPTION)
    const query = new URLSearchParams({ planId: plan.id, billingCycle: cycle })
    if (intent === 'team') query.set('intent', intent)
    // The chosen plan may differ from the one the coupon was applied to, so the fit is checked
    // again for this plan.
    if (coupon && isCreditEligible(coupon, plan.id, cycle)) query.set('creditId', coupon.id)
    router.push(`${CHECKOUT_PATH}?${query}`)
  }

  // The workspace's shared data comes first, then plans and coupons side by side, and the
  // subscription last. A rejection at one step leaves out the steps after it.
  async function refresh() {
    await refreshGlobalData(workspaceId)
    await Promise.all([plansRead.reload(), coupons.refreshCredits()])
    await subscriptionRead.refresh()
  }

  // `Boolean(queued)` is needed because with neither a queued nor a running subscription both
  // numbers are undefined and would count as equal.
  const isSamePlanQueued = Boolean(queued) && queued?.planNumber === running?.planNumber
  return {
    plansRead,
    plans,
    plansOfCycle: plans.filter((plan) => isCycleAllowed(plan, cycle)),
    currentPlanId,
    canRepurchase: !isSamePlanQueued,
    isOtherPlanQueued: Boolean(queued) && !isSamePlanQueued,
    cycles,
    cycle,
    setCycle,
    coupons,
    applied,
    toggleCoupon,
    quoteOf,
    selectPlan,
    refresh,
  }
}
