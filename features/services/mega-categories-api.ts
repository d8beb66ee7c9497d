/*
 * Fetches the mega categories and passes the answer's list, which may be absent, through
 * `readList`.
 */
import { apiClient } from '@/core/api/api-client'
import { readList } from '@/core/api/read-answer'
import type { MegaCategory } from './service'

export const megaCategoriesApi = {
  async getMegaCategories(): Promise<MegaCategory[]> {
    const answer = await apiClient.get<{ megaCategories?: unknown } | undefined>('/workspace/mega-categories')
    return readList(answer?.megaCategories)
  },
}
