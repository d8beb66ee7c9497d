/*
 * Renders the whole runtime against a fake server and a stubbed shell, and checks what must happen
 * without a click: dropping an old call, recounting the badge, and rereading each minute.
 */
import { act, render, screen, waitFor } from '@testing-library/react'
import { expect, onTestFinished, test, vi } from 'vitest'
import { useConnectionStore } from '@/core/api/connection-store'
import { onReturn } from '@/core/on-return'
import { useAuthStore } from '@/core/session/auth-store'
import { appointmentsApi } from '@/features/calendar/appointments-api'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { DesktopRuntime } from './desktop-runtime'

/** Returns the function that makes the phone ring. */
function installShell() {
  // A callback's id is its index here: `push` returns the new length, so the first one gets 1 - 1
  // = 0.
  const callbacks: ((event: object) => void)[] = []
  let callerHandler = 0
  vi.stubGlobal('__TAURI_INTERNALS__', {
    transformCallback: (callback: (event: object) => void) => callbacks.push(callback) - 1,
    async invoke(_command: string, { event, handler }: { event?: string; handler: number }) {
      // Keeps the id that was registered for this event, so that `ring` reaches the right callback
      // among several. Each command resolves to undefined.
      if (event === 'caller-id') callerHandler = handler
    },
  })
  return (number: string) => callbacks[callerHandler]?.({ payload: { number } })
}

test('a card that was open when the session ended is not shown to whoever signs in next', async () => {
  const ring = installShell()
  fakeServer().answer('GET /app/desktop/summary', { pendingCount: 0 })
  signInAs()
  render(<DesktopRuntime />)
  act(() => ring('102'))
  await screen.findByRole('dialog')

  // The runtime stays mounted throughout, so its state outlives the session unless it clears the
  // caller itself while nobody is signed in.
  act(() => useAuthStore.setState({ isAuthenticated: false }))
  await act(async () => void signInAs('staff'))
  expect(screen.queryByRole('dialog')).toBeNull()
})

test('the badge is counted anew once a request has been decided here', async () => {
  installShell()
  const server = fakeServer()
  server.answer('GET /app/desktop/summary', { pendingCount: 1 })
  server.answer('PATCH /appointments/:id/status', { id: 'v1' })
  signInAs()
  render(<DesktopRuntime />)
  const counts = () => server.sent('GET /app/desktop/summary')
  // The first count must be in before the status changes; otherwise the second could not be put
  // down to the change.
  await waitFor(() => expect(counts()).toHaveLength(1))
  await appointmentsApi.updateAppointmentStatus('w1', 'v1', 'booked')
  await waitFor(() => expect(counts()).toHaveLength(2))
})

test('a window that is never left reads once a minute what colleagues have written, while there is a line', () => {
  vi.useFakeTimers()
  installShell()
  fakeServer().answer('GET /app/desktop/summary', { pendingCount: 0 })
  signInAs()
  render(<DesktopRuntime />)
  const reload = vi.fn()
  onTestFinished(onReturn(reload))

  vi.advanceTimersByTime(60_000)
  expect(reload).toHaveBeenCalledTimes(1)
  // The timer still fires in the second minute, but `lookAgain` sends no focus event unless the
  // status is 'connected'.
  useConnectionStore.getState().setOffline()
  vi.advanceTimersByTime(60_000)
  expect(reload).toHaveBeenCalledTimes(1)
})
