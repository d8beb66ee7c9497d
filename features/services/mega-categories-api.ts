import { apiClient } from '@/core/api/api-client'
import type { MegaCategory } from './service'

export const megaCategoriesApi = {
  async getMegaCategories(): Promise<MegaCategory[]> {
    const answer = await apiClient.get<{ megaCategories?: unknown } | undefined>('/workspace/mega-categories')
    return Array.isArray(answer?.megaCategories) ? answer.megaCategories : []
  },
}
