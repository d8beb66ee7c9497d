/*
 * Checks where a single review is looked for: first in the stash, then page by page up to a limit.
 * The number of requests is part of what is pinned.
 */
import { renderHook, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import type { Review } from '../review'
import { stashReview } from '../review-stash'
import { useReview } from './use-review'

// A find ends the search at once, so r3 costs 3 requests. r6 would be on the sixth page, and the
// search gives up after 5. r7 runs out of pages after 2.
test.each([
  ['on the third page', 'r3', 9, 'ready', 3],
  ['beyond the fifth page', 'r6', 9, 'error', 5],
  ['on no page', 'r7', 2, 'error', 2],
])('a review %s', async (_, reviewId, pages, status, requests) => {
  signInAs()
  // Each page holds one review, numbered like its cursor, and a request without a cursor gets page
  // 1.
  fakeServer().answer('GET /workspace/w1/reviews', ({ query: { cursor = '1' } }) => ({
    items: [{ id: `r${cursor}` }],
    nextCursor: Number(cursor) < pages ? String(Number(cursor) + 1) : null,
  }))
  const { result } = renderHook(() => useReview('w1', reviewId))
  await waitFor(() => expect(result.current.status).toBe(status))
  expect(fakeServer().sent()).toHaveLength(requests)
})

test.each([
  ['its own business', 'w1', 'ready'],
  ['no other business', 'w2', 'error'],
])('a stashed review is handed to %s', async (_, workspaceId, status) => {
  signInAs()
  stashReview({ id: 'kept' } as Review, 'w1')
  // The server has no reviews at all, so a ready result can only have come from the stash.
  fakeServer().answer(`GET /workspace/${workspaceId}/reviews`, { items: [] })
  const { result } = renderHook(() => useReview(workspaceId, 'kept'))
  await waitFor(() => expect(result.current.status).toBe(status))
})
