/*
 * Checks three guards against addresses that could lead out of the panel: one throws, the other
 * two give null or the address unchanged.
 */
import { expect, test } from 'vitest'
import { readWebAddress } from './api/read-answer'
import { restPath } from './api/rest-path'
import { safePanelPath } from './safe-panel-path'

test('an id stays one segment of a REST path', () => {
  expect(restPath`/orders/${'a/b?c#d'}/items/${7}`).toBe('/orders/a%2Fb%3Fc%23d/items/7')
  // Encoding leaves dots alone, and a URL parser would resolve them away, so these ids throw.
  for (const id of ['', '.', '..']) expect(() => restPath`/orders/${id}`).toThrow()
})

// A URL parser turns a backslash into a slash and strips tabs and newlines, so such rows become
// "//evil.example", another host.
test.each([
  ['/customers?page=2#top', '/customers?page=2#top'],
  ['//evil.example', null],
  ['/\\evil.example', null],
  ['/\t/evil.example', null],
  ['/\n/evil.example', null],
  ['/.//evil.example', null],
  ['https://evil.example/home', null],
  ['javascript:alert(1)', null],
  ['', null],
])('the panel path of %j is %j', (address, path) => expect(safePanelPath(address)).toBe(path))

// The leading space and the newline vanish in a URL parser, which leaves a plain "javascript:".
test.each([
  ['https://bank.example/pay', true],
  ['http://127.0.0.1:4701/pay', true],
  ['/bank', true],
  ['javascript:alert(1)', false],
  [' java\nscript:alert(1)', false],
  ['data:text/html,<script>alert(1)</script>', false],
  ['intent://scan/#Intent;end', false],
  ['https://', false],
  [{ href: 'https://bank.example' }, false],
])('whether the browser may be sent to %j: %s', (address, isAllowed) =>
  expect(readWebAddress(address)).toBe(isAllowed ? address : null),
)
