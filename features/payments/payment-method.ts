import { readFields, readList } from '@/core/api/read-answer'

export const CREATABLE_PAYMENT_METHOD_TYPES = ['CASH', 'OFFLINE_TERMINAL', 'BANK_TRANSFER', 'ONLINE_GATEWAY'] as const

export const CHECKOUT_VISIBILITIES = ['PUBLIC', 'STAFF_ONLY', 'WORKSPACE_OWNER'] as const

export type CreatablePaymentMethodType = (typeof CREATABLE_PAYMENT_METHOD_TYPES)[number]
export type CheckoutVisibility = (typeof CHECKOUT_VISIBILITIES)[number]
export type PaymentProvider = 'zarinpal' | 'digipay'

/** The panel labels an internal wallet but never creates one. */
export type PaymentMethodType = CreatablePaymentMethodType | 'INTERNAL_WALLET'

export interface PaymentMethodConfiguration {
  // A bank transfer. The server fills in `bankName`.
  cardNumber?: string
  sheba?: string
  holderName?: string
  bankName?: string
  // Zarinpal.
  merchantId?: string
  // Digipay.
  clientId?: string
  username?: string
}

/** The two secrets are only ever written; one that an update leaves out stays as it is stored. */
export type WrittenConfiguration = Omit<PaymentMethodConfiguration, 'bankName'> & {
  clientSecret?: string
  password?: string
}

/** One way in which the workspace takes money. There is no delete: a method is retired by switching it off. */
export interface PaymentMethod {
  id: string
  name: string
  type: PaymentMethodType
  /** Of a gateway only; compared in lower case. */
  provider?: string | null
  checkoutVisibility: CheckoutVisibility
  sortOrder: number
  /** Absent counts as active. */
  isActive?: boolean
  configuration?: PaymentMethodConfiguration | null
}

export interface PaymentMethodCreateBody {
  name: string
  type: CreatablePaymentMethodType
  checkoutVisibility: CheckoutVisibility
  sortOrder: number
  isActive: boolean
  provider?: PaymentProvider
  configuration?: WrittenConfiguration
}

export type PaymentMethodUpdateBody = Partial<
  Pick<PaymentMethodCreateBody, 'name' | 'checkoutVisibility' | 'isActive' | 'configuration'>
>

export interface ConnectionTest {
  ok: boolean
  message: string
}

/** The server answers the list itself or an object that holds it. */
export const readPaymentMethods = (answer: unknown) =>
  readList<PaymentMethod>(Array.isArray(answer) ? answer : readFields(answer).paymentMethods)

type Typed = { type?: string } | null | undefined

export const isOnlineGatewayPaymentMethod = (method: Typed) => method?.type === 'ONLINE_GATEWAY'

/** Taken in person and recorded by hand, which only the owner may do. */
export const isOfflineSettlementPaymentMethod = (method: Typed) =>
  method?.type === 'CASH' || method?.type === 'OFFLINE_TERMINAL' || method?.type === 'BANK_TRANSFER'
