// The server has no read of a single review, so the inbox hands one to the next page through the tab's storage.

import { isRecord } from '@/core/is-record'
import { parseJson, tabStore } from '@/core/local-store'
import type { Review } from '../model/review'

const keyOf = (reviewId: string) => `survey-review:${reviewId}`

export const stashReview = (review: Review, workspaceId: string) =>
  tabStore.set(keyOf(review.id), JSON.stringify({ ...review, workspaceId }))

/** The tab outlives a sign-out, so a review is handed only to the business that it was read in. */
export function readStashedReview(reviewId: string, workspaceId: string): Review | null {
  const stashed = parseJson(tabStore.get(keyOf(reviewId)))
  return isRecord(stashed) && stashed.id === reviewId && stashed.workspaceId === workspaceId
    ? (stashed as unknown as Review)
    : null
}
