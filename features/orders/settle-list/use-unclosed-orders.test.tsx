/*
 * Runs the paged hook against a fake server whose list shrinks between requests, to show that
 * loaded pages are read again together after a change.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { FetchDefaultsProvider } from '@/shell/frame/guard/fetch-defaults-provider'
import { fakeServer, success } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { ordersApi } from '../orders-api'
import { useUnclosedOrders } from './use-unclosed-orders'

test('further pages come on request, and after a change all are read again, so that no order falls between two', async () => {
  signInAs('owner')
  // At 20 a page, 45 orders make pages of 20, 20 and 5. The handler reads this variable on each
  // request, so reassigning it changes later answers.
  let open = Array.from({ length: 45 }, (_, index) => `o${index}`)
  fakeServer().answer('GET /orders/unclosed', ({ query }) => {
    const page = Number(query.page)
    const orders = open.slice((page - 1) * 20, page * 20).map((id) => ({ id, items: [] }))
    const totalPages = Math.ceil(open.length / 20)
    const pagination = {
      page,
      limit: 20,
      total: open.length,
      totalPages,
      hasNext: page < totalPages,
      hasPrev: page > 1,
    }
    return success(orders, { pagination })
  })
  const { result } = renderHook(() => useUnclosedOrders('w1'), { wrapper: FetchDefaultsProvider })
  const shown = () => result.current.groups.flatMap(({ rows }) => rows.map(({ id }) => id))

  await waitFor(() => expect(shown()).toHaveLength(20))
  act(() => result.current.loadMore())
  await waitFor(() => expect(shown()).toHaveLength(40))
  expect(result.current.hasMore).toBe(true)

  // Now o5 to o44 remain, exactly two pages. Rereading only the first would give o5 to o24 beside
  // the old o20 to o39, and o40 to o44 would be missing.
  open = open.slice(5)
  fakeServer().answer('POST /orders/o0/quick-complete', { isOpen: false })
  await act(() => ordersApi.quickComplete('o0', 'w1'))
  await waitFor(() => expect(shown()).toEqual(open))
  expect(result.current.hasMore).toBe(false)
})
