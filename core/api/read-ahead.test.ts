/*
 * Checks that an answer fetched early by `readAhead` goes to one matching read. The fake request
 * returns its running number, so 1 is the early answer and 2 a fresh request.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { signInAs } from '@/testing/sign-in-as'
import { emptyAfterSignOut } from '../session/sign-out'
import { readAhead } from './read-ahead'

afterEach(() => void vi.useRealTimers())

function started() {
  signInAs()
  let sent = 0
  const reader = readAhead(async (_workspaceId: string, _day: string) => ++sent)
  reader.start('today')
  return reader
}

test('the early answer is taken once', async () => {
  const { read } = started()
  expect([await read('w1', 'today'), await read('w1', 'today')]).toEqual([1, 2])
})

test.each([
  ['another business', 'w2', 'today', () => {}],
  ['another day', 'w1', 'tomorrow', () => {}],
  ['the next person', 'w1', 'today', emptyAfterSignOut],
  ['a later visit', 'w1', 'today', () => vi.setSystemTime(Date.now() + 5000)],
])('it is not given to %s', async (_, workspaceId, day, meanwhile) => {
  const { read } = started()
  // For the later visit the age is exactly 5000 ms, which is already too old: it must be below
  // that.
  meanwhile()
  expect(await read(workspaceId, day)).toBe(2)
})
