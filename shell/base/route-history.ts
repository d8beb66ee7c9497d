import type { Router } from '@/core/router'
import { currentPlace, isAtEntrance } from '@/core/router/history'
import { pathOf } from '@/core/router/resolve-page'
import { onSignOut } from '@/core/session/sign-out'

let current: { path: string; entryKey: string } | null = null
let previous: string | null = null

// The entries below the next sign-in are the last person's, and the nearest is the very page it returns to.
onSignOut(() => {
  current = null
  previous = null
})

/** Called by the layouts on every change of the path. */
export function recordRoute(visitedPath: string | null) {
  if (!visitedPath) return
  const path = pathOf(visitedPath)
  // A redirect stays in the same history entry and leaves nothing to go back to. The entry tells that, the kind
  // of the last move doesn't: a pushed page may already have replaced its own address when this runs.
  const entryKey = currentPlace().key
  if (current && current.path !== path && current.entryKey !== entryKey) previous = current.path
  current = { path, entryKey }
}

/** The path visited before this one; null after a reload, and wherever no page of the panel lies below. */
export const previousRoute = () => (isAtEntrance() ? null : previous)

/** Back to where the user came from, or to `fallback` when going back would leave the panel. */
export function goBackOr(router: Pick<Router, 'back' | 'replace'>, fallback: string) {
  if (previousRoute() === null) router.replace(fallback)
  else router.back()
}
