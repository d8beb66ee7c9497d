/*
 * Makes the deposit requests of a workspace: its settings, the file of a receipt, and the three
 * decisions on a deposit. Both settings calls pass their answer through the same reader, and the
 * decisions are built by one factory that differs only in path and body type.
 */
import { apiClient, SILENT } from '@/core/api/api-client'
import { withIdempotencyKey } from '@/core/api/idempotency'
import { readFields } from '@/core/api/read-answer'
import { restPath } from '@/core/api/rest-path'
import type { DepositRefundBody, DepositVerifyBody, ProofRejectBody } from './deposit'
import { type DepositSettings, readDepositSettingsResponse } from './deposit-settings'

const settingsPath = (workspaceId: string) => restPath`/workspace/${workspaceId}/deposit-settings`

/**
 * The action becomes the last segment of the path: "verify" for deposit d1 in w1 posts to
 * `/workspace/w1/deposits/d1/verify`. The caller supplies the idempotency key, since only it knows
 * whether a call repeats an earlier decision or is a new one.
 */
function decision<Body>(action: string) {
  return async (workspaceId: string, depositId: string, body: Body, options: { idempotencyKey: string }) => {
    const path = restPath`/workspace/${workspaceId}/deposits/${depositId}/${action}`
    return readFields(await apiClient.post(path, body, withIdempotencyKey(SILENT, options.idempotencyKey)))
  }
}

/** No failure reaches the global toast: the deposit screens word them with `depositErrorMessage`. */
export const depositsApi = {
  getSettings: async (workspaceId: string) =>
    readDepositSettingsResponse(await apiClient.get(settingsPath(workspaceId), SILENT)),

  // Takes complete settings, not a patch, and returns what the server answered rather than what
  // was sent.
  async updateSettings(workspaceId: string, settings: DepositSettings) {
    const answer = await apiClient.put(settingsPath(workspaceId), settings, SILENT)
    return readDepositSettingsResponse(answer)
  },

  // The caller can abort the download through `signal`, for instance when its view closes first.
  async getProofFileBlob(workspaceId: string, depositId: string, proofId: string, signal?: AbortSignal) {
    const path = restPath`/workspace/${workspaceId}/deposits/${depositId}/proofs/${proofId}/content`
    return apiClient.getBlob(path, { ...SILENT, signal })
  },

  verify: decision<DepositVerifyBody>('verify'),
  rejectProof: decision<ProofRejectBody>('reject-proof'),
  refund: decision<DepositRefundBody>('refund'),
}
