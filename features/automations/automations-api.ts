import { apiClient, SILENT } from '@/core/api/api-client'
import { restPath } from '@/core/api/rest-path'
import type { Automation } from './automation'

export const automationsApi = {
  /** Null on any failure: for screens that only leave a line out without it. */
  async getAutomationsQuietly(workspaceId: string): Promise<Automation[] | null> {
    const answer = await apiClient
      .get<{ automations?: unknown } | undefined>(restPath`/workspaces/${workspaceId}/automations`, SILENT)
      .catch(() => null)
    return Array.isArray(answer?.automations) ? answer.automations : null
  },
}
