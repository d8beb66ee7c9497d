import { useRead } from '@/core/use-read'
import type { Review } from '../../model/review'
import { surveysApi } from '../../surveys-api'
import { readStashedReview } from '../review-stash'

const PAGES_SEARCHED = 5
const PAGE_SIZE = 50

/**
 * From among the newest reviews, since the inbox may have been open for long: a save would replace what another device
 * has written there meanwhile. An older one comes from the inbox's hand. Else null.
 */
export async function findReview(workspaceId: string, reviewId: string): Promise<Review | null> {
  let cursor: string | null = null
  for (let page = 1; page === 1 || (cursor && page <= PAGES_SEARCHED); page++) {
    const { items, nextCursor } = await surveysApi.reviews(workspaceId, { cursor, limit: PAGE_SIZE })
    const found = items.find(({ id }) => id === reviewId)
    if (found) return found
    cursor = nextCursor
  }
  return readStashedReview(reviewId, workspaceId)
}

export function useReview(workspaceId: string | null, reviewId: string | null) {
  return useRead(findReview, workspaceId, reviewId)
}
