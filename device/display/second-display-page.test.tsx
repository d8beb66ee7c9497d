/*
 * Checks that an empty list read yesterday is not shown as today's.
 */
import { act, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { SecondDisplayPage } from './second-display-page'

test('a computer that wakes up on another day never tells customers that nothing is left of it', async () => {
  // 18:00 UTC is 21:30 in Tehran, and the later 05:00 is 08:30 the next day. Only `Date` is faked,
  // so `findByText` can still wait on real timers.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-12-28T18:00:00Z') })
  const server = fakeServer()
  server.answer('GET /app/desktop/summary', { next: null, upcoming: [] })
  signInAs()
  render(<SecondDisplayPage />)
  await screen.findByText('نوبت دیگری برای امروز نمانده است.')

  server.cut('GET /app/desktop/summary')
  vi.setSystemTime(new Date('2026-12-29T05:00:00Z'))
  await act(async () => void document.dispatchEvent(new Event('visibilitychange')))
  expect(screen.queryByText('نوبت دیگری برای امروز نمانده است.')).toBeNull()
})
