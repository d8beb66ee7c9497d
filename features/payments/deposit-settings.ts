import { isRecord } from '@/core/is-record'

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

export const MIN_FIXED_DEPOSIT = 10_000

export const DEPOSIT_NOTE_MAX = 300

/** The payment windows on offer, in minutes. */
export const PAYMENT_WINDOW_OPTIONS = [15, 30, 60, 120, 180, 360, 720, 1440]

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

/** The endpoint answers either `{settings, eligibility}` or the bare settings. */
export function readDepositSettingsResponse(answer: unknown): DepositSettingsAnswer {
  if (!isRecord(answer)) return { settings: null }
  return 'settings' in answer ? (answer as DepositSettingsAnswer) : { settings: answer }
}

const DEPOSIT_RULE_COPY = {
  percent: 'درصد را بین ۱ تا ۱۰۰ بنویسید.',
  fixed: 'مبلغ بیعانه را دست‌کم ۱۰٬۰۰۰ تومان بنویسید.',
  minAmount: 'حداقل نمی‌تواند منفی باشد.',
  note: 'یادداشت را تا ۳۰۰ حرف بنویسید.',
}

export type DepositSettingsErrors = Partial<Record<'amountValue' | 'minAmount' | 'noteForCustomer', string>>

/** Empty when the settings are valid. */
export function validateDepositSettings(settings: DepositSettings): DepositSettingsErrors {
  const { amountType, amountValue, minAmount, noteForCustomer } = settings
  const errors: DepositSettingsErrors = {}
  if (amountType !== 'percent') {
    if (amountValue < MIN_FIXED_DEPOSIT) errors.amountValue = DEPOSIT_RULE_COPY.fixed
  } else if (!Number.isInteger(amountValue) || amountValue < 1 || amountValue > 100) {
    errors.amountValue = DEPOSIT_RULE_COPY.percent
  }
  if (minAmount < 0) errors.minAmount = DEPOSIT_RULE_COPY.minAmount
  if ((noteForCustomer ?? '').length > DEPOSIT_NOTE_MAX) errors.noteForCustomer = DEPOSIT_RULE_COPY.note
  return errors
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
