/*
 * Checks the label, value and note of the visit tile for a missing, current, coming, past and
 * unreadable visit.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { nearestVisitOf } from './nearest-visit'

// The rows with 29 and 30 days sit on either side of the follow-up limit: only the second swaps
// its date for the advice.
test.each([
  [null, null, 'آخرین نوبت', 'بدون نوبت', ''],
  [0, ' 1405-08-17T09:05:00', 'آخرین نوبت', 'امروز', 'امروز، ۰۹:۰۵'],
  [-6, '1405-08-23', 'نوبت بعدی', '۶ روز دیگر', 'شنبه ۲۳ آبان'],
  [29, '1405-07-18T16:00', 'آخرین نوبت', '۲۹ روز پیش', 'شنبه ۱۸ مهر، ۱۶:۰۰'],
  [30, '1405-07-17T16:00', 'آخرین نوبت', '۳۰ روز پیش', 'پیگیری پیشنهادی'],
  [2, 'soon', 'آخرین نوبت', '۲ روز پیش', ''],
])('%s days since %s', (daysSinceLastAppointment, lastAppointmentAt, label, value, note) => {
  // The clock is fixed on the day written as 1405-08-17, so the second row can expect the word for
  // today.
  vi.setSystemTime('2026-11-08T11:20:00+03:30')
  onTestFinished(() => void vi.useRealTimers())
  expect(nearestVisitOf({ daysSinceLastAppointment, lastAppointmentAt })).toMatchObject({ label, value, note })
})
