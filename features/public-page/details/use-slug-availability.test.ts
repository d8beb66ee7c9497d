/*
 * Drives useSlugAvailability through a burst of typing with faked timers and server answers that
 * the test releases by hand.
 */
import { act, renderHook } from '@testing-library/react'
import { expect, onTestFinished, test, vi } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { useSlugAvailability } from './use-slug-availability'

test('an answer holds only for the slug that it was asked for', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  // Holds the resolver of each pending request by slug, so answers can come late.
  const answers = new Map<string | undefined, (answer: object) => void>()
  fakeServer().answer(
    '/workspace/workspaces/w1/online/check-slug',
    ({ query }) => new Promise<object>((answer) => answers.set(query.slug, answer)),
  )
  const { result, rerender } = renderHook((slug) => useSlugAvailability('w1', slug, 'own'), { initialProps: 'own' })
  async function typeAndRest(...slugs: string[]) {
    for (const slug of slugs) rerender(slug)
    expect(result.current).toMatchObject({ isAvailable: null, isChecking: false })
    await act(() => vi.advanceTimersByTimeAsync(500))
  }
  expect(result.current.isAvailable).toBe(true)

  // Too short to be asked for, and "ros" gives way to "roz" before 500 ms pass, so neither shows
  // up among the keys below.
  await typeAndRest('ro')
  await typeAndRest('ros', 'roz')
  expect(result.current.isChecking).toBe(true)
  await typeAndRest('roza')
  expect([...answers.keys()]).toEqual(['roz', 'roza'])

  // This refusal comes after the typing moved on to "roza" and must not show.
  answers.get('roz')?.({ available: false })
  answers.get('roza')?.({ available: true })
  await vi.waitFor(() => expect(result.current.isAvailable).toBe(true))
  await typeAndRest('rozan')
})
