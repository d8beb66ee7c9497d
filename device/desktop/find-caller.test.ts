/*
 * Checks whom a number is taken for, and that "nobody", "search failed" and "visits unreadable"
 * stay three different results.
 */
import { beforeEach, expect, test } from 'vitest'
import { instantToWire } from '@/core/dates/tehran'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { findCaller } from './find-caller'

const SEARCH = 'GET /customers/workspaces/w1/search'

beforeEach(() => {
  signInAs()
  // Both phones end in 0000102 and the wrong one comes first, so only a comparison of all ten last
  // digits finds 'sara'.
  const customers = [
    { id: 'other', phone: '09350000102' },
    { id: 'sara', phone: '09120000102' },
  ]
  fakeServer().answer(SEARCH, { customers })
})

test.each(['', 'Private', '102'])('%j names nobody, and is not searched for', async (number) => {
  expect([await findCaller('w1', number), fakeServer().sent(SEARCH)]).toEqual([null, []])
})

test('a search that fails does not call her a stranger', async () => {
  fakeServer().refuse(SEARCH, 500, 'INTERNAL')
  await expect(findCaller('w1', '09120000102')).rejects.toThrow()
})

// No answer is set for the orders, so reading them fails. The number's digits are 989120000102,
// whose last ten, 9120000102, match.
test('a caller is known even when her visits cannot be read', async () => {
  expect(await findCaller('w1', '+98 912 000 0102')).toEqual({ customer: expect.objectContaining({ id: 'sara' }) })
})

test('her next and last visits are the nearest that are not cancelled', async () => {
  const visit = (days: number, status = 'booked') => ({
    id: String(days),
    appointment: { status, startTime: instantToWire(Date.now() + days * 86_400_000) },
  })
  // A sale without an appointment has no start and is left out. Of the rest, 3 beats 9, the
  // cancelled 1 is skipped, and -2 is nearer than -8.
  const sale = { id: 'sale', appointment: null }
  fakeServer().answer('GET /orders', [visit(9), visit(-2), sale, visit(1, 'cancelled'), visit(3), visit(-8)])
  expect(await findCaller('w1', '09120000102')).toMatchObject({
    visits: { next: { id: '3' }, last: { id: '-2' } },
  })
})
