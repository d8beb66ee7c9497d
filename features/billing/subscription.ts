import type { BillingCycle, Subscription, SubscriptionStatus } from '@/core/workspace/subscription'
import type { WorkspaceSeats } from '@/core/workspace/workspace'
import { readAmount } from '@/kit/format/numbers'

/** Whole toman. */
type Money = string | number

export interface SubscriptionPlan {
  id: string
  planNumber: number
  name: string
  displayName: string
  /** The plan's features, written as {"one","another"}. Any other text holds none. */
  description: string
  sortOrder: number
  isActive: boolean
  basePriceMonthly: Money
  basePriceSixMonths: Money
  basePriceYearly: Money
  pricePerStaffMonthly: Money
  pricePerStaffSixMonths: Money
  pricePerStaffYearly: Money
  /** Missing or empty means every cycle. */
  allowedBillingCycles?: BillingCycle[]
  /** Wins over `allowedBillingCycles` for each cycle it names. */
  billingCycleAvailability?: Partial<Record<BillingCycle, { allowed: boolean }>>
}

export interface SubscriptionTerm {
  planNumber: number
  status: SubscriptionStatus
  billingCycle: BillingCycle
  /** Staff members paid for; 0 is the owner alone. */
  userCount: number
  autoRenew: boolean
  startDate: string
  lastPaymentDate?: string | null
  totalAmount: string
  discountAmount: string
  finalAmount: string
  notes?: string | null
  /** Only on a queued term. */
  plan?: { displayName: string } | null
}

type TermAmount = 'totalAmount' | 'discountAmount' | 'finalAmount'

/** A term as the server sends it: any of its amounts may be missing. */
export type SentSubscriptionTerm = Omit<SubscriptionTerm, TermAmount> & Partial<Record<TermAmount, string | null>>

export interface WorkspaceSubscription<Term = SubscriptionTerm> {
  subscription: Term | null
  /** A term bought ahead, which starts when the current one ends. */
  reservedSubscription: Term | null
  plan: SubscriptionPlan | null
  workspace?: WorkspaceSeats
  daysRemaining: number
  /** From 0 to 100. */
  remainingPercentage: number
  /** Null without a term. */
  endDate: string | null
  isActive: boolean
}

/** A percent discount for one purchase. The API calls it a credit; it has nothing to do with customer credit. */
export interface SubscriptionCoupon {
  id: string
  title: string
  value: number
  /** When set, the coupon holds for this plan only. */
  planId?: string | null
  /** When set, the coupon holds for this cycle only. */
  billingCycle?: BillingCycle | null
  isUsed: boolean
}

export interface SubscriptionHistoryItem<Term = SubscriptionTerm> {
  id: string
  /** "created", "upgraded", "downgraded", "renewed", "cancelled", "user_count_changed", or one the panel doesn't know. */
  action: string
  createdAt: string
  previousPlanId: string | null
  newPlanId: string | null
  previousPlan: { displayName: string } | null
  newPlan: { displayName: string } | null
  previousUserCount: number | null
  newUserCount: number | null
  previousStatus: SubscriptionStatus | null
  newStatus: SubscriptionStatus | null
  performer: { firstName: string | null; lastName: string | null } | null
  amount?: string | null
  notes?: string | null
  subscription?: Term | null
}

export interface SubscriptionHistoryResponse<Term = SubscriptionTerm> {
  history: SubscriptionHistoryItem<Term>[]
  pagination: { total: number }
}

export interface SubscriptionQuoteRequest {
  workspaceId: string
  planId: string
  billingCycle: BillingCycle
  /** 0 for working alone. */
  userCount: number
  /** A coupon's id. */
  creditId: string | null
}

export interface SubscriptionQuote {
  subtotalAmount: string
  discountAmount: string
  taxAmount: string
  /** What is to be paid. */
  totalAmount: string
}

export interface CreateSubscriptionRequest extends SubscriptionQuoteRequest {
  idempotencyKey: string
}

/** Either flag means that nothing is left to pay; without both, `invoiceId` names the invoice to pay. */
export interface CreateSubscriptionResult {
  settled: boolean
  autoActivated: boolean
  invoiceId?: string | null
}

export function normalizeSubscriptionTerm(term: SentSubscriptionTerm): SubscriptionTerm {
  const totalAmount = term.totalAmount ?? '0'
  return {
    ...term,
    totalAmount,
    discountAmount: term.discountAmount ?? '0',
    finalAmount: term.finalAmount ?? totalAmount,
  }
}

export function normalizeWorkspaceSubscriptionResponse(
  answer: WorkspaceSubscription<SentSubscriptionTerm>,
): WorkspaceSubscription {
  const { subscription, reservedSubscription } = answer
  return {
    ...answer,
    subscription: subscription ? normalizeSubscriptionTerm(subscription) : null,
    reservedSubscription: reservedSubscription ? normalizeSubscriptionTerm(reservedSubscription) : null,
  }
}

export function normalizeSubscriptionHistoryResponse(
  answer: SubscriptionHistoryResponse<SentSubscriptionTerm>,
): SubscriptionHistoryResponse {
  const history = answer.history.map((item) => ({
    ...item,
    subscription: item.subscription && normalizeSubscriptionTerm(item.subscription),
  }))
  return { ...answer, history }
}

export function mapWorkspaceSubscriptionToSubscription(answer: WorkspaceSubscription): Subscription | null {
  const { subscription: term, plan, daysRemaining, endDate, isActive } = answer
  if (!term) return null
  return {
    planNumber: term.planNumber,
    planName: plan?.name ?? '',
    planDisplayName: plan?.displayName ?? '',
    status: term.status,
    billingCycle: term.billingCycle,
    daysRemaining,
    endDate,
    isActive,
    userCount: term.userCount,
    isTeam: isTeamTerm(term),
    isRenewed: Boolean(answer.reservedSubscription),
  }
}

/** Bought for colleagues too. A trial has room for some, whoever works there. */
export const isTeamTerm = ({ userCount, totalAmount }: Pick<SubscriptionTerm, 'userCount' | 'totalAmount'>) =>
  userCount > 0 && readAmount(totalAmount) > 0

type OfPlan = { planNumber: number }

/** A queued term that cost nothing gives way to whatever is bought. */
export const holdsItsPlace = ({ totalAmount }: Pick<SubscriptionTerm, 'totalAmount'>) => readAmount(totalAmount) > 0

/** While a paid term waits behind the running one, nothing can be bought but more of the plan that both are of. */
export function isBlockedByQueue(
  running: OfPlan | null,
  queued: Pick<SubscriptionTerm, 'planNumber' | 'totalAmount'> | null | undefined,
  wanted: OfPlan,
) {
  if (!running || !queued || !holdsItsPlace(queued)) return false
  return queued.planNumber !== running.planNumber || wanted.planNumber !== running.planNumber
}
