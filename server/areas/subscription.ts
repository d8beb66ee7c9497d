import { instantToWire } from '@/core/dates/tehran'
import type { SentSubscriptionTerm, SubscriptionPlan, WorkspaceSubscription } from '@/features/billing/subscription'
import { ok } from '../platform/answers'
import { DAY } from '../platform/clock'
import { type Area, route } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import {
  allowedStaffCountOf,
  currentTermOf,
  plans,
  type SubscriptionTerm,
  subscriptionTerms,
  TRIAL_PLAN_NUMBER,
} from '../records/subscriptions'

const TRIAL_LENGTH = 30 * DAY
const TRIAL_STAFF_COUNT = 5

/** With room for colleagues, so that a new owner can describe the whole business before paying. */
export function startTrial(store: Store, workspaceId: string, now: number) {
  store.put(subscriptionTerms, {
    workspaceId,
    planNumber: TRIAL_PLAN_NUMBER,
    status: 'active',
    billingCycle: 'monthly',
    userCount: TRIAL_STAFF_COUNT,
    autoRenew: false,
    startsAt: now,
    endsAt: now + TRIAL_LENGTH,
    paidAt: null,
    totalAmount: 0,
    discountAmount: 0,
  })
}

function planOf(store: Store, term: SubscriptionTerm | undefined): SubscriptionPlan | null {
  const stored = term && store.findUnique(plans, String(term.planNumber))
  if (!stored) return null
  const { createdAt, updatedAt, ...plan } = stored
  return plan
}

function termAnswer(
  store: Store,
  term: Stored<SubscriptionTerm> | undefined,
): (SentSubscriptionTerm & { id: string }) | null {
  if (!term) return null
  const { id, planNumber, status, billingCycle, userCount, autoRenew, startsAt, paidAt, totalAmount, discountAmount } =
    term
  return {
    id,
    planNumber,
    status,
    billingCycle,
    userCount,
    autoRenew,
    startDate: instantToWire(startsAt),
    lastPaymentDate: paidAt === null ? null : instantToWire(paidAt),
    totalAmount: String(totalAmount),
    discountAmount: String(discountAmount),
    finalAmount: String(totalAmount - discountAmount),
    plan: planOf(store, term),
  }
}

export const subscriptionArea: Area = {
  routes: [
    route('GET /subscriptions/workspace/:workspaceId', { need: 'member' }, ({ store, now, workspace }) => {
      const term = currentTermOf(store, workspace.id)
      const [reserved] = store.list(subscriptionTerms, { workspaceId: workspace.id, status: 'reserved' })
      const timeLeft = term ? Math.max(0, term.endsAt - now) : 0
      const allowedStaffCount = allowedStaffCountOf(store, workspace.id)
      return ok({
        subscription: termAnswer(store, term),
        reservedSubscription: termAnswer(store, reserved),
        plan: planOf(store, term),
        workspace: { mode: allowedStaffCount > 0 ? 'team' : 'solo', allowedStaffCount },
        daysRemaining: Math.ceil(timeLeft / DAY),
        remainingPercentage: term ? Math.min(100, Math.round((100 * timeLeft) / (term.endsAt - term.startsAt))) : 0,
        endDate: term ? instantToWire(term.endsAt) : null,
        isActive: term?.status === 'active',
      } satisfies WorkspaceSubscription<SentSubscriptionTerm>)
    }),
  ],

  settleDue(store, workspaceId, now) {
    for (const term of store.list(subscriptionTerms, { workspaceId })) {
      let { status } = term
      if (status === 'reserved' && now >= term.startsAt) status = 'active'
      if (status === 'active' && now >= term.endsAt) status = 'expired'
      if (status !== term.status) store.put(subscriptionTerms, { ...term, status })
    }
  },
}
