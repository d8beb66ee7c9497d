import { apiClient } from '@/core/api/api-client'
import { withIdempotencyKey } from '@/core/api/idempotency'
import { required } from '@/core/api/read-answer'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'
import { readPaymentMethods } from './payment-method'
import type {
  PaymentCreateBody,
  PaymentStart,
  PaymentStartBody,
  PaymentTransaction,
  WorkspacePayment,
} from './workspace-payment'

const PAYMENT_FAILURE_COPY = { read: 'پرداخت پیدا نشد.', create: 'پرداخت ثبت نشد.' }

/** The payment with its transactions beside it, or the payment itself. */
type PaymentAnswer = (WorkspacePayment & { payment?: WorkspacePayment; transactions?: PaymentTransaction[] }) | null

export const workspacePaymentsApi = {
  getCheckoutPaymentMethods: (workspaceId: string, invoiceId: string) =>
    reported(async () => {
      const path = restPath`/workspace/${workspaceId}/checkout/payment-methods`
      return readPaymentMethods(await apiClient.get(path, { params: { invoiceWorkspaceId: invoiceId } }))
    }),

  /** A created payment has no effect on the invoice until it is started. */
  createPayment: (workspaceId: string, body: PaymentCreateBody, options: { idempotencyKey: string }) =>
    reported(async () => {
      const path = restPath`/workspace/${workspaceId}/payments`
      const config = withIdempotencyKey({}, options.idempotencyKey)
      const answer = await apiClient.post<{ payment?: WorkspacePayment } | null>(path, body, config)
      return required(answer?.payment, PAYMENT_FAILURE_COPY.create)
    }),

  startPayment: (workspaceId: string, paymentId: string, body: PaymentStartBody = {}) =>
    reported(async (): Promise<PaymentStart> => {
      const path = restPath`/workspace/${workspaceId}/payments/${paymentId}/start`
      return (await apiClient.post<PaymentStart | null>(path, body)) ?? {}
    }),

  async getPayment(workspaceId: string, paymentId: string): Promise<WorkspacePayment> {
    const path = restPath`/workspace/${workspaceId}/payments/${paymentId}`
    const answer = required(await reported(() => apiClient.get<PaymentAnswer>(path)), PAYMENT_FAILURE_COPY.read)
    const { payment, transactions } = answer
    return payment ? { ...payment, transactions: transactions ?? payment.transactions } : answer
  },
}
