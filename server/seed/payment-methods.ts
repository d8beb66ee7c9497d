/*
 * Stores the payment methods of business A and the single cash method of business B, then switches
 * deposits on for business A. The methods are a plain list that states where each differs from the
 * defaults in the loop.
 */
import { bankNameOf } from '../records/banks'
import { depositSettingsOf, putDepositSettings } from '../records/deposit-settings'
import { type PaymentMethod, paymentMethods } from '../records/payment-methods'
import type { Seed } from './context'
import { PAYMENT_METHODS, SAMPLE } from './sample'

const { cash, terminal, card, gateway, instalments } = PAYMENT_METHODS

/**
 * The bank name shown with the card is derived from this number, so the two cannot drift apart.
 */
const CARD_NUMBER = '6037991234567893'

const METHODS: (Pick<PaymentMethod, 'name' | 'type'> & Partial<PaymentMethod>)[] = [
  { ...cash, type: 'CASH' },
  { ...terminal, type: 'OFFLINE_TERMINAL' },
  {
    ...card,
    type: 'BANK_TRANSFER',
    checkoutVisibility: 'PUBLIC',
    configuration: { cardNumber: CARD_NUMBER, holderName: SAMPLE.owner.fullName, bankName: bankNameOf(CARD_NUMBER) },
  },
  {
    ...gateway,
    type: 'ONLINE_GATEWAY',
    provider: 'zarinpal',
    checkoutVisibility: 'PUBLIC',
    configuration: { merchantId: '00000000-0000-4000-8000-000000000000' },
  },
  {
    ...instalments,
    type: 'ONLINE_GATEWAY',
    provider: 'digipay',
    checkoutVisibility: 'PUBLIC',
    isActive: false,
    configuration: { clientId: 'mahoor-salon', username: 'mahoor' },
    givenSecrets: ['clientSecret'],
  },
  { name: cash.name, type: 'CASH', workspaceId: SAMPLE.businessB.id },
]

export const seedPaymentMethods: Seed = ({ store, instant }) => {
  const workspaceId = SAMPLE.businessA.id
  for (const method of METHODS) {
    // The method is spread last and overrides the defaults: instalments become inactive, and the
    // last cash entry moves to business B.
    store.put(paymentMethods, {
      workspaceId,
      checkoutVisibility: 'STAFF_ONLY',
      sortOrder: 1,
      isActive: true,
      configuration: {},
      givenSecrets: [],
      createdAt: instant(-400, '12:00'),
      ...method,
    })
  }
  // The current settings go in first, so those not named here are kept. At 30 percent, an order of
  // 1,400,000 asks for 420,000, to be paid within three hours.
  putDepositSettings(store, workspaceId, {
    ...depositSettingsOf(store, workspaceId),
    enabled: true,
    appliesTo: 'new_customers',
    amountType: 'percent',
    amountValue: 30,
    paymentWindowMinutes: 180,
  })
}
