/*
 * Pins how the inbox remembers its filter and how its list grows, changes and is read again. The
 * held requests let a test choose when each answer arrives, which is how it brings about a late
 * one.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { tabStore } from '@/core/local-store'
import { fakeServer, holdRequests } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { type ReviewFilter, useReviewFilter } from './use-review-filter'
import { useReviewList } from './use-review-list'

// Each field is checked by itself. An unknown state falls back to 'all' while "3" still becomes 3,
// and 9 stars become 0 while the state is kept. Someone who is not an owner loses 'hidden' but
// keeps the stars, and broken JSON gives both defaults.
test.each([
  ['{"state":"archived","stars":"3"}', true, { state: 'all', stars: 3 }],
  ['{"state":"hidden","stars":9}', true, { state: 'hidden', stars: 0 }],
  ['{"state":"hidden","stars":2}', false, { state: 'all', stars: 2 }],
  ['{', true, { state: 'all', stars: 0 }],
])('the stored filter %s, for an owner: %s', (stored, isOwner, filter) => {
  tabStore.set('survey-reviews-filter', stored)
  expect(renderHook(() => useReviewFilter(isOwner)).result.current[0]).toEqual(filter)
})

test('more reviews add only the new ones, and none once the filter has changed', async () => {
  signInAs()
  const answer = holdRequests('GET /workspace/w1/reviews')
  const pageOf = (ids: string[], nextCursor: string) => ({ items: ids.map((id) => ({ id })), nextCursor })
  const { result, rerender } = renderHook((filter: ReviewFilter) => useReviewList('w1', filter), {
    initialProps: { state: 'all', stars: 0 },
  })
  const shown = () => result.current.page?.items.map(({ id }) => id)

  answer({}, pageOf(['a', 'b'], 'second'))
  await waitFor(() => expect(shown()).toEqual(['a', 'b']))
  // 'b' comes a second time, as it would when a new review pushes the list down by one. It must be
  // shown once.
  answer({ cursor: 'second' }, pageOf(['b', 'c'], 'third'))
  await act(() => result.current.loadMore())
  expect(shown()).toEqual(['a', 'b', 'c'])

  // Not awaited, because the request for the third page has to be still open when the filter
  // changes.
  act(() => void result.current.loadMore())
  rerender({ state: 'pending', stars: 0 })
  answer({ state: 'pending' }, pageOf(['p'], 'more'))
  await waitFor(() => expect(shown()).toEqual(['p']))
  // The answer to the old filter arrives last. Neither its review nor its cursor may get into the
  // new list.
  answer({ cursor: 'third' }, pageOf(['d'], 'fourth'))
  await waitFor(() => expect(result.current.isLoadingMore).toBe(false))
  expect(result.current.page).toMatchObject({ items: [{ id: 'p' }], nextCursor: 'more' })
})

test('the inbox is read again when the panel is looked at again, as long as it was', async () => {
  signInAs()
  // The cursor is the number of the review on its page: with 3 as the newest, the pages are r3, r2
  // and r1.
  let newest = 3
  fakeServer().answer('GET /workspace/w1/reviews', ({ query: { cursor = newest } }) => ({
    items: [{ id: `r${cursor}` }],
    nextCursor: Number(cursor) > 1 ? String(Number(cursor) - 1) : null,
  }))
  const draw = () => renderHook(() => useReviewList('w1', { state: 'hidden', stars: 0 })).result
  const list = draw()
  const shown = () => list.current.page?.items.map(({ id }) => id)
  await waitFor(() => expect(shown()).toEqual(['r3']))
  await act(() => list.current.loadMore())

  // Two pages were open, r3 and r2. After the new review, two pages from the top are r4 and r3, so
  // the length stays while the content moves.
  newest = 4
  // Puts the clock a minute ahead without waiting; the focus event then stands for the return to
  // the panel.
  vi.setSystemTime(Date.now() + 60_000)
  window.dispatchEvent(new Event('focus'))
  await waitFor(() => expect(shown()).toEqual(['r4', 'r3']))

  // A second mount with the same filter has two reviews too, so the length is not tied to the hook
  // that loaded more.
  const afterReply = draw()
  await waitFor(() => expect(afterReply.current.page?.items).toHaveLength(2))
})
