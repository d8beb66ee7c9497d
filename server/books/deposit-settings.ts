/*
 * Checks and stores a workspace's deposit policy, and has the built-in deposit automations listed
 * whenever deposits are on.
 */
import { type DepositSettings, validateDepositSettings } from '@/features/payments/deposit-settings'
import { refuse } from '../platform/answers'
import type { Store } from '../platform/store'
import { depositSettingsOf, putDepositSettings } from '../records/deposit-settings'
import { depositCardOf } from '../records/payment-methods'
import { listBuiltIns } from './automations'
import { refuseDeposit } from './deposits'

export function saveDepositSettings(store: Store, workspaceId: string, settings: DepositSettings, now: number) {
  const [problem] = Object.values(validateDepositSettings(settings))
  if (problem) refuse(400, 'VALIDATION_ERROR', problem)
  // Must be read before the new settings are stored. Only the change from off to on demands a
  // card, so a policy already on can still be edited without one.
  const isSwitchedOn = settings.enabled && !depositSettingsOf(store, workspaceId).enabled
  if (isSwitchedOn && !depositCardOf(store, workspaceId))
    refuseDeposit(422, 'DEPOSIT_NOT_ELIGIBLE', { missing: ['card'] })
  putDepositSettings(store, workspaceId, settings)
  if (settings.enabled) listBuiltIns(store, workspaceId, now, 'deposits')
}
