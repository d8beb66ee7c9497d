/*
 * Checks how one review is found by its id when the server offers only pages of reviews: by
 * following the cursor for at most five pages, and then by falling back on a review stashed after
 * a write. What the server returns goes before the stash, and the stash counts only for its own
 * workspace.
 */
import { renderHook, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import type { Review } from '../../model/review'
import { stashReview } from '../review-stash'
import { useReview } from './use-review'

// The columns are the id sought, the number of pages on the server, the expected result and the
// number of requests.
test.each([
  ['on the third page is found', 'r3', 9, { id: 'r3' }, 3],
  ['beyond the fifth page is not', 'r6', 9, null, 5],
  ['on no page is not', 'r7', 2, null, 2],
])('a review %s', async (_, reviewId, pages, found, requests) => {
  signInAs()
  // Page n holds the single review rn and points to page n + 1 until the last one. So r3 takes
  // three requests, and r6 would need a sixth that is not made.
  fakeServer().answer('GET /workspace/w1/reviews', ({ query: { cursor = '1' } }) => ({
    items: [{ id: `r${cursor}` }],
    nextCursor: Number(cursor) < pages ? String(Number(cursor) + 1) : null,
  }))
  const { result } = renderHook(() => useReview('w1', reviewId))
  await waitFor(() => expect(result.current.data).toEqual(found))
  // Counting the requests shows that the search stops at the match, and not just that it finds it.
  expect(fakeServer().sent()).toHaveLength(requests)
})

test('a review is read again, whatever the inbox has handed over', async () => {
  signInAs()
  stashReview({ id: 'r1', internalNote: 'قدیمی' } as Review, 'w1')
  // The same id with another note, so the result tells which of the two sources it came from.
  fakeServer().answer('GET /workspace/w1/reviews', { items: [{ id: 'r1', internalNote: 'تازه' }] })
  const { result } = renderHook(() => useReview('w1', 'r1'))
  await waitFor(() => expect(result.current.data).toEqual({ id: 'r1', internalNote: 'تازه' }))
})

// With no reviews from the server, the stash is the only source left. The review comes back with
// the workspace it was stashed for, and from another workspace the result is null.
test.each([
  ['its own business', 'w1', { id: 'kept', workspaceId: 'w1' }],
  ['no other business', 'w2', null],
])('a stashed review that is no longer among the newest is handed to %s', async (_, workspaceId, found) => {
  signInAs()
  stashReview({ id: 'kept' } as Review, 'w1')
  fakeServer().answer(`GET /workspace/${workspaceId}/reviews`, { items: [] })
  const { result } = renderHook(() => useReview(workspaceId, 'kept'))
  await waitFor(() => expect(result.current.data).toEqual(found))
})
