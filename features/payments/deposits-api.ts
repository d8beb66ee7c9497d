import { apiClient, SILENT } from '@/core/api/api-client'
import { withIdempotencyKey } from '@/core/api/idempotency'
import { restPath } from '@/core/api/rest-path'
import { invalidateQuietAutomations } from '@/features/automations/automation-keys'
import type { DepositRefundBody, DepositVerifyBody, ProofRejectBody } from './deposit'
import { type DepositSettings, readDepositSettingsResponse } from './deposit-settings'
import { invalidateDepositSettings } from './payment-keys'

const settingsPath = (workspaceId: string) => restPath`/workspace/${workspaceId}/deposit-settings`

/** The caller then reloads the order and calls `invalidateOrdersInvoices`. */
function decision<Body>(action: string) {
  return async (workspaceId: string, depositId: string, body: Body, options: { idempotencyKey: string }) => {
    const path = restPath`/workspace/${workspaceId}/deposits/${depositId}/${action}`
    await apiClient.post(path, body, withIdempotencyKey(SILENT, options.idempotencyKey))
  }
}

/** No failure reaches the global toast: the deposit screens word them with `depositErrorMessage`. */
export const depositsApi = {
  getSettings: async (workspaceId: string) =>
    readDepositSettingsResponse(await apiClient.get(settingsPath(workspaceId), SILENT)),

  async updateSettings(workspaceId: string, settings: DepositSettings) {
    const answer = await apiClient.put(settingsPath(workspaceId), settings, SILENT)
    invalidateDepositSettings(workspaceId)
    // Switching deposits on adds their messages, by which a business is known to have set them up.
    if (settings.enabled) invalidateQuietAutomations(workspaceId)
    return readDepositSettingsResponse(answer)
  },

  async getProofFileBlob(workspaceId: string, depositId: string, proofId: string, signal?: AbortSignal) {
    const path = restPath`/workspace/${workspaceId}/deposits/${depositId}/proofs/${proofId}/content`
    return apiClient.getBlob(path, { ...SILENT, signal })
  },

  verify: decision<DepositVerifyBody>('verify'),
  rejectProof: decision<ProofRejectBody>('reject-proof'),
  refund: decision<DepositRefundBody>('refund'),
}
