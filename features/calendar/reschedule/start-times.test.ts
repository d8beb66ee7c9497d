/*
 * Checks which starts are offered for a length and a set of open ranges, and which visits stand in
 * the way of a move. Ranges are written as short texts and expected results as joined labels, so
 * each table row reads as one case.
 */
import { expect, test } from 'vitest'
import type { Appointment } from '../appointment'
import { buildDayPartSlots, findOverlappingAppointments } from './start-times'

const rangeOf = (text: string) => ({ startTime: text.slice(0, 5), endTime: text.slice(6) })

// In the first row `12:00` is the last start, as 45 minutes from `12:30` would end at 13:15. In
// the fourth, `23:30` would end at 24:00, one minute past the range.
test.each([
  [45, ['09:15-13:00'], 'صبح 09:30 10:00 10:30 11:00 11:30 | ظهر 12:00'],
  [60, ['15:00-17:00', '14:30-16:30'], 'ظهر 14:30 15:00 15:30 | عصر 16:00'],
  [30, ['23:00-24:00'], 'شب 23:00 23:30'],
  [30, ['23:00-23:59'], 'شب 23:00'],
  [90, ['10:00-11:00'], ''],
])('%i minutes in %j', (duration, ranges, offered) => {
  const parts = buildDayPartSlots(duration, ranges.map(rangeOf))
  expect(parts.map(({ label, times }) => [label, ...times].join(' ')).join(' | ')).toBe(offered)
})

function visit(id: string, times: string, staffIds: string[], status = 'booked') {
  const { startTime, endTime } = rangeOf(times)
  const services = staffIds.map((staffId) => ({ staffId }))
  return { id, status, startTime: `1405-08-18T${startTime}`, endTime: `1405-08-18T${endTime}`, services } as Appointment
}

// A moved visit without staff may collide with anyone's. `before` and `after` only touch the
// span's edges and do not count.
test.each([
  [['sara'], ['same member', 'nobody yet']],
  [[], ['same member', 'another member', 'nobody yet']],
])('a visit with %j runs into %j', (staffIds, found) => {
  const moved = visit('moved', '10:30-11:30', staffIds)
  const day = [
    moved,
    visit('before', '09:00-10:00', ['sara']),
    visit('after', '11:00-12:00', ['sara']),
    visit('cancelled', '10:00-11:00', ['sara'], 'cancelled'),
    visit('same member', '10:45-11:15', ['negar', 'sara']),
    visit('another member', '10:00-11:00', ['negar']),
    visit('nobody yet', '09:00-13:00', []),
  ]
  // The span carries seconds and the visits do not. Compared as texts, `T11:00` would sort before
  // `T11:00:00` and `after` would be found wrongly.
  const span = { startTime: '1405-08-18T10:00:00', endTime: '1405-08-18T11:00:00' }
  expect(findOverlappingAppointments(day, moved, span).map(({ id }) => id)).toEqual(found)
})
