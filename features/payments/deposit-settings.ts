/** A workspace's policy on deposits for online bookings. */
export interface DepositSettings {
  enabled: boolean
  /** New customers are those without a completed appointment. */
  appliesTo: 'all' | 'new_customers'
  amountType: 'fixed' | 'percent'
  /** Toman, or a whole percent of the booking's price. */
  amountValue: number
  minAmount: number
  paymentWindowMinutes: number
  /** The same stored value as `freeCancelUntilHours` of the booking rules. */
  refundableUntilHours: number
  lateCancelOutcome: 'forfeit' | 'refund'
  noteForCustomer: string | null
}

export interface DepositEligibility {
  /** Deposits can be switched on. */
  ok: boolean
  hasCustomerVisibleCard: boolean
}

export interface DepositSettingsAnswer {
  settings?: Partial<DepositSettings> | null
  eligibility?: DepositEligibility
}

export const DEFAULT_DEPOSIT_SETTINGS: DepositSettings = {
  enabled: false,
  appliesTo: 'all',
  amountType: 'fixed',
  amountValue: 100_000,
  minAmount: 0,
  paymentWindowMinutes: 60,
  refundableUntilHours: 24,
  lateCancelOutcome: 'forfeit',
  noteForCustomer: null,
}

/** The free-cancellation limits on offer, in hours before the start. */
export const REFUNDABLE_HOURS_OPTIONS = [0, 2, 6, 12, 24, 48, 72, 168]

export function normalizeDepositSettings(raw?: Partial<DepositSettings> | null): DepositSettings {
  const settings = { ...DEFAULT_DEPOSIT_SETTINGS, ...raw }
  return {
    ...settings,
    amountValue: Number(settings.amountValue) || 0,
    minAmount: Number(settings.minAmount) || 0,
    paymentWindowMinutes: Number(settings.paymentWindowMinutes) || DEFAULT_DEPOSIT_SETTINGS.paymentWindowMinutes,
    refundableUntilHours: Number(settings.refundableUntilHours) || 0,
    noteForCustomer: settings.noteForCustomer ?? null,
  }
}

const ROUNDING_STEP = 10_000
const SMALLEST_DEPOSIT = 1000

/** The deposit in toman for a booking of this price: a round sum, never more than the price; null for none. */
export function computeDepositAmount(
  { amountType, amountValue, minAmount }: Pick<DepositSettings, 'amountType' | 'amountValue' | 'minAmount'>,
  price: number,
): number | null {
  if (!Number.isFinite(price) || price <= 0) return null
  const raw = amountType === 'percent' ? (price * amountValue) / 100 : amountValue
  const rounded = Math.round(Math.max(minAmount || 0, raw) / ROUNDING_STEP) * ROUNDING_STEP
  const amount = Math.min(rounded, price)
  return amount < SMALLEST_DEPOSIT ? null : amount
}
