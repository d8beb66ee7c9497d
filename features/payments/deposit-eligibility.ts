import { type Automation, DEPOSIT_TEMPLATES } from '@/features/automations/automation'
import { DEFAULT_DEPOSIT_SETTINGS, type DepositEligibility, type DepositSettings } from './deposit-settings'
import type { PaymentMethod, PaymentMethodConfiguration } from './payment-method'

/** What stops deposits from being switched on. DEPOSIT_NOT_ELIGIBLE names these keys in `details.missing`. */
export const DEPOSIT_GAP_COPY = { card: 'یک «کارت به کارت» با «نمایش به مشتری برای بیعانه» لازم است.' }

export type DepositGap = keyof typeof DEPOSIT_GAP_COPY

export function depositEligibilityGaps(eligibility: DepositEligibility | null | undefined): DepositGap[] {
  return !eligibility || eligibility.ok || eligibility.hasCustomerVisibleCard ? [] : ['card']
}

export function depositCardField(
  method: Pick<PaymentMethod, 'configuration'> | null | undefined,
  key: keyof PaymentMethodConfiguration,
): string {
  const value = method?.configuration?.[key]
  return typeof value === 'string' ? value : ''
}

/** A card that customers are shown to send their deposit to. */
export function isVisibleDepositCard(
  method: Pick<PaymentMethod, 'type' | 'isActive' | 'checkoutVisibility' | 'configuration'>,
): boolean {
  const has = (key: keyof PaymentMethodConfiguration) => depositCardField(method, key) !== ''
  const isShown = method.type === 'BANK_TRANSFER' && method.isActive !== false && method.checkoutVisibility === 'PUBLIC'
  return isShown && has('holderName') && (has('cardNumber') || has('sheba'))
}

/**
 * Whether the business has ever set deposits up; null while that cannot be told yet.
 * `automations` is undefined until they have been read, and null when they cannot be.
 */
export function depositEverSetUp(
  settings: DepositSettings,
  automations: Automation[] | null | undefined,
): boolean | null {
  const fields = Object.keys(DEFAULT_DEPOSIT_SETTINGS) as (keyof DepositSettings)[]
  if (fields.some((field) => settings[field] !== DEFAULT_DEPOSIT_SETTINGS[field])) return true
  if (automations === undefined) return null
  return (automations ?? []).some(({ automationTemplate }) =>
    DEPOSIT_TEMPLATES.includes(automationTemplate?.name ?? ''),
  )
}
