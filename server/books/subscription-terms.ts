/*
 * Keeps the subscription terms of a workspace, with a history row for each change of them. A
 * granted term is active at once or, while another still runs, reserved; `advanceTerms` later
 * turns reserved into active and active into expired as their bounds pass. The term is put first
 * and the change noted after, because the history row takes its id and new state from the stored
 * term.
 */
import { CYCLE_LENGTH_DAYS } from '@/features/billing/billing-cycles'
import { DAY } from '../platform/clock'
import type { Store, Stored } from '../platform/store'
import { type Price, platformInvoices, type TermOrder } from '../records/platform-invoices'
import {
  coupons,
  currentTermOf,
  plans,
  reservedTermOf,
  type SubscriptionChange,
  type SubscriptionTerm,
  subscriptionChanges,
  subscriptionTerms,
  type TermState,
  TRIAL_PLAN_NUMBER,
} from '../records/subscriptions'
import type { Act } from './act'

const TRIAL_LENGTH = 30 * DAY
const TRIAL_STAFF_COUNT = 5

const TERMS_COPY = {
  queued: 'بعد از پایان اشتراک فعلی شروع می‌شود.',
  begun: 'اشتراکِ در صف شروع شد.',
  ended: 'دورهٔ اشتراک تمام شد.',
}

/**
 * Plans are looked up by their number as text. The result may be missing, so callers read it with
 * `?.`.
 */
export const planNumbered = (store: Store, planNumber: number | undefined) =>
  store.findUnique(plans, String(planNumber))

const stateOf = ({ planNumber, userCount, status }: TermState): TermState => ({ planNumber, userCount, status })

/** Adds a row to the subscription's history. */
export function noteChange(
  store: Store,
  before: TermState | undefined,
  term: Stored<SubscriptionTerm>,
  change: Pick<SubscriptionChange, 'action'> & Partial<SubscriptionChange> & { createdAt: number },
) {
  // `change` is spread last so that a caller's performer, amount or notes replace the nulls above
  // it.
  store.put(subscriptionChanges, {
    workspaceId: term.workspaceId,
    termId: term.id,
    before: before ? stateOf(before) : null,
    after: stateOf(term),
    performerId: null,
    amount: null,
    notes: null,
    ...change,
  })
}

/** With room for colleagues, so that a new owner can describe the whole business before paying. */
export function startTrial(store: Store, workspaceId: string, now: number) {
  const term = store.put(subscriptionTerms, {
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
  noteChange(store, undefined, term, { action: 'created', createdAt: now })
}

/**
 * On the same plan only the seat count is compared, so a new billing cycle alone is still a
 * renewal. Between plans the monthly base price decides, whatever cycle was bought: 200,000 to
 * 300,000 is an upgrade. Equal prices count as a downgrade, and a plan that is not found counts as
 * 0.
 */
function actionOf(store: Store, before: TermState | undefined, after: TermState) {
  if (!before) return 'created'
  if (before.planNumber === after.planNumber)
    return before.userCount === after.userCount ? 'renewed' : 'user_count_changed'
  const priceOf = ({ planNumber }: TermState) => planNumbered(store, planNumber)?.basePriceMonthly ?? 0
  return priceOf(after) > priceOf(before) ? 'upgraded' : 'downgraded'
}

/** Starts a term that is paid for, or queues it behind the running one, and spends its coupon. */
export function grantTerm(
  { store, now }: Act,
  workspaceId: string,
  order: TermOrder,
  price: Price,
  invoiceId?: string,
) {
  const { planNumber, billingCycle, userCount, couponId, buyerId } = order
  const current = currentTermOf(store, workspaceId)
  const queued = reservedTermOf(store, workspaceId)
  // One that cost nothing gives way.
  if (queued?.totalAmount === 0) {
    const withdrawn = store.put(subscriptionTerms, { ...queued, status: 'cancelled' })
    noteChange(store, queued, withdrawn, { action: 'cancelled', performerId: buyerId, createdAt: now })
  }
  // With a current term that ends in 10 days, the new one starts in 10 days and is reserved.
  // Without one, or with one whose end has passed, `Math.max` gives `now` and the term is active
  // at once.
  const startsAt = Math.max(now, current?.endsAt ?? now)
  const isQueued = startsAt > now
  const term = store.put(subscriptionTerms, {
    workspaceId,
    planNumber,
    billingCycle,
    userCount,
    status: isQueued ? 'reserved' : 'active',
    autoRenew: false,
    startsAt,
    endsAt: startsAt + CYCLE_LENGTH_DAYS[billingCycle] * DAY,
    paidAt: invoiceId ? now : null,
    totalAmount: price.subtotalAmount,
    discountAmount: price.discountAmount,
    invoiceId,
  })
  const coupon = store.get(coupons, couponId)
  // From here on `couponPercentOf` in the purchase module refuses this coupon as used.
  if (coupon) store.put(coupons, { ...coupon, isUsed: true })
  // The comparison is with the running term even when the new one is only queued behind it.
  noteChange(store, current, term, {
    action: actionOf(store, current, term),
    performerId: buyerId,
    amount: price.totalAmount,
    notes: isQueued ? TERMS_COPY.queued : null,
    createdAt: now,
  })
  return term
}

/** Begins and ends the terms whose time has come. */
export function advanceTerms(store: Store, workspaceId: string, now: number) {
  for (let term of store.list(subscriptionTerms, { workspaceId })) {
    // Replaces the loop's `term`, so that the checks below see the new status. One pass can thus
    // do both steps: a reserved term from day 10 to day 40, first looked at on day 50, becomes
    // active and then expired. The history rows carry days 10 and 40, not the day of the call.
    const become = (status: 'active' | 'expired', createdAt: number, notes: string) => {
      const before = term
      term = store.put(subscriptionTerms, { ...term, status })
      noteChange(store, before, term, { action: 'status_changed', notes, createdAt })
    }
    if (term.status === 'reserved' && now >= term.startsAt) {
      become('active', term.startsAt, TERMS_COPY.begun)
      // The invoice of a queued term is settled when the term begins, dated to its start and not
      // to `now`.
      const invoice = store.get(platformInvoices, term.invoiceId)
      if (invoice) store.put(platformInvoices, { ...invoice, status: 'SETTLED', settledAt: term.startsAt })
    }
    if (term.status === 'active' && now >= term.endsAt) become('expired', term.endsAt, TERMS_COPY.ended)
  }
}
