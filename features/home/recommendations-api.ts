/*
 * Fetches a workspace's recommendations and posts a snooze for one kind.
 */
import { apiClient, SILENT } from '@/core/api/api-client'
import { restPath } from '@/core/api/rest-path'
import { statusOf } from '@/core/errors/app-error'
import { readRecommendations } from './recommendation'

export const recommendationsApi = {
  /** Null from a server that makes none. */
  async list(workspaceId: string) {
    try {
      return readRecommendations(await apiClient.get(restPath`/workspace/${workspaceId}/recommendations`, SILENT))
    } catch (error) {
      // Only a 404 becomes null, which callers can tell from an empty list. Other failures are
      // thrown on, so they are not mistaken for having no recommendations.
      if (statusOf(error) === 404) return null
      throw error
    }
  },

  async setState(workspaceId: string, kind: string, action: 'snooze') {
    await apiClient.post(restPath`/workspace/${workspaceId}/recommendations/${kind}/state`, { action }, SILENT)
  },
}
