/*
 * Pins both directions of the draft in the address: building the assistant's link, and taking the
 * draft back out.
 */
import { expect, test } from 'vitest'
import { takeDraftParam, vorliAssistantHref } from './vorli-href'

test.each([
  [{ draft: '  ' }, '/assistant'],
  [{ sessionId: ' ', draft: ' a&b ', setup: true }, '/assistant?draft=a%26b&setup=1'],
  [{ sessionId: '../s 1', setup: true }, '/assistant/..%2Fs%201'],
])('%o is at %s', (target, href) => expect(vorliAssistantHref(target)).toBe(href))

// `+` decodes to a space, so that draft is null; 4001 letters are cut to 4000.
test.each([
  ['', null, ''],
  ['?draft=+&from=home', null, '?from=home'],
  [`?draft=${'a'.repeat(4001)}`, 'a'.repeat(4000), ''],
])('the draft leaves the query (%#)', (query, draft, search) =>
  expect(takeDraftParam(query)).toEqual({ draft, search }),
)
