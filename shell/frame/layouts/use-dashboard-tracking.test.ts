/*
 * Runs the tracking hook against the real router history and event queue, with a fake clock and a
 * faked tab visibility, and follows one viewer from /tools to /settings to a hidden tab.
 */
import { act, renderHook } from '@testing-library/react'
import { expect, onTestFinished, test, vi } from 'vitest'
import { push } from '@/core/router/history'
import { pendingEvents } from '@/core/telemetry/tracker'
import { hasInAppHistory } from '@/features/assistant/in-app-history'
import { signInAs } from '@/testing/sign-in-as'
import { useDashboardTracking } from './use-dashboard-tracking'

test('a page counts as viewed when it is shown, at most once in 30 seconds', () => {
  vi.useFakeTimers()
  // Hiding the tab sends the waiting events.
  vi.spyOn(navigator, 'sendBeacon').mockReturnValue(true)
  onTestFinished(() => void vi.useRealTimers())
  const views = () => pendingEvents().flatMap(({ name, path }) => (name === 'owner_page_view' ? [path] : []))
  const turn = (state: DocumentVisibilityState) => {
    vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state)
    document.dispatchEvent(new Event('visibilitychange'))
  }
  push('/tools')
  signInAs('staff')
  renderHook(useDashboardTracking)
  // Mounting and this event fall within the same 30 seconds, so together they give one view.
  turn('visible')
  expect(views()).toEqual(['/tools'])
  expect(hasInAppHistory()).toBe(false)

  // Exactly 30 seconds are enough for the same page to count again. The move to /settings needs no
  // wait, and its query is left out of the recorded path.
  vi.setSystemTime(Date.now() + 30_000)
  turn('visible')
  act(() => push('/settings?from=tools'))
  expect(views()).toEqual(['/tools', '/tools', '/settings'])
  expect(hasInAppHistory()).toBe(true)

  turn('hidden')
  act(() => push('/home'))
  expect(views()).not.toContain('/home')
})
