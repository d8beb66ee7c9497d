/*
 * Sells subscriptions to workspaces and reports on them: the current and reserved terms, the
 * history of changes, coupons, plans and price quotes. Stored terms and changes pass through the
 * answer functions, which turn instants into wire times and amounts into strings. A quote and a
 * purchase take the same choice, and a purchase is remembered under its idempotency key so that a
 * repeat gets the first result. Terms are moved on by advanceTerms, handed over as the area's
 * settleDue.
 */
import { z } from 'zod'
import { instantToWire } from '@/core/dates/tehran'
import { BILLING_CYCLES } from '@/features/billing/billing-cycles'
import {
  mapWorkspaceSubscriptionToSubscription,
  type SubscriptionCoupon,
  type SubscriptionHistoryItem,
  type SubscriptionPlan,
  type SubscriptionQuote,
  type SubscriptionTerm as TermAnswer,
  type WorkspaceSubscription,
} from '@/features/billing/subscription'
import { actOf } from '../books/act'
import { priceOf, purchaseSubscription, quotePurchase } from '../books/subscription-purchase'
import { advanceTerms, planNumbered } from '../books/subscription-terms'
import { json, ok, paginate } from '../platform/answers'
import { DAY } from '../platform/clock'
import { pageFields } from '../platform/input'
import { type Area, command, route } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import { accounts } from '../records/accounts'
import {
  allowedStaffCountOf,
  coupons,
  currentTermOf,
  type Plan,
  plans,
  purchaseAnswers,
  reservedTermOf,
  type SubscriptionChange,
  type SubscriptionTerm,
  subscriptionChanges,
  subscriptionTerms,
} from '../records/subscriptions'
import { wireOrNull } from './wire-times'

const MAX_SEATS = 500

const SUBSCRIPTION_COPY = { tooManySeats: 'برای این تعداد همکار با پشتیبانی تماس بگیرید.', gift: 'کوپن هدیه' }

/**
 * Takes the two record stamps off; everything else on the plan goes to the client.
 */
const planAnswer = ({ createdAt, updatedAt, ...plan }: Stored<Plan>): SubscriptionPlan => plan

/**
 * Accepts a missing term, so callers need no check of their own; no term or no matching plan gives
 * null.
 */
function planOf(store: Store, term: { planNumber: number } | null | undefined) {
  const plan = planNumbered(store, term?.planNumber)
  return plan ? planAnswer(plan) : null
}

/**
 * Gives null for a missing term, as when nothing is reserved. The final amount is worked out from
 * the total less the discount, not read from the term.
 */
function termAnswer(store: Store, term: Stored<SubscriptionTerm> | undefined): (TermAnswer & { id: string }) | null {
  if (!term) return null
  const { id, planNumber, status, billingCycle, userCount, autoRenew, totalAmount, discountAmount } = term
  return {
    id,
    planNumber,
    status,
    billingCycle,
    userCount,
    autoRenew,
    startDate: instantToWire(term.startsAt),
    lastPaymentDate: wireOrNull(term.paidAt),
    totalAmount: String(totalAmount),
    discountAmount: String(discountAmount),
    // What was paid, with the tax, as its invoice says.
    finalAmount: String(priceOf(totalAmount - discountAmount).totalAmount),
    plan: planOf(store, term),
  }
}

/**
 * Works with or without a current term; without one the numbers are zero and the dates null. For a
 * 30-day term with 12.5 days left it reports 13 days, as a started day counts whole, and 42
 * percent.
 */
function subscriptionAnswer(store: Store, workspaceId: string, now: number): WorkspaceSubscription {
  const term = currentTermOf(store, workspaceId)
  // Held at zero, because a term whose end has passed would otherwise give negative days and a
  // negative percentage.
  const timeLeft = term ? Math.max(0, term.endsAt - now) : 0
  const allowedStaffCount = allowedStaffCountOf(store, workspaceId)
  return {
    subscription: termAnswer(store, term),
    reservedSubscription: termAnswer(store, reservedTermOf(store, workspaceId)),
    plan: planOf(store, term),
    workspace: { mode: allowedStaffCount > 0 ? 'team' : 'solo', allowedStaffCount },
    daysRemaining: Math.ceil(timeLeft / DAY),
    remainingPercentage: term ? Math.min(100, Math.round((100 * timeLeft) / (term.endsAt - term.startsAt))) : 0,
    endDate: term ? instantToWire(term.endsAt) : null,
    isActive: term?.status === 'active',
  }
}

/**
 * The plan objects are filled only when the plan number changed, so a change of seats alone shows
 * both as null. The two plan ids are given either way. `before` may be missing, and then the
 * previous values are null.
 */
