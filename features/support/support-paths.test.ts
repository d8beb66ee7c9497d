/*
 * Checks which routes a request may keep, and that a link built for an error report is read back
 * as the same query.
 */
import { expect, test } from 'vitest'
import { errorReportHref, readNewTicketQuery, safePanelPath } from './support-paths'

test.each([
  [' /settings/app?tab=about ', '/settings/app?tab=about'],
  [`/${'a'.repeat(300)}`, `/${'a'.repeat(199)}`],
  ['//example.com', null],
  ['/\\example.com', null],
  ['/a b', null],
  ['calendar', null],
])('route %# is kept only as a short path inside the panel', (route, kept) => expect(safePanelPath(route)).toBe(kept))

// `source` is matched exactly, so `ERROR_PAGE` counts as a plain form and its `ref` is ignored.
test.each([
  [
    errorReportHref(' a1-b2 ', '/calendar?d=1'),
    { source: 'error_page', sentryEventId: 'a1-b2', route: '/calendar?d=1' },
  ],
  [errorReportHref('a_b', '/support/new'), { source: 'error_page', sentryEventId: null, route: null }],
  ['?source=ERROR_PAGE&ref=a1&appLog=true', { source: 'form', sentryEventId: null, appLog: false }],
  ['?route=//example.com&appLog=1', { route: null, appLog: true }],
])('%s is read as %o', (address, query) =>
  expect(readNewTicketQuery(new URL(address, location.href).searchParams)).toMatchObject(query),
)
