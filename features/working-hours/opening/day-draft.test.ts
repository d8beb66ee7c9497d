/*
 * Checks how a weekday's rows become a draft, which range is offered next, and which ranges are in
 * error.
 */
import { expect, test } from 'vitest'
import type { WorkingHoursRange } from '../working-hours'
import { OPENING_COPY } from '../working-hours-copy'
import { draftOf, rangeAfter, rangeErrors } from './day-draft'

const range = (text: string) => ({ startTime: text.slice(0, 5), endTime: text.slice(6) })
/**
 * The end is the same for each row, so only the start decides the order.
 */
const row = (id: string, start: string, isActive: boolean) =>
  ({ id, startTime: `${start}:00`, endTime: '23:59:00', isActive }) as WorkingHoursRange

// Inactive rows show only when no row is active. The generated keys are left out of the comparison
// by toMatchObject.
test.each([
  ['no rows', [], false, [{ id: undefined, ...range('09:00-17:00') }]],
  ['only inactive rows', [row('b', '14:00', false), row('a', '09:00', false)], false, [{ id: 'a' }, { id: 'b' }]],
  ['both kinds', [row('a', '09:00', false), row('b', '09:10', true)], true, [{ id: 'b', ...range('09:10-23:59') }]],
])('the draft of a weekday with %s', (_, rows, open, ranges) => expect(draftOf(rows)).toMatchObject({ open, ranges }))

// 13:30 gives hour 13 plus 2, so 15:00; 22:00 would give 24 and is capped at 23; 22:30 is past the
// limit.
test.each([
  ['13:30', '13:30-15:00'],
  ['22:00', '22:00-23:00'],
  ['22:30', '09:00-17:00'],
])('after a range that ends at %s comes %s', (end, next) =>
  expect(rangeAfter([range(`09:00-${end}`)])).toMatchObject(range(next)),
)

// Ranges that only touch don't overlap. A range out of order gets its own error and causes none in
// others.
test.each([
  ['09:00-12:00 12:00-16:00', [null, null]],
  ['16:00-20:00 20:00-24:00', [null, null]],
  ['09:00-13:00 17:00-18:00 12:00-16:00', [OPENING_COPY.overlap, null, OPENING_COPY.overlap]],
  ['09:00-17:00 12:00-12:00', [null, OPENING_COPY.endBeforeStart]],
])('the errors of %s', (ranges, errors) => expect(rangeErrors(ranges.split(' ').map(range))).toEqual(errors))
