/*
 * Keeps a workspace's deposit policy, with shared defaults on reading and a whole replacement on
 * writing.
 */
import { DEFAULT_DEPOSIT_SETTINGS, type DepositSettings } from '@/features/payments/deposit-settings'
import { defineKind, type Store } from '../platform/store'

/** At most one for a workspace. Its `refundableUntilHours` is the booking rules' `freeCancelUntilHours` as well. */
export interface DepositPolicy {
  workspaceId: string
  settings: DepositSettings
}

export const depositPolicies = defineKind<DepositPolicy>('depositPolicy', { unique: ({ workspaceId }) => workspaceId })

/**
 * Without a record this returns the shared default object itself, so copy it before changing
 * anything, as `changeBookingRules` does.
 */
export function depositSettingsOf(store: Store, workspaceId: string): DepositSettings {
  return store.list(depositPolicies, { workspaceId })[0]?.settings ?? DEFAULT_DEPOSIT_SETTINGS
}

/**
 * The record found is spread first so that its id goes along; on a first write there is nothing to
 * spread. `settings` must be complete, because it is not merged with the old ones.
 */
export function putDepositSettings(store: Store, workspaceId: string, settings: DepositSettings) {
  store.put(depositPolicies, { ...store.findUnique(depositPolicies, workspaceId, workspaceId), workspaceId, settings })
}
