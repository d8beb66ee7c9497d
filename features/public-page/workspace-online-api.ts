import { apiClient } from '@/core/api/api-client'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'
import { isAppError } from '@/core/errors/app-error'
import type { WorkspaceOnline } from './workspace-online'

const isNotSetUp = (error: unknown) =>
  isAppError(error) && error.statusCode === 402 && error.code === 'WORKSPACE_ONLINE_NOT_SETUP'

export const workspaceOnlineApi = {
  /** Null while the workspace has no public page. */
  get: (workspaceId: string) =>
    reported(async (): Promise<WorkspaceOnline | null> => {
      try {
        const path = restPath`/workspace/workspaces/${workspaceId}/online`
        const answer = await apiClient.get<{ workspaceOnline?: WorkspaceOnline } | undefined>(path)
        return answer?.workspaceOnline ?? null
      } catch (error) {
        if (isNotSetUp(error)) return null
        throw error
      }
    }),
}
