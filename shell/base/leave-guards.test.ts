/*
 * Mounts the guard hooks, which share one module-wide list, and checks whether leaving asks first
 * or goes through.
 */
import { renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { requestLeave, useRegisterLeaveGuard } from './leave-guards'
import { useUnsavedLeave } from './use-unsaved-leave'

// The newest dirty guard alone is asked: with `[true, false]` guard 1 is clean, so guard 0 asks.
// `left` stays out because these guards never call `proceed`.
test.each([
  [[], ['left']],
  [[false, false], ['left']],
  [[true, true], ['asked 1']],
  [[true, false], ['asked 0']],
])('with guards dirty as %j, leaving gives %j', (dirty, expected) => {
  const calls: string[] = []
  for (const [index, isDirty] of dirty.entries()) {
    renderHook(() => useRegisterLeaveGuard(isDirty, () => calls.push(`asked ${index}`)))
  }
  requestLeave(() => calls.push('left'))
  expect(calls).toEqual(expected)
})

test('a page holds neither a navigation nor the tab once it is saved or gone', () => {
  const holds = () => {
    const navigate = vi.fn()
    requestLeave(navigate)
    // `dispatchEvent` returns false once a listener prevents the event, which works only on a
    // cancelable one.
    const tab = !window.dispatchEvent(new Event('beforeunload', { cancelable: true }))
    return { navigation: navigate.mock.calls.length === 0, tab }
  }
  const page = renderHook((dirty) => useUnsavedLeave(dirty, () => {}), { initialProps: true })
  expect(holds()).toEqual({ navigation: true, tab: true })
  page.rerender(false)
  expect(holds()).toEqual({ navigation: false, tab: false })
  // Dirty again, so that the release below can come only from unmounting.
  page.rerender(true)
  page.unmount()
  expect(holds()).toEqual({ navigation: false, tab: false })
})