function changeAnswer(store: Store, change: Stored<SubscriptionChange>): SubscriptionHistoryItem {
  const { id, action, before, after, amount, notes } = change
  // The panel shows a change of plan wherever a plan is named.
  const [previousPlan = null, newPlan = null] =
    before?.planNumber === after.planNumber ? [] : [planOf(store, before), planOf(store, after)]
  // The performer's account may not be found; the entry is then shown without a name.
  const performer = store.get(accounts, change.performerId)
  return {
    id,
    action,
    createdAt: instantToWire(change.createdAt),
    previousPlanId: planOf(store, before)?.id ?? null,
    newPlanId: planOf(store, after)?.id ?? null,
    previousPlan,
    newPlan,
    previousUserCount: before?.userCount ?? null,
    newUserCount: after.userCount,
    previousStatus: before?.status ?? null,
    newStatus: after.status,
    performer: performer ? { firstName: performer.firstName, lastName: performer.lastName } : null,
    amount: amount === null ? null : String(amount),
    notes,
    subscription: termAnswer(store, store.get(subscriptionTerms, change.termId)),
  }
}

/**
 * Shared by quote and purchase, so that what is priced is described just like what is bought. From
 * 0 to 500 seats are accepted, and no creditId means no coupon.
 */
const choiceBody = z.object({
  workspaceId: z.string(),
  planId: z.string(),
  billingCycle: z.enum(BILLING_CYCLES),
  userCount: z.int().min(0).max(MAX_SEATS, SUBSCRIPTION_COPY.tooManySeats),
  creditId: z.string().nullable().default(null),
})

/**
 * A coupon given without a plan or billing cycle stores null for it. The workspace and `isUsed:
 * false` are set after the input, so the input cannot change them.
 */
export const giveCouponCommand = command(
  'give-coupon',
  {
    about: 'The platform gives the business a coupon for one purchase of a subscription.',
    input: z.object({
      title: z.string().max(100).default(SUBSCRIPTION_COPY.gift),
      value: z.int().min(1).max(100).default(20).describe('Percent.'),
      planId: z.string().optional(),
      billingCycle: z.enum(BILLING_CYCLES).optional(),
    }),
  },
  ({ store, workspace, input }) =>
    store.put(coupons, { planId: null, billingCycle: null, ...input, workspaceId: workspace.id, isUsed: false }),
)

export const subscriptionArea: Area = {
  routes: [
    route('GET /subscriptions/workspace/:workspaceId', { need: 'member' }, ({ store, now, workspace }) =>
      ok(subscriptionAnswer(store, workspace.id, now)),
    ),

    route(
      'GET /subscriptions/workspace/:workspaceId/history',
      { need: 'member', query: z.object(pageFields(10)) },
      ({ store, workspace, query }) => {
        // Turned round before paging, so that the first page starts with the change listed last.
        // toReversed makes a copy and leaves the listed array as it was.
        const changes = store.list(subscriptionChanges, { workspaceId: workspace.id }).toReversed()
        const { items, pagination } = paginate(changes, query)
        return ok({ history: items.map((change) => changeAnswer(store, change)), pagination })
      },
    ),

    route('GET /subscriptions/workspace/:workspaceId/credits', { need: 'member' }, ({ store, workspace }) =>
      ok({
        credits: store
          .list(coupons, { workspaceId: workspace.id })
          .map(({ workspaceId, createdAt, updatedAt, ...coupon }): SubscriptionCoupon => coupon),
      }),
    ),

    route('GET /subscriptions/plans', { need: 'member' }, ({ store }) =>
      ok({ plans: store.list(plans).map(planAnswer) }),
    ),

    route('POST /subscriptions/quote', { need: 'member', body: choiceBody }, ({ store, workspace, body }) => {
      // The workspace comes from the request's context and overrides the one in the body; the
      // purchase below does the same.
      const { price } = quotePurchase(store, { ...body, workspaceId: workspace.id })
      return ok({
        subtotalAmount: String(price.subtotalAmount),
        discountAmount: String(price.discountAmount),
        taxAmount: String(price.taxAmount),
        totalAmount: String(price.totalAmount),
      } satisfies SubscriptionQuote)
    }),

    route(
      'POST /subscriptions',
      { need: 'member', body: choiceBody.extend({ idempotencyKey: z.string().min(1).max(200) }) },
      (context) => {
        const { store, now, account, body } = context
        const [workspaceId, key] = [context.workspace.id, body.idempotencyKey]
        // The purchase runs only when this workspace has no answer under the key. It runs before
        // the answer is stored, so a purchase that throws leaves no answer behind and the key can
        // be tried again.
        const { result } =
          store.findUnique(purchaseAnswers, key, workspaceId) ??
          store.put(purchaseAnswers, {
            workspaceId,
            key,
            result: purchaseSubscription(actOf(context), { ...body, workspaceId }, account.id),
          })
        // Only a purchase that took effect at once carries the subscription along. It is read
        // after the purchase, so a repeated request gets the old result beside the subscription as
        // it stands now.
        if (!result.autoActivated) return ok(result)
        const subscription = mapWorkspaceSubscriptionToSubscription(subscriptionAnswer(store, workspaceId, now))
        return json(200, { success: true, data: result, subscription })
      },
    ),
  ],
  commands: [giveCouponCommand],
  settleDue: advanceTerms,
}
