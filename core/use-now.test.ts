import { act, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { useNow } from './use-now'

test('the clock stands without an interval and catches up as soon as it gets one', () => {
  vi.useFakeTimers({ now: 1000 })
  const { result, rerender, unmount } = renderHook(useNow, { initialProps: null as number | null })
  act(() => void vi.advanceTimersByTime(5000))
  expect(result.current).toBe(1000)
  rerender(30_000)
  expect(result.current).toBe(6000)
  act(() => void vi.advanceTimersByTime(30_000))
  expect(result.current).toBe(36_000)
  unmount()
  expect(vi.getTimerCount()).toBe(0)
})
