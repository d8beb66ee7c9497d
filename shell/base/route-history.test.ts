/*
 * Replays navigation through the real history module and checks which earlier path is remembered.
 * `walk` loads fresh modules at a first address and records one route after each visit; the cases
 * then hand a fake router to `goBackOr`, which must either go back or replace with the fallback.
 */
import { expect, test, vi } from 'vitest'

/** Loads the first address in a fresh tab, then makes each visit's moves and records it as a layout does. */
async function walk(firstAddress: string, visits: string[]) {
  // The remembered routes live in module variables, so each walk needs new copies, imported once
  // the first address is in place.
  vi.resetModules()
  window.history.replaceState(null, '', firstAddress)
  const history = await import('@/core/router/history')
  const routes = await import('./route-history')
  routes.recordRoute(window.location.pathname)
  for (const visit of visits) {
    // All moves of a visit run before the route is recorded: 'push /orders, replace
    // /orders?page=1' ends with a replace, yet its history entry is new, so '/home' becomes the
    // previous path.
    for (const move of visit.split(', ')) {
      const [kind, address] = move.split(' ') as ['push' | 'replace', string]
      history[kind](address)
    }
    routes.recordRoute(window.location.pathname)
  }
  return routes
}

test.each([
  ['a page opened directly', '/appointments/new', [], null],
  ['a move inside the panel', '/calendar', ['push /appointments/new'], '/calendar'],
  ['a redirect in a fresh tab', '/settings/staff', ['replace /settings/workspace-users'], null],
  ['a redirect on the way', '/tools', ['push /reports', 'replace /reports/weekly'], '/tools'],
  ['a page that tidies its address at once', '/home', ['push /orders, replace /orders?page=1'], '/home'],
  ['another query or a trailing slash', '/customers/', ['push /customers?page=2'], null],
])('%s', async (_, firstAddress, visits, previous) => {
  const { previousRoute, goBackOr } = await walk(firstAddress, visits)
  const router = { back: vi.fn(), replace: vi.fn() }
  goBackOr(router, '/fallback')

  expect(previousRoute()).toBe(previous)
  expect(router.back).toHaveBeenCalledTimes(previous ? 1 : 0)
  expect(router.replace.mock.calls).toEqual(previous ? [] : [['/fallback']])
})

test('back on the page that the tab came in by, nothing of the panel lies below', async () => {
  const { previousRoute, recordRoute } = await walk('/customers/5', ['push /customers/edit'])
  const history = await import('@/core/router/history')
  history.back()
  await vi.waitFor(() => expect(history.currentPlace().address).toBe('/customers/5'))
  recordRoute('/customers/5')

  // Recording '/customers/5' has just made '/customers/edit' the remembered path; the null comes
  // from standing on the entrance entry.
  expect(previousRoute()).toBeNull()
})
