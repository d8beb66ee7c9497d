/*
 * Moves a fake clock and checks what useNow shows and how often useNewDay calls back.
 */
import { act, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { useNewDay, useNow } from './use-now'

test('the clock stands without an interval and catches up as soon as it gets one', () => {
  vi.useFakeTimers({ now: 1000 })
  const { result, rerender, unmount } = renderHook(useNow, { initialProps: null as number | null })
  act(() => void vi.advanceTimersByTime(5000))
  expect(result.current).toBe(1000)
  // Getting an interval reads the clock at once: 1000 + 5000 gives 6000, without waiting for the
  // first tick.
  rerender(30_000)
  expect(result.current).toBe(6000)
  act(() => void vi.advanceTimersByTime(30_000))
  expect(result.current).toBe(36_000)
  unmount()
  expect(vi.getTimerCount()).toBe(0)
})

test('a new day is told once: at midnight, or as soon as a device that slept is looked at', () => {
  vi.useFakeTimers({ now: Date.parse('2026-03-20T23:59:50+03:30') })
  const begin = vi.fn()
  renderHook(() => useNewDay(begin))
  act(() => void vi.advanceTimersByTime(9000))
  expect(begin).toHaveBeenCalledTimes(0)
  // The check at 60 seconds falls on 00:00:50, the first look after midnight.
  act(() => void vi.advanceTimersByTime(60_000))
  expect(begin).toHaveBeenCalledTimes(1)

  // Setting the time fires no timer, as in sleep; two days on, one look still calls back just
  // once.
  vi.setSystemTime('2026-03-22T08:00:00+03:30')
  act(() => void document.dispatchEvent(new Event('visibilitychange')))
  expect(begin).toHaveBeenCalledTimes(2)
})
