/*
 * Checks when a stored dismissal hides a hint, switching the selected workspace through the real
 * store.
 */
import { act, renderHook } from '@testing-library/react'
import { expect, test } from 'vitest'
import type { Workspace } from '@/core/workspace/workspace'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { useDismissedHint } from './use-dismissed-hint'

const select = (id: string | null) =>
  act(() => useWorkspaceStore.setState({ selectedWorkspace: id ? ({ id } as Workspace) : null }))

// A hint stays hidden while its version is at most the stored one: 2 hides 1 and 2 but not 3. The
// text "yes" becomes NaN, and no comparison with NaN holds.
test.each([
  ['2', 1, true],
  ['2', 2, true],
  ['2', 3, false],
  ['yes', 0, false],
])('stored "%s" hides version %i: %s', (stored, version, dismissed) => {
  select('w1')
  localStorage.setItem('vorla:hint:no-staff:w1', stored)
  expect(renderHook(() => useDismissedHint('no-staff', version)).result.current.dismissed).toBe(dismissed)
})

// One mounted hook goes through both switches, so it must read storage again whenever the
// workspace changes.
test('a dismissal belongs to its workspace', () => {
  select('w1')
  const { result } = renderHook(() => useDismissedHint('no-staff'))
  act(() => result.current.dismiss())
  select('w2')
  expect(result.current.dismissed).toBe(false)
  select('w1')
  expect(result.current.dismissed).toBe(true)
})

test('without a workspace the hint goes, and nothing is stored', () => {
  select(null)
  const { result } = renderHook(() => useDismissedHint('no-staff'))
  act(() => result.current.dismiss())
  expect(result.current.dismissed).toBe(true)
  expect(Object.keys(localStorage).filter((key) => key.startsWith('vorla:hint'))).toEqual([])
})
