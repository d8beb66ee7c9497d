/*
 * Three requests that create a business, ask whether the model is available and report that the
 * owner goes on by hand. The adapter absorbs a rejection of the last two, while a rejected
 * creation reaches its caller.
 */
import { apiClient, SILENT } from '@/core/api/api-client'
import { withIdempotencyKey } from '@/core/api/idempotency'
import { restPath } from '@/core/api/rest-path'
import type { NewWorkspace } from '@/core/workspace/workspace-api'

/** Silent throughout: the onboarding explains its failures in the conversation. */
export const onboardingAgentApi = {
  // An empty label goes out as undefined, not as an empty text.
  createWorkspace: ({ name, businessType, businessTypeLabel }: NewWorkspace, idempotencyKey: string) =>
    apiClient.post<{ workspace?: { id?: string; name?: string } } | undefined>(
      '/workspace/workspaces',
      { name, businessType, businessTypeLabel: businessTypeLabel || undefined },
      withIdempotencyKey(SILENT, idempotencyKey),
    ),

  llmStatus: () => apiClient.get<{ available?: boolean } | undefined>('/workspace/agent/llm-status', SILENT),

  setManual: (workspaceId: string) =>
    apiClient.post(restPath`/workspace/${workspaceId}/agent/onboarding/manual`, {}, SILENT),
}
