import { type DepositSettings, type DepositSettingsErrors, validateDepositSettings } from '../deposit-settings'

/** What every editor of some of the policy's fields is given. */
export interface PolicyEditorProps {
  draft: DepositSettings
  patch: (fields: Partial<DepositSettings>) => void
  errors: DepositSettingsErrors
  disabled: boolean
}

export type CheckedField = keyof DepositSettingsErrors

export const AMOUNT_FIELDS: CheckedField[] = ['amountValue', 'minAmount']
export const NOTE_FIELDS: CheckedField[] = ['noteForCustomer']

/** A fault in a field that is not on the screen must not hold up its save. */
export function errorsAmong(fields: CheckedField[], draft: DepositSettings): DepositSettingsErrors {
  const errors = validateDepositSettings(draft)
  return Object.fromEntries(fields.map((field) => [field, errors[field]]))
}

/** A stored value stays on offer, also when it is none of today's options. */
export const optionsWith = (options: number[], stored: number) =>
  [...new Set([...options, stored])].sort((one, other) => one - other)
