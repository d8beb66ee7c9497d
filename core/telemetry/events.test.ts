/*
 * Pins down the limits of the event helpers and the visit rule: which names, paths and properties
 * pass, where batches are cut, and when a visit or page view counts anew. Times are passed in as
 * arguments, so no clock is faked.
 */
import { expect, test } from 'vitest'
import { chunkEvents, cleanPath, createPageViewGate, detectClient, fitProps, isValidEventName } from './events'
import { nextSession, parseStoredSession } from './visitor'

test('names and paths', () => {
  const names = ['page_view', 'Page_view', 'ab', '1st_view', 'a'.repeat(65)]
  expect(names.filter(isValidEventName)).toEqual(['page_view'])
  expect(['/customers?phone=0912', '/home#top', '?x', undefined].map(cleanPath)).toEqual([
    '/customers',
    '/home',
    '/',
    '/',
  ])
})

test('properties are trimmed to what may be sent, or dropped whole', () => {
  const props = { text: 'x'.repeat(500), none: null, missing: undefined, call() {}, count: Number.NaN }
  expect(fitProps(props)).toEqual({ text: 'x'.repeat(300), none: null })
  const persian = 'س'.repeat(300)
  // Each of these letters takes two bytes in UTF-8, so four texts of 300 make 2400 bytes, above
  // the limit of 2048.
  expect(fitProps({ a: persian, b: persian, c: persian, d: persian })).toBeUndefined()
  expect([{ missing: undefined }, { big: 1n }, undefined].map(fitProps)).toEqual([undefined, undefined, undefined])
})

test.each([
  ['iPhone Instagram 300', true, false, 'android'],
  ['iPhone Instagram 300', false, true, 'instagram'],
  ['iPhone Instagrammer', false, true, 'ios_standalone'],
  ['iPhone', false, false, 'web'],
  ['Android', false, true, 'web'],
])('%s, native %s, standalone %s is %s', (userAgent, nativeApp, standalone, client) => {
  expect(detectClient({ userAgent, nativeApp, standalone })).toBe(client)
})

test('batches are cut by count and by bytes, in order', () => {
  expect(chunkEvents([1, 2, 3, 4, 5], 2)).toEqual([[1, 2], [3, 4], [5]])
  // An item counts 2000 bytes of text, two quotes and a comma: 29 items make 58,087 bytes, and a
  // thirtieth would make 60,090, above 60,000.
  expect(chunkEvents(Array(50).fill('س'.repeat(1000))).map(({ length }) => length)).toEqual([29, 21])
})

// With negative minutes the clock has gone back since the last event: one minute is tolerated, two
// are not.
test.each([
  [29, 'old'],
  [30, 'new'],
  [-1, 'old'],
  [-2, 'new'],
])('%i minutes after the last event the visit is the %s one', (minutes, id) => {
  const now = minutes * 60_000
  expect(nextSession(parseStoredSession('{"id":"old","last":0}'), now, () => 'new')).toEqual({ id, last: now })
})

test('a page view counts once in half a minute', () => {
  const counts = createPageViewGate()
  // The view refused at 29,999 does not restart the interval, which still runs from 0.
  expect([counts('/a', 0), counts('/b', 1), counts('/a', 29_999), counts('/a', 30_000)]).toEqual([
    true,
    true,
    false,
    true,
  ])
})
