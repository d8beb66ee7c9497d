/*
 * Checks `bookingDoubts` against one fixed day with two colleagues, their hours and a booked visit
 * for each. A table row gives a time, the wishes as `service/colleague`, and the exact sentences
 * expected. Wishes turn into rows of 60 minutes that follow one another, so a second wish is
 * judged an hour after the first.
 */
import { expect, test } from 'vitest'
import type { Service } from '@/features/services/service'
import type { Appointment } from '../appointment'
import { EMPTY_ROW } from './booking-draft'
import { bookingDoubts } from './time-doubts'

const DAY = '1405-08-18'
const [sara, negar] = ['سارا', 'نگار']
/**
 * Relies on two-digit hours: '09:00-13:00' gives '09:00' from the first five characters, and
 * '13:00' from behind the dash.
 */
const rangeOf = (text: string) => ({ startTime: text.slice(0, 5), endTime: text.slice(6) })
const worker = (userId: string, ...ranges: string[]) => ({
  userId,
  days: [{ date: DAY, ranges: ranges.map(rangeOf) }],
})
// Open from nine to eight with a break; Negar has the evening off.
const team = [worker(sara, '09:00-13:00', '14:00-20:00'), worker(negar, '09:00-13:00', '14:00-17:00')]

/**
 * The name serves as the colleague's id as well, so it has to equal the `userId` in `team` and the
 * `staffId` in `visits`.
 */
const service = (id: string, ...staff: string[]) =>
  ({
    id,
    name: id,
    staffServices: staff.map((name) => ({ userId: name, isActive: true, user: { fullName: name } })),
  }) as unknown as Service
const services = [service('مو', sara, negar), service('ناخن', negar)]

function visit(staffId: string, times: string) {
  const { startTime, endTime } = rangeOf(times)
  const customer = { firstName: 'لیلا', lastName: '' }
  const span = { startTime: `${DAY}T${startTime}:00`, endTime: `${DAY}T${endTime}:00` }
  return { id: times, status: 'booked', ...span, customer, services: [{ staffId }] } as Appointment
}
const visits = [visit(sara, '10:00-11:00'), visit(negar, '10:30-11:30')]

const CLOSED = 'مجموعه در این زمان تعطیل است.'
const NOBODY = 'برای مو همکاری در این زمان آزاد نیست.'

// At 10:30 both colleagues have a visit, so nobody is free for an open wish. At 12:30 the hour
// runs into the break at 13:00: that does not fit their hours, yet it is not closed, since they
// work the first half.
test.each([
  ['09:00', ['مو'], []],
  ['11:00', ['مو'], []],
  ['10:30', ['مو'], [NOBODY]],
  ['10:30', [`مو/${sara}`], ['این زمان با نوبت لیلا (۱۰:۰۰) هم‌پوشانی دارد.']],
  // Sara's turn comes when her own customer has left.
  ['10:30', [`ناخن/${negar}`, `مو/${sara}`], ['این زمان با نوبت لیلا (۱۰:۳۰) هم‌پوشانی دارد.']],
  ['13:00', ['مو'], [CLOSED]],
  ['12:30', ['مو'], ['این زمان با ساعت کاری همکاران مو نمی‌خواند.']],
  ['18:00', ['مو'], []],
  ['18:00', [`مو/${sara}`, `ناخن/${negar}`], ['این زمان با ساعت کاری نگار نمی‌خواند.']],
  ['23:30', [`مو/${sara}`], [CLOSED]],
  ['21:00', [''], [CLOSED]],
  ['19:00', ['مو', ''], []],
])('at %s, %j meets %j', (time, wishes, doubts) => {
  // A blank wish becomes a row without service or duration. It meets the closed day at 21:00 as
  // the first row, but adds nothing as the second one after 19:00.
  const rows = wishes.map((wish) => {
    const [serviceId = '', staffId = ''] = wish.split('/')
    return { ...EMPTY_ROW, serviceId, staffId, duration: serviceId ? 60 : 0 }
  })
  expect(bookingDoubts({ visits, team, services, members: [] }, `${DAY}T${time}:00`, rows)).toEqual(doubts)
})

test('what could not be read speaks against nothing', () => {
  const rows = [{ ...EMPTY_ROW, serviceId: 'مو', duration: 60 }]
  expect(bookingDoubts({ visits: [], team: [], services, members: [] }, `${DAY}T23:00:00`, rows)).toEqual([])
})
