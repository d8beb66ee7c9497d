/*
 * Counts the requests of useLiveRead on fake timers, while a fake server cuts the line, to pin
 * when a read lost after a write is made again and when it is given up.
 */
import { act, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { fakeServer, refusal } from '@/testing/fake-server'
import { apiClient } from './api/api-client'
import { useLiveRead } from './use-changes'

const readOrder = (id: string) => apiClient.get<string>(`/orders/${id}`)
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))

test.each(['answered', 'lost'])(
  'after a write that is %s, a read lost with the line is made again as soon as the server answers anything',
  async (how) => {
    vi.useFakeTimers()
    const server = fakeServer()
    let order = 'waiting'
    server.answer('GET /orders/1', () => order)
    server.answer('PATCH /orders/1', () => {
      // Set before the answer is lost: a write that fails here has still changed the order.
      order = 'confirmed'
      return how === 'lost' ? Promise.reject(new TypeError('Failed to fetch')) : order
    })
    const { result } = renderHook(() => useLiveRead(['orders'], readOrder, '1'))
    await wait(0)

    server.cut('GET /orders/1', { times: 1 })
    server.answer('GET /v2/auth/me', () => refusal(502, 'RESTARTING'), { times: 1 })
    // The cuts are used up before the refusal, and the 502 that comes then counts as an answer:
    // the line is back.
    server.cut('GET /v2/auth/me', { times: 2 })
    await apiClient.patch('/orders/1').catch(() => {})
    await wait(5000)
    expect(result.current.data).toBe('waiting')
    await wait(60_000)
    expect(result.current.data).toBe('confirmed')
    // The load at mount, the read that was cut, and its one repeat.
    expect(server.sent('GET /orders/1')).toHaveLength(3)
  },
)

test('a read that never gets an answer, while all else does, is given up until the next change', async () => {
  vi.useFakeTimers()
  const server = fakeServer()
  server.answer('/:any/:any', 'stored')
  renderHook(() => useLiveRead(['orders'], readOrder, '1'))
  await wait(0)

  server.cut('GET /orders/1')
  await apiClient.patch('/orders/1')
  await wait(600_000)
  // The number of attempts is left open; what counts is that ten more minutes add none.
  const { length } = server.sent('GET /orders/1')
  await wait(600_000)
  expect(server.sent('GET /orders/1')).toHaveLength(length)

  server.answer('GET /orders/1', 'stored')
  // Three cut attempts and the one that gets through make the 4 below.
  server.cut('GET /orders/1', { times: 3 })
  await apiClient.patch('/orders/1')
  await wait(60_000)
  expect(server.sent('GET /orders/1')).toHaveLength(length + 4)
})
