/*
 * Checks resolvePage with the real DYNAMIC_ROUTES against a small set of prepared pages: which
 * page and parameters an address gets, and which addresses get null.
 */
import { expect, test } from 'vitest'
import { DYNAMIC_ROUTES, resolvePage } from './resolve-page'

const pages = new Set(['/', '/customers', '/customers/new', '/appointments/new', '/orders/deposit/reject'])
// A rule counts only when isPage knows its target, so without these no rule would bind.
for (const { target } of DYNAMIC_ROUTES.routes) pages.add(target)

test.each([
  ['/?utm_source=x', '/', {}],
  ['//customers/', '/customers', {}],
  ['/customers/new', '/customers/new', {}],
  ['/appointments/new', '/appointments/new', {}],
  ['/orders/deposit', '/orders/deposit', {}],
  ['/orders/42/?tab=1#top', '/orders/_', { orderId: '42' }],
  ['/orders/42/complete', '/orders/_/complete', { orderId: '42' }],
  ['/customers/a%2Fb', '/customers/_', { id: 'a/b' }],
  ['/customers/%E0%A4', '/customers/_', { id: '%E0%A4' }],
  ['/customers/_', '/customers/_', { id: '_' }],
  ['/appointments/a1b2/edit', '/appointments/placeholder/edit', { slug: ['a1b2', 'edit'] }],
])('%s is served by %s', (address, page, params) => {
  expect(resolvePage(address, (path) => pages.has(path))).toEqual({ page, params })
})

// The catch-all wants at least one segment, "/customers/12/x" has one more than its template, and
// segments are compared with their case.
test.each(['/appointments/', '/customers/12/x', '/Customers/12'])('no page serves %s', (address) => {
  expect(resolvePage(address, (path) => pages.has(path))).toBeNull()
})
