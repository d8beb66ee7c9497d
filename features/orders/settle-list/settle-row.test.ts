/*
 * Checks that pages of orders become unique rows, and how a start is worded against a fixed now.
 */
import { expect, test } from 'vitest'
import { parseJalaliDateTime } from '@/core/dates/wire'
import type { Order } from '../order'
import { describeStart, settleRowsOf } from './settle-row'

const order = (id: string, status = 'booked', startTime = '1403-01-10T10:00') =>
  ({ id, isOpen: true, items: [], appointment: { id: `of-${id}`, status, startTime } }) as unknown as Order

// Order b is in_progress on the first page and booked on the second, so canNoShow being false
// proves that the first copy was used.
test('an order on two pages is taken from the earlier one, and one that is being closed from none', () => {
  const pages = [
    { orders: [order('a'), order('closing'), order('b', 'in_progress')] },
    { orders: [order('b'), order('c', 'booked', 'unreadable')] },
  ]
  expect(settleRowsOf(pages, new Set(['closing']))).toMatchObject([
    { id: 'a', canNoShow: true },
    { id: 'b', canNoShow: false },
    { id: 'c', canNoShow: false, start: null },
  ])
})

// Calendar days count, not hours: 23:30 is only about twelve hours before 11:40, yet reads as
// yesterday.
test.each([
  ['1404-09-25T09:00', 'امروز · ۰۹:۰۰'],
  ['1404-09-24T23:30', 'دیروز · ۲۳:۳۰'],
  ['1404-09-22T10:00', 'شنبه ۲۲ آذر · ۱۰:۰۰'],
])('a start at %s reads "%s"', (start, text) => {
  expect(describeStart(parseJalaliDateTime(start), parseJalaliDateTime('1404-09-25T11:40'))).toBe(text)
})
