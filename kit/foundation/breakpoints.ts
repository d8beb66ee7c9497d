/*
 * Lets components follow the window's width: a media query becomes a subscription to matchMedia,
 * and the named breakpoints are built on top of it as minimum widths in pixels.
 */
import { useCallback, useSyncExternalStore } from 'react'

export const BREAKPOINTS = { medium: 768, expanded: 1024, wide: 1440 } as const

export const MEDIA = {
  medium: `(min-width: ${BREAKPOINTS.medium}px)`,
  expanded: `(min-width: ${BREAKPOINTS.expanded}px)`,
  wide: `(min-width: ${BREAKPOINTS.wide}px)`,
} as const

export type Breakpoint = 'compact' | keyof typeof BREAKPOINTS

export function useMediaQuery(query: string) {
  // Stays the same function while the query does, or React would detach and attach the listener on
  // every render.
  const subscribe = useCallback(
    (onChange: () => void) => {
      const list = window.matchMedia(query)
      if (typeof list.addEventListener === 'function') {
        list.addEventListener('change', onChange)
        return () => list.removeEventListener('change', onChange)
      }
      // Older web views know only this pair.
      list.addListener(onChange)
      return () => list.removeListener(onChange)
    },
    [query],
  )
  // On the server no query matches, so useBreakpoint gives compact there.
  return useSyncExternalStore(
    subscribe,
    () => window.matchMedia(query).matches,
    () => false,
  )
}

/** For a scroll that the panel starts: smooth, unless the system asks for less motion. */
export const scrollBehavior = (): ScrollBehavior =>
  window.matchMedia('(prefers-reduced-motion: reduce)').matches ? 'instant' : 'smooth'

export function useMinBreakpoint(name: keyof typeof BREAKPOINTS) {
  return useMediaQuery(MEDIA[name])
}

export function useBreakpoint(): Breakpoint {
  const medium = useMinBreakpoint('medium')
  const expanded = useMinBreakpoint('expanded')
  const wide = useMinBreakpoint('wide')
  // Widest first, because the queries overlap: at 1100 px both medium and expanded match, and the
  // answer is expanded.
  if (wide) return 'wide'
  if (expanded) return 'expanded'
  return medium ? 'medium' : 'compact'
}
