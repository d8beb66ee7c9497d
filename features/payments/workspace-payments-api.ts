/*
 * Holds the requests for paying a workspace invoice: list the methods, create a payment, start it,
 * and read it back. A payment is created first, and its id is then needed to start it. Answers
 * pass through a reader or a check before callers see them, so a missing payment surfaces as a
 * failure and not as an empty value.
 */
import { apiClient, type RequestConfig } from '@/core/api/api-client'
import { withIdempotencyKey } from '@/core/api/idempotency'
import { required } from '@/core/api/read-answer'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'
import { readPaymentMethods } from './payment-method'
import {
  type PaymentCreateBody,
  type PaymentStart,
  type PaymentStartBody,
  readPayment,
  readPaymentStart,
  type WorkspacePayment,
} from './workspace-payment'

const NOT_CREATED = 'پرداخت ثبت نشد.'

export const workspacePaymentsApi = {
  getCheckoutPaymentMethods: (workspaceId: string, invoiceId: string) =>
    reported(async () => {
      const path = restPath`/workspace/${workspaceId}/checkout/payment-methods`
      // The path names only the workspace; the invoice travels as a request parameter.
      return readPaymentMethods(await apiClient.get(path, { params: { invoiceWorkspaceId: invoiceId } }))
    }),

  /** A created payment has no effect on the invoice until it is started. */
  createPayment: (workspaceId: string, body: PaymentCreateBody, options: { idempotencyKey: string }) =>
    reported(async () => {
      const path = restPath`/workspace/${workspaceId}/payments`
      // The key comes from the caller, who can pass the same one again when repeating an attempt,
      // so that the server can recognise it.
      const config = withIdempotencyKey({}, options.idempotencyKey)
      const answer = await apiClient.post<{ payment?: WorkspacePayment } | null>(path, body, config)
      // A null answer and an answer without a payment both fail with the same message.
      return required(answer?.payment, NOT_CREATED)
    }),

  startPayment: (workspaceId: string, paymentId: string, body: PaymentStartBody = {}, config?: RequestConfig) =>
    reported(async () => {
      const path = restPath`/workspace/${workspaceId}/payments/${paymentId}/start`
      // Fails when the answer names a gateway address that cannot be read; without an address,
      // checkoutUrl becomes null.
      return readPaymentStart(await apiClient.post<PaymentStart | null>(path, body, config))
    }),

  async getPayment(workspaceId: string, paymentId: string): Promise<WorkspacePayment> {
    const path = restPath`/workspace/${workspaceId}/payments/${paymentId}`
    return readPayment(await reported(() => apiClient.get(path)))
  },
}
