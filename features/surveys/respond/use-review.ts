/*
 * Finds one review by its id for a page that needs just that one. The stash is tried first, then
 * the newest pages in turn, and the outcome is given as ready, loading or error.
 */
import { type Read, useRead } from '@/core/use-read'
import type { Review } from '../review'
import { readStashedReview, stashReview } from '../review-stash'
import { surveysApi } from '../surveys-api'

/**
 * Together with the page size this reaches the 250 newest reviews at most.
 */
const PAGES_SEARCHED = 5
const PAGE_SIZE = 50

/**
 * The `satisfies` makes a status without an entry here a type error.
 */
const STATUSES = { loading: 'loading', loaded: 'ready', failed: 'error' } satisfies Record<
  Read<Review>['status'],
  string
>

/** From the inbox's hand; for a link that was opened by itself, from among the newest reviews. */
async function findReview(workspaceId: string, reviewId: string): Promise<Review> {
  const stashed = readStashedReview(reviewId, workspaceId)
  if (stashed) return stashed

  let cursor: string | null = null
  // The first round runs although the cursor is still null. From the second on, a null cursor
  // means the last page has been read.
  for (let page = 1; page === 1 || (cursor && page <= PAGES_SEARCHED); page++) {
    const { items, nextCursor } = await surveysApi.reviews(workspaceId, { cursor, limit: PAGE_SIZE })
    const found = items.find(({ id }) => id === reviewId)
    if (found) {
      // Kept, so that a later lookup can do without the pages.
      stashReview(found, workspaceId)
      return found
    }
    cursor = nextCursor
  }
  // Reaches the caller as the status 'error', not as an exception.
  throw new Error('The review is not among the newest ones')
}

export function useReview(workspaceId: string | null, reviewId: string | null) {
  const { data, status, reload } = useRead(findReview, workspaceId, reviewId)
  return { review: data ?? null, status: STATUSES[status], reload }
}
