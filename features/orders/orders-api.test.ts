/*
 * Drives ordersApi against a fake server, so the query strings, headers, repeats and error shapes
 * are checked as a caller meets them. The setup signs in and answers the token renewal, on which
 * the tests with a 401 depend. Answers are registered per route before the call, and the requests
 * the server received are read back afterwards.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { TOKEN_REFRESH_PATH } from '@/core/api/token-refresh'
import { fakeServer, refusal, success } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { ordersApi } from './orders-api'

const QUICK_COMPLETE = 'POST /orders/o1/quick-complete'
/**
 * Never settles, which makes a route accept a request and then stay silent.
 */
const never = () => new Promise<null>(() => {})

beforeEach(() => {
  signInAs()
  fakeServer().answer(TOKEN_REFRESH_PATH, { accessToken: 'renewed', refreshToken: 'next' })
})

test('the list sends only the filters that are set, and is read again with a renewed token', async () => {
  const server = fakeServer()
  server.answer('/orders', [{ id: 'o1' }])
  // Registered after the lasting answer and good for one request: the first read meets the 401,
  // and the repeat gets the list.
  server.answer('/orders', refusal(401, 'TOKEN_EXPIRED'), { times: 1 })

  const { orders } = await ordersApi.getOrders({ workspaceId: 'w1', isOpen: false, excludeUnclosed: false, q: '' })

  expect(orders).toEqual([{ id: 'o1' }])
  // Index 1 is the repeat. Of the three falsy filters only isOpen is sent, as the text 'false';
  // excludeUnclosed and the empty q are dropped.
  expect(server.sent('/orders')[1]?.query).toEqual({ workspaceId: 'w1', isOpen: 'false' })
  expect(server.sent('/orders')[1]?.headers.get('Authorization')).toBe('Bearer renewed')
})

test('a failed list read rejects as a read and never toasts; a failed write does', async () => {
  const [server, toasts] = [fakeServer(), watchErrorToasts()]
  const read = { name: 'AppError', context: { method: 'get' } }

  server.refuse('/orders', 429, 'RATE_LIMITED')
  await expect(ordersApi.getOrders()).rejects.toMatchObject({ ...read, statusCode: 429, isNetworkError: false })
  // Here no answer arrives at all, so the error has to say isNetworkError, unlike the 429 above.
  server.cut('/orders')
  await expect(ordersApi.getOrders()).rejects.toMatchObject({ ...read, isNetworkError: true })

  // The answer carries no id, so the write counts as failed although the server did not refuse it.
  server.answer('POST /orders/o1/items', {})
  const line = { serviceId: 's1', staffId: null, quantity: 1, price: 0 }
  await expect(ordersApi.addOrderItem('o1', line, 'w1', { idempotencyKey: 'k1' })).rejects.toThrow(
    'خدمت به سفارش اضافه نشد.',
  )
  // Two reads and one write have failed by now, so a single toast proves that the reads raised
  // none.
  await expect.poll(toasts).toHaveLength(1)
})

test('answers in another shape are still read', async () => {
  const server = fakeServer()
  server.answer('/orders', { orders: [] })
  server.answer('/orders/unclosed', success([], { pagination: { pages: 2 } as never }))
  server.answer('PUT /orders/o1', { data: { id: 'o1' } })

  expect(await ordersApi.getOrders()).toMatchObject({ orders: [], pagination: { total: 0, page: 1, limit: 20 } })
  // The answer gives neither a page nor totalPages: page 2 comes from the call's own argument, and
  // totalPages is filled from `pages`.
  expect((await ordersApi.getUnclosed('w1', 2)).pagination).toMatchObject({ page: 2, pages: 2, totalPages: 2 })
  expect(await ordersApi.updateOrder('o1', { notes: '' })).toEqual({ id: 'o1' })
})

test('a completion sent while leaving outlives the page and is repeated only once', async () => {
  const server = fakeServer()
  const fetched = vi.spyOn(globalThis, 'fetch')
  // The body is not JSON, so there is no server message to show and the error falls back to the
  // copy of quickComplete.
  server.answer(QUICK_COMPLETE, new Response('no', { status: 401 }))

  const completion = ordersApi.quickComplete('o1', 'w&1', { keepalive: true })

  await expect(completion).rejects.toMatchObject({ statusCode: 401, message: 'نوبت بسته نشد.' })
  // Two entries mean the first attempt and one repeat. An unencoded ampersand would cut the id
  // down to 'w'.
  expect(server.sent(QUICK_COMPLETE).map(({ query }) => query.workspaceId)).toEqual(['w&1', 'w&1'])
  expect(fetched.mock.lastCall?.[1]?.keepalive).toBe(true)
})

// The silence falls once on the completion itself and once on the renewal that its 401 sets off.
test.each([QUICK_COMPLETE, TOKEN_REFRESH_PATH])('it gives up when %s stays unanswered', async (silentRoute) => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const server = fakeServer()
  const timeUp = new AbortController()
  // Faked setTimeout does not drive AbortSignal.timeout, so the test holds the signal and aborts
  // it by hand.
  const timeout = vi.spyOn(AbortSignal, 'timeout').mockReturnValue(timeUp.signal)
  server.refuse(QUICK_COMPLETE, 401, 'TOKEN_EXPIRED')
  server.answer(silentRoute, never)

  const completion = ordersApi.quickComplete('o1', 'w1', { keepalive: true })
  // The time may run out only after the silent route has been reached; otherwise the test would
  // end an earlier step.
  await expect.poll(() => server.sent(silentRoute)).toHaveLength(1)
  timeUp.abort()
  vi.advanceTimersByTime(30_000)

  await expect(completion).rejects.toMatchObject({ code: 'NETWORK_ERROR', isNetworkError: true })
  expect(timeout).toHaveBeenLastCalledWith(30_000)
})
