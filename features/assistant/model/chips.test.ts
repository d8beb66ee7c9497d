/*
 * Checks how a route is reduced to the page that chips are looked up by, and how chips from the
 * server take the place of the built-in ones.
 */
import { expect, test } from 'vitest'
import { chipsContext, chipsPath, parseChipsResponse } from './chips'

// Query, hash and trailing slash fall away; a route without a leading slash counts as the root.
test.each([
  ['/customers/?page=2', '/customers'],
  ['/#top', '/'],
  ['customers', '/'],
])('the page of %s is %s', (route, page) => expect(chipsPath(route)).toBe(page))

// Six items come in: the second a is a duplicate and e exceeds the limit of four, which leaves a,
// b, c, d. The action 'open' is read as 'send'. With no items the built-in object itself comes
// back.
test('four distinct chips of the server replace the built-in ones, and none leave them', () => {
  const builtIn = { placeholder: 'بپرسید', suggestions: [], chips: [] }
  const items = [...'aabcde'].map((text) => ({ text, action: 'open' }))
  const context = chipsContext(parseChipsResponse({ data: { items } }), builtIn)
  expect(context).toMatchObject({ placeholder: 'بپرسید', suggestions: [...'abcd'] })
  expect(context.chips[0]?.action).toBe('send')
  expect(chipsContext(parseChipsResponse({ items: [] }), builtIn)).toBe(builtIn)
})
