/*
 * Lists, creates, updates and tests the payment methods of a workspace over REST. Each call runs
 * inside `reported`, and both writes hand their answer to `saved`, which requires the stored
 * method to be in it.
 */
import { apiClient } from '@/core/api/api-client'
import { withIdempotencyKey } from '@/core/api/idempotency'
import { required } from '@/core/api/read-answer'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'
import {
  type ConnectionTest,
  type PaymentMethod,
  type PaymentMethodCreateBody,
  type PaymentMethodUpdateBody,
  readPaymentMethods,
} from './payment-method'

const NOT_SAVED = 'روش پرداخت ذخیره نشد.'

type MethodAnswer = { paymentMethod?: PaymentMethod } | null

const methodsPath = (workspaceId: string) => restPath`/workspace/${workspaceId}/payment-methods`
const methodPath = (workspaceId: string, methodId: string) => methodsPath(workspaceId) + restPath`/${methodId}`

/**
 * A null answer and one without a method both reach `required` as undefined, with the same
 * message.
 */
const saved = (answer: MethodAnswer) => required(answer?.paymentMethod, NOT_SAVED)

export const paymentMethodsApi = {
  list: (workspaceId: string) =>
    reported(async () => readPaymentMethods(await apiClient.get(methodsPath(workspaceId)))),

  /** Keyed, since a method that was made twice cannot be deleted. */
  create: (workspaceId: string, body: PaymentMethodCreateBody, key: string) =>
    reported(async () => saved(await apiClient.post(methodsPath(workspaceId), body, withIdempotencyKey({}, key)))),

  update: (workspaceId: string, methodId: string, body: PaymentMethodUpdateBody) =>
    reported(async () => saved(await apiClient.patch(methodPath(workspaceId, methodId), body))),

  // The answer is a test result and not a method, so it does not go through `saved`. It carries
  // its own `ok`: a call that resolves does not by itself mean that the connection works.
  testConnection: (workspaceId: string, methodId: string) =>
    reported(() =>
      apiClient.post<ConnectionTest>(
        `${methodPath(workspaceId, methodId)}/test-connection`,
        {},
        { _changesNothing: true },
      ),
    ),
}
