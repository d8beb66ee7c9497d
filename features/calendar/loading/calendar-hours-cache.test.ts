/*
 * Checks when a key is due for a new request, and which answer is kept when requests overlap or
 * the cache is invalidated. Times are plain numbers passed in, so no clock has to be faked.
 */
import { expect, test } from 'vitest'
import { allowKey, blocksKey, CalendarHoursCache } from './calendar-hours-cache'

const KEY = allowKey(0)

/**
 * Stored at 1000 with the default lifetime of 60,000, the value falls due at exactly 61,000. Its
 * request has number 1.
 */
function cacheHolding(value: string) {
  const cache = new CalendarHoursCache<string>('w1', null)
  cache.settle(KEY, cache.begin(KEY), value, 1000)
  return cache
}

test('an answer serves its key for a minute, and a running request serves it meanwhile', () => {
  const cache = cacheHolding('old')
  expect([cache.needsFetch(KEY, 60_999), cache.needsFetch(KEY, 61_000)]).toEqual([false, true])
  expect(cache.needsFetch(blocksKey('1404-02-10'), 1000)).toBe(true)

  const request = cache.begin(KEY)
  expect(cache.needsFetch(KEY, 61_000)).toBe(false)
  cache.fail(KEY, request)
  expect([cache.needsFetch(KEY, 61_000), cache.get(KEY)]).toEqual([true, 'old'])
})

test.each([
  [false, undefined],
  [true, 'old'],
])('invalidating with keepValues %s disowns the running request', (keepValues, shown) => {
  const cache = cacheHolding('old')
  const disowned = cache.begin(KEY)
  cache.invalidate({ keepValues })
  expect([cache.needsFetch(KEY, 1000), cache.get(KEY)]).toEqual([true, shown])

  const fresh = cache.begin(KEY)
  expect(cache.settle(KEY, disowned, 'before the change', 2000)).toBe(false)
  // A late failure of the disowned request must not end the fresh one, which is registered for the
  // same key under a higher number.
  cache.fail(KEY, disowned)
  expect([cache.needsFetch(KEY, 2000), cache.get(KEY)]).toEqual([false, shown])
  expect(cache.settle(KEY, fresh, 'new', 3000)).toBe(true)
  expect([cache.needsFetch(KEY, 3000), cache.get(KEY)]).toEqual([false, 'new'])
})

// The three requests are numbered 2, 3 and 4. Once 4 is stored, 3 is dropped, while 2 was still
// accepted because only 1 was stored before it.
test('the request begun last wins in whatever order the answers come', () => {
  const cache = cacheHolding('old')
  const [first, second, third] = [cache.begin(KEY), cache.begin(KEY), cache.begin(KEY)]
  expect(cache.settle(KEY, first, 'first', 0)).toBe(true)
  expect(cache.settle(KEY, third, 'third', 0)).toBe(true)
  expect(cache.settle(KEY, second, 'second', 0)).toBe(false)
  expect(cache.get(KEY)).toBe('third')
})

test('it serves one workspace and one member', () => {
  const cache = cacheHolding('old')
  expect([cache.isFor('w1', null), cache.isFor('w1', 'm1'), cache.isFor('w2', null)]).toEqual([true, false, false])
})
