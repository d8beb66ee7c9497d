import type { BillingCycle } from '@/core/workspace/subscription'
import { workspaceMembersApi } from '@/features/team/workspace-members-api'
import { isCycleAllowed } from '../billing-cycles'
import { readSubscription } from '../read-subscription'
import type { SubscriptionCoupon, SubscriptionPlan, SubscriptionTerm } from '../subscription'
import { getPlansOnSale, getUnusedCoupons } from '../subscription-api'
import { CHECKOUT_COPY } from './checkout-copy'

/** One plan for one cycle, with what bears on buying it. */
export interface Offer {
  workspaceId: string
  plan: SubscriptionPlan
  cycle: BillingCycle
  queued: SubscriptionTerm | null
  coupons: SubscriptionCoupon[]
  currentStaff: number
}

/** Only the plans must be read. `refusal` says why this plan cannot be bought so. */
export async function readOffer(
  workspaceId: string,
  planId: string,
  cycle: BillingCycle,
): Promise<Offer | { refusal: string }> {
  const [plans, current, coupons, members] = await Promise.all([
    getPlansOnSale(workspaceId),
    readSubscription(workspaceId).catch(() => null),
    getUnusedCoupons(workspaceId).catch(() => []),
    workspaceMembersApi.getWorkspaceUsers(workspaceId).catch(() => null),
  ])
  const plan = plans.find(({ id }) => id === planId)
  if (!plan) return { refusal: CHECKOUT_COPY.planNotSold }
  if (!isCycleAllowed(plan, cycle)) return { refusal: CHECKOUT_COPY.cycleNotSold }
  // Colleagues who could not be counted must not be left without seats by the number that is offered.
  const currentStaff = members?.filter(({ role }) => role !== 'owner').length ?? current?.subscription?.userCount ?? 0
  return { workspaceId, plan, cycle, queued: current?.reservedSubscription ?? null, coupons, currentStaff }
}
