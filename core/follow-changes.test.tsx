/*
 * Checks that a failed read rests for a while and is then repeated once for all who show it, with
 * `followChanges` installed as SWR middleware.
 */
import { act, renderHook } from '@testing-library/react'
import type { ReactNode } from 'react'
import useSWR, { SWRConfig } from 'swr'
import { expect, test, vi } from 'vitest'
import { followChanges } from './follow-changes'

/**
 * SWR's own retry is off, or it could add calls to the counts below.
 */
const Defaults = ({ children }: { children: ReactNode }) => (
  <SWRConfig value={{ use: [followChanges], shouldRetryOnError: false }}>{children}</SWRConfig>
)

test('a read that failed is made again, once, by the pages opened later, though a bar has shown it all along', async () => {
  const read = vi.fn().mockRejectedValueOnce(new Error('lost')).mockResolvedValue('two requests')
  const show = async () => {
    const { result } = renderHook(() => useSWR('requests', read).data, { wrapper: Defaults })
    // Lets the mocked read settle and its state updates land.
    await act(async () => {})
    return result
  }
  const bar = await show()
  // Drawn by the failure itself.
  await show()
  expect(read).toHaveBeenCalledTimes(1)

  // 5000 ms is past the 2000 ms rest after a failure.
  vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 5000)
  await Promise.all([show(), show()])
  expect(bar.current).toBe('two requests')
  expect(read).toHaveBeenCalledTimes(2)
})
