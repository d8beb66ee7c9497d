/*
 * Gives components the mega categories with loading and failure flags, using one shared empty
 * array until data arrives so that the list keeps its identity between draws.
 */
import { useRead } from '@/core/use-read'
import { megaCategoriesApi } from './mega-categories-api'
import type { MegaCategory } from './service'

const NO_CATEGORIES: MegaCategory[] = []

export function useMegaCategories() {
  const { status, data, reload } = useRead(megaCategoriesApi.getMegaCategories)
  return { categories: data ?? NO_CATEGORIES, loading: status === 'loading', failed: status === 'failed', reload }
}
