/*
 * Pins down the day borders of the settle groups and of a range check, with fixed dates in place
 * of the current time.
 */
import { expect, test } from 'vitest'
import { groupSettleRows, isReversedDayRange } from './order-dates'

test("the recent group begins at yesterday's midnight, also across a year's end", () => {
  const now = new Date(2027, 0, 1, 10)
  // Months count from 0, so these are 31 December at 00:00, the first recent moment, and one
  // minute earlier.
  const [midnight, before] = [new Date(2026, 11, 31), new Date(2026, 11, 30, 23, 59)]
  expect(groupSettleRows([before, null, midnight], (date) => date, now)).toEqual([
    { group: 'recent', rows: [midnight] },
    { group: 'older', rows: [before, null] },
  ])
  expect(groupSettleRows([before], (date) => date, now).map(({ group }) => group)).toEqual(['older'])
})

test('a range is reversed by its days, not by its times', () => {
  const evening = new Date(2026, 5, 10, 18)
  // Nine hours earlier on the same day is still in order.
  const ends = [new Date(2026, 5, 10, 9), new Date(2026, 5, 9, 23), null]
  expect(ends.map((end) => isReversedDayRange(evening, end))).toEqual([false, true, false])
})
