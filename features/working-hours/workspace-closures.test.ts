/*
 * Checks how closures cut opening ranges: removal, splitting, trimming and mere touching.
 */
import { expect, test } from 'vitest'
import { withoutClosures } from './workspace-closures'

const ranges = (text: string) =>
  text
    .split(' ')
    .filter(Boolean)
    .map((range) => ({ startTime: range.slice(0, 5), endTime: range.slice(6) }))

// A closure from 13:00 leaves 09:00-13:00 untouched, without an empty range behind it.
test.each([
  ['09:00-13:00 16:00-20:00', '00:00-23:59', ''],
  ['09:00-23:59', '12:00-14:00', '09:00-12:00 14:00-23:59'],
  ['09:00-13:00', '08:00-10:00 12:30-18:00', '10:00-12:30'],
  ['09:00-13:00', '13:00-15:00', '09:00-13:00'],
  ['09:00-13:00', '', '09:00-13:00'],
])('of %s, closed %s, stays open: %s', (open, closed, left) =>
  expect(withoutClosures(ranges(open), ranges(closed))).toEqual(ranges(left)),
)
