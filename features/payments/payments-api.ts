/*
 * Reads a workspace's payments and their statistics, reads one payment, and retries one. Loose
 * answers are evened out here: a list always comes with complete pagination, and a retry comes as
 * one flat object with its address and payment id. Reads for a workspace carry a time stamp as a
 * parameter, while the single read and the retry rely on the shared no-cache settings.
 */
import { apiClient } from '@/core/api/api-client'
import { freshRead, NO_CACHE_HEADERS } from '@/core/api/fresh-read'
import { withIdempotencyKey } from '@/core/api/idempotency'
import { readFields, readList, readText } from '@/core/api/read-answer'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'
import { AppError } from '@/core/errors/app-error'
import { userFacingMessage } from '@/core/errors/error-message'
import { isRecord } from '@/core/is-record'
import type { LegacyPayment } from '@/features/billing/legacy-payment'
import { readGatewayAddress } from './workspace-payment'

type Params = { page?: number; limit?: number } & Record<string, unknown>

type ListAnswer = { payments?: LegacyPayment[]; page?: number; limit?: number; total?: number; pages?: number } | null

/**
 * `_fresh` stands last so that `params` cannot override it; the changing time gives each request a
 * new address that a cache has not stored.
 */
const ofWorkspace = (workspaceId: string, params: Params) => ({
  params: { workspaceId, ...params, _fresh: Date.now() },
})

/** This endpoint puts its two answers beside the data or inside it. */
function readRetry(envelope: unknown) {
  // An envelope without a `success` field is accepted; an explicit false, or an answer that is not
  // a record, throws.
  if (!isRecord(envelope) || envelope.success === false) {
    const { message, code } = readFields(readFields(envelope).error)
    throw new AppError(userFacingMessage(undefined, readText(message) ?? undefined, readText(code) ?? undefined))
  }
  const data = readFields(envelope.data)
  // `data` is spread first so that the two values below replace its raw ones. A value beside the
  // data wins over one inside it.
  return {
    ...data,
    redirectUrl: readGatewayAddress(readText(envelope.redirectUrl) ?? readText(data.redirectUrl)),
    paymentId: readText(envelope.paymentId) ?? readText(data.paymentId),
  }
}

/** The payments in their older shape, as they are served under "/payments". */
export const paymentsApi = {
  getWorkspacePayments: (workspaceId: string, params: Params = {}) =>
    reported(async () => {
      const path = restPath`/payments/workspace/${workspaceId}`
      const answer = await apiClient.get<ListAnswer>(path, ofWorkspace(workspaceId, params))
      const items = readList(answer?.payments)
      // The server's numbers come first, then the requested ones. Seven payments without any
      // counts give 7 items on min(7, 1) = 1 page, and an empty list gives 0 pages.
      return {
        items,
        pagination: {
          page: answer?.page ?? params.page ?? 1,
          limit: answer?.limit ?? params.limit ?? items.length,
          totalItems: answer?.total ?? items.length,
          totalPages: answer?.pages ?? Math.min(items.length, 1),
        },
      }
    }),

  getWorkspacePaymentStats: (workspaceId: string, params: Params = {}) =>
    reported(() => apiClient.get(restPath`/payments/workspace/${workspaceId}/stats`, ofWorkspace(workspaceId, params))),

  // Uses `postRaw` because `readRetry` needs the whole envelope, where the address and id may
  // stand outside `data`.
  retryPayment: (paymentId: string, body: { paymentMethod?: string }, options: { idempotencyKey: string }) =>
    reported(async () => {
      const config = withIdempotencyKey({ headers: NO_CACHE_HEADERS }, options.idempotencyKey)
      return readRetry(await apiClient.postRaw(restPath`/payments/retry/${paymentId}`, body, config))
    }),

  // The answer may be null or lack its payment, which the caller has to handle.
  getPaymentById: (paymentId: string) =>
    reported(() => apiClient.get<{ payment?: LegacyPayment } | null>(restPath`/payments/${paymentId}`, freshRead())),
}
