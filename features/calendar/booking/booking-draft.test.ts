/*
 * Checks the pure functions that fill the booking form and turn it into a request: the opening
 * time, the computed end, the row made from a service, and the body with its way back into a form.
 * Dates are Jalali texts, so several cases cross the end of a month or a year.
 */
import { expect, test } from 'vitest'
import type { Service, StaffService } from '@/features/services/service'
import { defaultStart, draftOfBody, EMPTY_ROW, endOfRows, rowOfService, toCreateBody } from './booking-draft'

// Without a valid time asked for, the form opens on the next half hour: 10:07 gives 10:30, and
// seconds past 10:30 do not push it on. Where that would pass midnight, a day that was asked for
// opens at 09:00 instead. A valid time is kept unrounded, and 25:00 is ignored.
test.each([
  ['1405-08-18T10:07:00', {}, '1405-08-18 10:30'],
  ['1405-08-18T10:30:40', {}, '1405-08-18 10:30'],
  ['1405-08-30T23:31:00', {}, '1405-09-01 00:00'],
  ['1405-08-18T23:45:00', { day: '1405-08-25' }, '1405-08-25 09:00'],
  ['1405-08-18T23:45:00', { time: '9:15' }, '1405-08-18 09:15'],
  ['1405-08-18T10:07:00', { day: '1405-08-19', time: '25:00' }, '1405-08-19 10:30'],
])('at %s, asked for %o, the form opens on %s', (now, asked, opened) => {
  const { day, time } = defaultStart(now, asked)
  expect(`${day} ${time}`).toBe(opened)
})

test('the end follows the services over midnight, and rows without a service add nothing', () => {
  const rows = [45, 60].map((duration) => ({ ...EMPTY_ROW, serviceId: 's', duration }))
  // 45 and 60 minutes after 23:00 is 00:45 on the next day, here the first of a new year; the 30
  // minutes of the row without a service are not counted.
  expect(endOfRows('1405-12-29T23:00:00', [...rows, { ...EMPTY_ROW, duration: 30 }])).toBe('1406-01-01T00:45:00')
  expect(endOfRows('1405-08-18T10:00:00', [EMPTY_ROW])).toBe('')
})

test('a service brings its member along when one alone performs it, and the staff member who books it', () => {
  const by = (userId: string, isActive = true) => ({ userId, isActive, user: { fullName: userId } }) as StaffService
  const service = { id: 's', priceType: 'fixed', estimatedPrice: '650000.00', estimatedDuration: 50 } as Service
  const leftTheTeam = { ...by('c'), user: null }

  // The first member is inactive and the last has no user any more, so 'b' is the only one left
  // and is filled in. The price text becomes a number.
  expect(rowOfService({ ...service, staffServices: [by('a', false), by('b'), leftTheTeam] })).toEqual({
    serviceId: 's',
    staffId: 'b',
    price: 650_000,
    duration: 50,
  })
  // With two members nobody is chosen, and a price settled in person starts at 0 although the
  // service carries an estimate.
  expect(rowOfService({ ...service, priceType: 'in_person', staffServices: [by('a'), by('b')] })).toMatchObject({
    staffId: '',
    price: 0,
  })
  expect(rowOfService({ ...service, staffServices: [by('a'), by('b')] }, 'b').staffId).toBe('b')
  // An id that does not perform the service is not taken over.
  expect(rowOfService({ ...service, staffServices: [by('a'), by('b')] }, 'of another service').staffId).toBe('')
})

test.each([
  ['', {}],
  ['wallet', { useWallet: true }],
  ['voucher-1', { creditId: 'voucher-1' }],
])('the body of a booking with the credit "%s", and the form that is filled from it again', (credit, sent) => {
  const visit = { customerId: 'c', startTime: 'from', endTime: 'until', sendNotif: true }
  const row = { serviceId: 's', price: 400_000, duration: 30 }
  const draft = { sendNotif: true, notes: '', credit, services: [{ ...EMPTY_ROW, ...row }] }
  const body = toCreateBody({ ...visit, ...draft })
  // The strict comparison also refuses keys set to undefined, so an empty credit must leave both
  // credit fields out, and the row's empty fields must not be sent.
  expect(body).toStrictEqual({
    ...visit,
    ...sent,
    notes: '',
    services: [{ ...row, unitPrice: '400000', totalPrice: '400000' }],
  })
  // The customer and the times are not part of the draft that comes back.
  expect(draftOfBody(body)).toEqual(draft)
})
