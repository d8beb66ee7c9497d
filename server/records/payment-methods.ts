import { isVisibleDepositCard } from '@/features/payments/deposit-eligibility'
import type {
  PaymentMethod as PaymentMethodAnswer,
  PaymentMethodConfiguration,
} from '@/features/payments/payment-method'
import { defineKind, type Store, type Stored } from '../platform/store'

export const GATEWAY_SECRETS = ['clientSecret', 'password'] as const

type GatewaySecret = (typeof GATEWAY_SECRETS)[number]

export interface PaymentMethod extends Pick<PaymentMethodAnswer, 'name' | 'type' | 'checkoutVisibility'> {
  workspaceId: string
  /** Of a gateway only. */
  provider?: string
  sortOrder: number
  isActive: boolean
  configuration: PaymentMethodConfiguration
  /** The secrets themselves are never stored: the local gateway asks only whether they were given. */
  givenSecrets: GatewaySecret[]
}

export const paymentMethods = defineKind<PaymentMethod>('paymentMethod', {
  missing: ['PAYMENT_METHOD_NOT_FOUND', 'روش پرداخت پیدا نشد.'],
})

/** Every business starts with it, so that its first visit can be paid for. */
export const CASH_METHOD = {
  name: 'نقدی',
  type: 'CASH',
  checkoutVisibility: 'STAFF_ONLY',
  sortOrder: 1,
  isActive: true,
  configuration: {},
  givenSecrets: [],
} satisfies Partial<PaymentMethod>

export const paymentMethodsOf = (store: Store, workspaceId: string) =>
  store.list(paymentMethods, { workspaceId }).sort((a, b) => a.sortOrder - b.sortOrder)

export function paymentMethodAnswer(method: Stored<PaymentMethod>): PaymentMethodAnswer {
  const { id, name, type, provider, checkoutVisibility, sortOrder, isActive, configuration } = method
  return { id, name, type, provider, checkoutVisibility, sortOrder, isActive, configuration }
}

/** The card to which customers are told to send a deposit. */
export const depositCardOf = (store: Store, workspaceId: string) =>
  paymentMethodsOf(store, workspaceId).find(isVisibleDepositCard)

/** Whether a gateway has all that its provider asks for. */
export function hasCredentials({ provider, configuration, givenSecrets }: PaymentMethod) {
  if (provider === 'zarinpal') return Boolean(configuration.merchantId)
  return Boolean(configuration.clientId && configuration.username) && givenSecrets.length === GATEWAY_SECRETS.length
}
