/*
 * Holds the subscription requests and turns their answers into the shapes that the screens use.
 * Reads of the subscription and its history go through a normalizer, while plans, credits, quotes
 * and creation go through `reported` and carry the headers against caching. `getPlansOnSale` and
 * `getUnusedCoupons` build on the plain reads, adding a filter and, for the plans, an order.
 */
import { apiClient } from '@/core/api/api-client'
import { NO_CACHE_HEADERS } from '@/core/api/fresh-read'
import { readList } from '@/core/api/read-answer'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'
import { filterUnusedCredits } from './coupons'
import { sortSubscriptionPlans } from './plan-pricing'
import {
  type CreateSubscriptionRequest,
  type CreateSubscriptionResult,
  mapWorkspaceSubscriptionToSubscription,
  normalizeSubscriptionHistoryResponse,
  normalizeWorkspaceSubscriptionResponse,
  type SubscriptionCoupon,
  type SubscriptionPlan,
  type SubscriptionQuote,
  type SubscriptionQuoteRequest,
} from './subscription'

const UNCACHED = { headers: NO_CACHE_HEADERS }

/**
 * The summary, history and credits addresses share this base. `restPath` is used as a template
 * tag, so it receives the id apart from the fixed text.
 */
const subscriptionPath = (workspaceId: string) => restPath`/subscriptions/workspace/${workspaceId}`

export async function getWorkspaceSubscription(workspaceId: string) {
  const params = { workspaceId }
  return normalizeWorkspaceSubscriptionResponse(await apiClient.get(subscriptionPath(workspaceId), { params }))
}

/** What the selected workspace and the subscription store keep of the subscription. */
export async function getSubscriptionSummary(workspaceId: string) {
  const answer = await getWorkspaceSubscription(workspaceId)
  // If the answer has no workspace, `seats` takes that empty value instead of an object with
  // undefined fields.
  const { workspace } = answer
  return {
    subscription: mapWorkspaceSubscriptionToSubscription(answer),
    seats: workspace && { mode: workspace.mode, allowedStaffCount: workspace.allowedStaffCount },
  }
}

/**
 * Without further arguments this asks for the first page of ten entries.
 */
export async function getSubscriptionHistory(workspaceId: string, page = 1, limit = 10) {
  const params = { workspaceId, page, limit }
  return normalizeSubscriptionHistoryResponse(
    await apiClient.get(`${subscriptionPath(workspaceId)}/history`, { params }),
  )
}

export function getSubscriptionPlans(workspaceId: string) {
  const config = { ...UNCACHED, params: { workspaceId } }
  return reported(() => apiClient.get<{ plans: SubscriptionPlan[] }>('/subscriptions/plans', config))
}

/** In the order in which they are shown. */
export async function getPlansOnSale(workspaceId: string) {
  // A missing answer gives `readList` undefined rather than throwing here. Plans that are not
  // active are dropped before sorting.
  const plans = readList((await getSubscriptionPlans(workspaceId))?.plans)
  return sortSubscriptionPlans(plans.filter(({ isActive }) => isActive))
}

export async function getWorkspaceCredits(workspaceId: string): Promise<SubscriptionCoupon[]> {
  type Answer = SubscriptionCoupon[] | { credits?: SubscriptionCoupon[] } | null
  const answer = await reported(() => apiClient.get<Answer>(`${subscriptionPath(workspaceId)}/credits`, UNCACHED))
  // The endpoint may answer with a bare list, with an object around it, or with null. The last,
  // like an object without `credits`, gives an empty list.
  return Array.isArray(answer) ? answer : (answer?.credits ?? [])
}

export const getUnusedCoupons = async (workspaceId: string) =>
  filterUnusedCredits(await getWorkspaceCredits(workspaceId))

/**
 * Asks for a price and is marked as changing nothing, although it is a POST because the request
 * travels in the body.
 */
export function quoteSubscription(request: SubscriptionQuoteRequest) {
  return reported(() =>
    apiClient.post<SubscriptionQuote>('/subscriptions/quote', request, { ...UNCACHED, _changesNothing: true }),
  )
}

/** This endpoint reads the idempotency key from the body, not from the header. */
export function createSubscription(request: CreateSubscriptionRequest) {
  return reported(() => apiClient.post<CreateSubscriptionResult>('/subscriptions', request, UNCACHED))
}
