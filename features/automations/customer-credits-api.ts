/*
 * Holds the requests for customer credits: reading, issuing, voiding, listing what fits a visit,
 * and attaching a credit to an order or taking it off. Each call runs inside `reported`, and the
 * reads fill in missing parts of an answer so that callers get a complete object. Issuing and
 * voiding treat an answer without a credit as a failure with its own message.
 */
import { apiClient } from '@/core/api/api-client'
import { withIdempotencyKey } from '@/core/api/idempotency'
import { readList, required } from '@/core/api/read-answer'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'
import { serverIdOf, waitsInOutbox } from '@/device/offline-store'
import type {
  CreditAttachBody,
  CreditIssueBody,
  CreditOptions,
  CreditOptionsBody,
  CustomerCredit,
  CustomerCreditsView,
} from './customer-credit'

const CREDIT_FAILURE_COPY = { issue: 'اعتبار صادر نشد.', void: 'اعتبار باطل نشد.' }

/**
 * The answer may be null or lack its credit, so callers pass it through `required` before they use
 * it.
 */
type CreditAnswer = { credit?: CustomerCredit } | null

const creditsPath = (workspaceId: string, customerId: string) =>
  restPath`/workspace/${workspaceId}/customers/${customerId}/credits`

const orderCreditPath = (workspaceId: string, orderId: string) =>
  restPath`/workspace/${workspaceId}/orders/${orderId}/credit`

export const customerCreditsApi = {
  getCustomerCredits: (workspaceId: string, customerId: string) =>
    reported(async (): Promise<CustomerCreditsView> => {
      // Typed as partial because any part may be absent: the wallet then becomes null, and the two
      // lists go through `readList`.
      const view = await apiClient.get<Partial<CustomerCreditsView> | null>(creditsPath(workspaceId, customerId))
      return {
        wallet: view?.wallet ?? null,
        vouchers: readList(view?.vouchers),
        transactions: readList(view?.transactions),
      }
    }),

  issueCredit: (workspaceId: string, customerId: string, body: CreditIssueBody, options: { idempotencyKey: string }) =>
    reported(async () => {
      // The key comes from the caller and is not made here, so a repeated attempt at the same
      // issue can carry the same key.
      const config = withIdempotencyKey({}, options.idempotencyKey)
      const answer = await apiClient.post<CreditAnswer>(creditsPath(workspaceId, customerId), body, config)
      return required(answer?.credit, CREDIT_FAILURE_COPY.issue)
    }),

  voidCredit: (workspaceId: string, creditId: string, reason?: string) =>
    reported(async () => {
      const path = restPath`/workspace/${workspaceId}/customer-credits/${creditId}/void`
      // A reason of nothing but spaces is trimmed to empty text and then to undefined, so it is
      // not sent as a reason.
      const answer = await apiClient.post<CreditAnswer>(path, { reason: reason?.trim() || undefined })
      return required(answer?.credit, CREDIT_FAILURE_COPY.void)
    }),

  /** A read, but a POST: its failure toasts, so it must not be repeated on focus or by a render. */
  getOptions: (workspaceId: string, visit: CreditOptionsBody) =>
    reported(async (): Promise<CreditOptions> => {
      // The customer may have been created on this device, so her id is exchanged for the server's
      // first. The outbox check below must use the exchanged id, or a customer already synced
      // could be taken for one still waiting.
      const body = { ...visit, customerId: serverIdOf(visit.customerId) }
      // The server has yet to hear of her, so she cannot have any.
      if (waitsInOutbox(body.customerId)) return { wallet: null, vouchers: [], currentApplication: null }
      const path = restPath`/workspace/${workspaceId}/customer-credits/options`
      // The flag tells the API client that this POST changes no data.
      const options = await apiClient.post<Partial<CreditOptions> | null>(path, body, { _changesNothing: true })
      return {
        wallet: options?.wallet ?? null,
        vouchers: readList(options?.vouchers),
        currentApplication: options?.currentApplication ?? null,
      }
    }),

  // Attaching and detaching share one path per order, with PUT and DELETE telling them apart.
  attachToOrder: (workspaceId: string, orderId: string, body: CreditAttachBody) =>
    reported(() => apiClient.put(orderCreditPath(workspaceId, orderId), body)),

  detachFromOrder: (workspaceId: string, orderId: string) =>
    reported(() => apiClient.delete<unknown>(orderCreditPath(workspaceId, orderId))),
}
