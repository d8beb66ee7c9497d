/*
 * Walks the record through five app starts: too early, first ask, one millisecond short of a week,
 * second ask, limit reached.
 */
import { expect, test } from 'vitest'
import { countAppStart, takePushAsk } from './push-ask-record'

const WEEK = 604_800_000

test('never at the first start, again after a week, and never a third time', () => {
  // A record that cannot be parsed has to count from zero.
  localStorage.setItem('vorla-push-ask', '{broken')
  const asks = [0, 1000, 1000 + WEEK - 1, 1000 + WEEK, 9 * WEEK].map((now) => {
    countAppStart()
    return takePushAsk(now)
  })
  expect(asks).toEqual([null, 1, null, 2, null])
})
