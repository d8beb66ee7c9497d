/*
 * Runs `useOrderList` against a fake server whose number of pages the test can change between
 * requests. One test shrinks the list under an open page; the other hides and restores an order
 * through the settle view.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { fakeServer, success } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { publishSettleView } from '../settle/settle-view'
import { useOrderList } from './use-order-list'

/** Every page that exists holds one order, named after it. */
function serve(pages: () => number) {
  signInAs()
  fakeServer().answer('GET /orders', ({ query }) => {
    const page = Number(query.page)
    // `pages` is called at each request, so a test that reassigns its variable changes the next
    // answer.
    const pagination = { page, limit: 20, total: pages() * 20, totalPages: pages() }
    return success(page <= pages() ? [{ id: `o${page}` }] : [], { pagination })
  })
}

test('a page past the end of a list that shrank shows the last one', async () => {
  let pages = 3
  serve(() => pages)
  const { result } = renderHook(() => useOrderList('w1', 'history'))
  await waitFor(() => expect(result.current.pages).toBe(3))

  // Page 3 now comes back empty with a total of 2 pages, so the hook reads page 2 as well and
  // reports that number.
  pages = 2
  act(() => result.current.turnPage(3))
  await waitFor(() => expect(result.current).toMatchObject({ orders: [{ id: 'o2' }], page: 2, pages: 2 }))
})

test('an order that is being settled leaves the upcoming tab, and an undo brings it back', async () => {
  serve(() => 1)
  const { result } = renderHook(() => useOrderList('w1', 'upcoming'))
  await waitFor(() => expect(result.current.orders).toHaveLength(1))

  // The hook filters the hidden ids while rendering, so the change is visible right after `act`,
  // with no request to wait for.
  act(() => publishSettleView([{ orderId: 'o1', workspaceId: 'w1' }], new Set()))
  expect(result.current.orders).toEqual([])
  act(() => publishSettleView([], new Set()))
  expect(result.current.orders).toHaveLength(1)
})
