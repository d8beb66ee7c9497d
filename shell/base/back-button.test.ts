/*
 * Checks which one step `handleBackButton` takes on a page with unsaved input: the guard's
 * question or minimising the app.
 */
import { renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { handleBackButton } from './back-button'
import { useRegisterLeaveGuard } from './leave-guards'

/**
 * `vi.mock` is lifted above the imports, so the mock its factory uses must be hoisted too.
 */
const minimizeApp = vi.hoisted(() => vi.fn())
vi.mock('@capacitor/app', () => ({ App: { minimizeApp } }))

test.each([
  { canGoBack: true, entries: 9, outcome: 'asks' },
  { canGoBack: false, entries: 9, outcome: 'minimises' },
  { canGoBack: true, entries: 1, outcome: 'minimises' },
])(
  'on a dirty page with $entries entries and canGoBack $canGoBack it $outcome',
  async ({ canGoBack, entries, outcome }) => {
    // Both steps write to one list, so the final comparison also fails if both happen.
    const outcomes: string[] = []
    minimizeApp.mockImplementation(() => outcomes.push('minimises'))
    vi.spyOn(window.history, 'length', 'get').mockReturnValue(entries)
    renderHook(() => useRegisterLeaveGuard(true, () => outcomes.push('asks')))
    await handleBackButton(canGoBack)
    expect(outcomes).toEqual([outcome])
  },
)
