// Apart from the rest of the client: pages show their chips without loading the assistant.
import { apiClient } from '@/core/api/api-client'
import { restPath } from '@/core/api/rest-path'
import { parseChipsResponse } from '../model/chips'

export const getChips = async (workspaceId: string, path: string) =>
  parseChipsResponse(await apiClient.get(restPath`/workspace/${workspaceId}/agent/chips`, { params: { path } }))
