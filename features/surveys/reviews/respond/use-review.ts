import { useRead } from '@/core/use-read'
import type { Review } from '../../model/review'
import { surveysApi } from '../../surveys-api'
import { readStashedReview, stashReview } from '../review-stash'

const PAGES_SEARCHED = 5
const PAGE_SIZE = 50

/** From the inbox's hand; for a link that was opened by itself, from among the newest reviews. Else null. */
async function findReview(workspaceId: string, reviewId: string): Promise<Review | null> {
  const stashed = readStashedReview(reviewId, workspaceId)
  if (stashed) return stashed

  let cursor: string | null = null
  for (let page = 1; page === 1 || (cursor && page <= PAGES_SEARCHED); page++) {
    const { items, nextCursor } = await surveysApi.reviews(workspaceId, { cursor, limit: PAGE_SIZE })
    const found = items.find(({ id }) => id === reviewId)
    if (found) {
      stashReview(found, workspaceId)
      return found
    }
    cursor = nextCursor
  }
  return null
}

export function useReview(workspaceId: string | null, reviewId: string | null) {
  return useRead(findReview, workspaceId, reviewId)
}
