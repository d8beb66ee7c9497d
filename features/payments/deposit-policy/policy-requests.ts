import { DEPOSIT_GAP_COPY, type DepositGap } from '../deposit-eligibility'
import { depositErrorCode, depositErrorDetails, depositErrorMessage } from '../deposit-errors'
import { type DepositEligibility, type DepositSettings, normalizeDepositSettings } from '../deposit-settings'
import { depositsApi } from '../deposits-api'
import { POLICY_COPY } from './policy-copy'

export interface Policy {
  settings: DepositSettings
  eligibility?: DepositEligibility
}

export async function readPolicy(workspaceId: string): Promise<Policy> {
  const { settings, eligibility } = await depositsApi.getSettings(workspaceId)
  return { settings: normalizeDepositSettings(settings), eligibility }
}

const amountOf = ({ amountType, amountValue, minAmount }: DepositSettings) => ({ amountType, amountValue, minAmount })

/**
 * Replaces the whole policy. What the caller has not changed is taken from the server: a colleague may have changed it.
 * A figure means nothing under another type: once that was switched, the whole amount is written as `draft` has it.
 */
export async function savePolicy(
  workspaceId: string,
  changes: Partial<DepositSettings>,
  draft?: DepositSettings,
): Promise<Policy> {
  const { settings: stored } = await readPolicy(workspaceId)
  const changesAmount = 'amountValue' in changes || 'minAmount' in changes
  const isOfOtherType = changesAmount && draft && draft.amountType !== stored.amountType
  const merged = { ...stored, ...changes, ...(isOfOtherType && amountOf(draft)) }
  const sent = { ...merged, noteForCustomer: merged.noteForCustomer?.trim() || null }
  const { settings, eligibility } = await depositsApi.updateSettings(workspaceId, sent)
  return { settings: normalizeDepositSettings(settings ?? sent), eligibility }
}

function missingText(error: unknown): string | undefined {
  const missing = depositErrorCode(error) === 'DEPOSIT_NOT_ELIGIBLE' && depositErrorDetails(error)?.missing
  return Array.isArray(missing) ? DEPOSIT_GAP_COPY[missing[0] as DepositGap] : undefined
}

export const policyFailureText = (error: unknown, fallback = POLICY_COPY.saveFailed) =>
  missingText(error) ?? depositErrorMessage(error, fallback)
