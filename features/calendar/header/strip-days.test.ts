/*
 * Checks which mark and which spoken label each day of the strip gets from its visits.
 */
import { expect, test } from 'vitest'
import type { Appointment } from '../appointment'
import { stripDaysOf } from './strip-days'

test('requests outrank bookings and are counted; a cancelled visit marks nothing', () => {
  // The 16th has two requests beside a booking, the 17th only a cancelled visit, and the 18th a
  // cancelled one that must not hide the completed one.
  const visits = Object.entries({
    16: ['booked', 'pending', 'pending'],
    17: ['cancelled'],
    18: ['cancelled', 'completed'],
  }).flatMap(([day, statuses]) => statuses.map((status) => ({ startTime: `1405-08-${day}T10:00`, status })))
  const days = stripDaysOf('1405-08-16', { selectedDate: '', today: '', weekDays: [] }, visits as Appointment[])
  expect(days.slice(0, 3).map(({ mark }) => mark)).toEqual(['attention', 'none', 'booked'])
  expect(days[0]?.label).toBe('شنبه ۱۶ آبان، ۲ نوبت منتظر تأیید')
})

test('a day that could not be read does not look free, unless something is known of it', () => {
  const context = { selectedDate: '', today: '', weekDays: [], unknownDays: ['1405-08-17', '1405-08-18'] }
  const known = [{ startTime: '1405-08-18T10:00', status: 'booked' }] as Appointment[]
  // The 16th is skipped, so the three marks belong to the 17th, 18th and 19th. The 18th is also
  // listed as unread, but its known booking wins.
  const [, ...days] = stripDaysOf('1405-08-16', context, known)
  expect(days.slice(0, 3).map(({ mark }) => mark)).toEqual(['unknown', 'booked', 'none'])
  expect(days[0]?.label).toBe('یک‌شنبه ۱۷ آبان، نوبت‌ها خوانده نشد')
})
