/*
 * Tests the small foundations of the kit: the merging of classes, the slot, the breakpoints and
 * the theme. What the browser would report, such as the width or the system's colour scheme, comes
 * from a stubbed matchMedia, while the components and hooks run in a rendered tree.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react'
import { createRef } from 'react'
import { expect, test, vi } from 'vitest'
import { useBreakpoint } from './breakpoints'
import { cn } from './cn'
import { Slot } from './slot'
import { ThemeProvider, useColorScheme, useTheme } from './theme-provider'

// A size and a colour share the prefix text and must not remove each other, while p-0 also takes
// pb-safe away. The false, null and switched-off entries passed along must add nothing.
test.each([
  ['text-body-sm text-ink-2', 'text-body-sm text-ink-2'],
  ['text-control text-ink text-title-1 text-ink-3', 'text-title-1 text-ink-3'],
  ['rounded-card shadow-card rounded-full shadow-none', 'rounded-full shadow-none'],
  ['shadow-overlay shadow-ink/20', 'shadow-overlay shadow-ink/20'],
  [
    'icons-5 duration-fast pb-safe max-w-app icons-3.5 duration-slow p-0 max-w-sm',
    'icons-3.5 duration-slow p-0 max-w-sm',
  ],
])('cn makes "%s" into "%s"', (given, merged) => expect(cn(given, false, null, { hidden: false })).toBe(merged))

test("a slot's child wins, but classes, styles, handlers and references are shared", () => {
  const calls: string[] = []
  const own = createRef<HTMLElement>()
  const childs = createRef<HTMLButtonElement>()
  const { unmount } = render(
    <Slot ref={own} id="own" title="own" className="a" style={{ top: 1, left: 1 }} onClick={() => calls.push('own')}>
      <button
        ref={childs}
        type="button"
        id="child"
        className="b"
        style={{ top: 2 }}
        onClick={() => calls.push('child')}
      />
    </Slot>,
  )
  const button = screen.getByRole('button')
  fireEvent.click(button)

  // The title comes from the slot because the child has none; the id is set on both, and the
  // child's stays.
  expect(button).toMatchObject({ id: 'child', title: 'own', className: 'a b' })
  expect([button.style.top, button.style.left]).toEqual(['2px', '1px'])
  expect(calls).toEqual(['child', 'own'])
  expect([own.current, childs.current]).toEqual([button, button])
  unmount()
  // Both references must be released, not only the child's.
  expect([own.current, childs.current]).toEqual([null, null])
})

test('a slot draws nothing for a text and refuses two children', () => {
  expect(render(<Slot>text</Slot>).container.innerHTML).toBe('')
  expect(() =>
    render(
      <Slot>
        <b />
        <i />
      </Slot>,
    ),
  ).toThrow('exactly one child')
})

test('the breakpoint follows the width, also through the older listener methods', () => {
  let width = 767
  const listeners = new Set<() => void>()
  // Has no addEventListener, so the hook must take the older pair. The result is worked out when
  // the query is made: the 768 in its text is compared with the width of that moment.
  vi.stubGlobal('matchMedia', (query: string) => ({
    matches: width >= Number(/\d+/.exec(query)),
    addListener: (listener: () => void) => listeners.add(listener),
    removeListener: (listener: () => void) => listeners.delete(listener),
  }))
  const { result, unmount } = renderHook(useBreakpoint)
  const at = (next: number) => {
    width = next
    // Without act the new render might not be done when result.current is read.
    act(() => {
      for (const listener of listeners) listener()
    })
    return result.current
  }

  expect([767, 768, 1024, 1440].map(at)).toEqual(['compact', 'medium', 'expanded', 'wide'])
  unmount()
  // The listeners of all three queries must be gone.
  expect(listeners.size).toBe(0)
})

/**
 * The stored value and the stub are set before the hook mounts, so that they are in place at the
 * first render.
 */
function renderTheme(stored: string, systemIsDark: boolean) {
  localStorage.setItem('theme', stored)
  vi.stubGlobal('matchMedia', () => ({ matches: systemIsDark }))
  return renderHook(() => ({ ...useTheme(), scheme: useColorScheme() }), { wrapper: ThemeProvider }).result
}

test('a theme choice is stored, painted and seen by every reader', () => {
  const result = renderTheme('dark', false)
  expect(result.current).toMatchObject({ theme: 'dark', scheme: 'dark', mounted: true })
  expect(document.documentElement.className).toBe('dark')

  act(() => result.current.setTheme('system'))
  // The choice itself stays system; only the scheme is resolved, here to light.
  expect(result.current).toMatchObject({ theme: 'system', scheme: 'light' })
  expect(document.documentElement.className).toBe('light')
  expect(localStorage.getItem('theme')).toBe('system')
})

test('a stored value that is no theme follows the system', () => {
  expect(renderTheme('deep blue', true).current).toMatchObject({ theme: 'system', scheme: 'dark' })
})
