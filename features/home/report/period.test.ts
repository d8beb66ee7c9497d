/*
 * Checks how a period is read from the address, moved and titled, and how loosely shaped server
 * answers become a report. The clock is fixed at `NOW`, so the expected dates do not depend on the
 * day of the run.
 */
import { expect, test } from 'vitest'
import { periodOfQuery, shiftPeriod } from '../period'
import { readPeriodMetrics, readPeriodReport } from '../period-report'
import { periodTitle } from './period-title'

// Saturday has begun in Tehran, and not yet in Greenwich.
const NOW = Date.parse('2026-11-07T00:30:00+03:30')

// The columns are query, key, title and subtitle. A day inside a week snaps back to its Saturday:
// Wednesday 2026-11-04 gives 2026-10-31. An impossible date, a thirteenth month or a week still to
// come falls back to the current week, a future month to the current month, and a month wins over
// a week given with it.
test.each([
  ['', '2026-11-07', 'این هفته', '۱۶ آبان تا ۲۲ آبان'],
  ['week=2026-11-04', '2026-10-31', 'هفتهٔ پیش', '۹ آبان تا ۱۵ آبان'],
  ['week=2026-03-21', '2026-03-21', '۱ فروردین تا ۷ فروردین', '۱۴۰۵'],
  ['week=2026-02-30', '2026-11-07', 'این هفته', '۱۶ آبان تا ۲۲ آبان'],
  ['week=2026-11-14', '2026-11-07', 'این هفته', '۱۶ آبان تا ۲۲ آبان'],
  ['month=1405-13', '2026-11-07', 'این هفته', '۱۶ آبان تا ۲۲ آبان'],
  ['month=1405-07&week=2026-03-21', '1405-07', 'ماه پیش', 'مهر ۱۴۰۵'],
  ['month=1450-01', '1405-08', 'این ماه', 'آبان ۱۴۰۵'],
  ['month=1404-12', '1404-12', 'اسفند ۱۴۰۴', null],
])('"?%s" is the period %s', (query, key, title, subtitle) => {
  // No range is passed on to `periodTitle`, so these titles rest on the key alone.
  const period = periodOfQuery(new URLSearchParams(query), NOW)
  expect([period.key, periodTitle(period, undefined, NOW)]).toEqual([key, { title, subtitle }])
})

// The Jalali year turns between months 12 and 1, the Gregorian one within the seven days after
// 2026-12-26.
test('periods are counted across the turn of either year', () => {
  expect(shiftPeriod({ kind: 'month', key: '1405-01' }, -1).key).toBe('1404-12')
  expect(shiftPeriod({ kind: 'week', key: '2026-12-26' }, 1).key).toBe('2027-01-02')
})

// A percentage of 45 becomes 0.45, and 5 online out of 20 becomes 0.25. Without bookings the share
// is null even if one was sent. A blank string is passed over for the nested count, and a negative
// number or a list reads as 0.
test.each([
  [{ bookings: 20, onlinePercent: 45 }, { onlineShare: 0.45 }],
  [{ bookings: 20, onlineShare: 1 }, { onlineShare: 1 }],
  [{ bookings: 20, onlineCount: 5 }, { onlineShare: 0.25 }],
  [{ bookings: 0, onlineShare: 0.5 }, { onlineShare: null }],
  [{ bookings: ' ', appointments: { count: '7' } }, { bookings: 7 }],
  [
    { savedFromNoShow: -2.4, reminders: [3] },
    { noShowsPrevented: 0, remindersSent: 0 },
  ],
])('the figures %j read as %j', (sent, read) => expect(readPeriodMetrics(sent)).toMatchObject(read))

test('a report is found in its nested holders, and an end that is the next Saturday is not shown', () => {
  // The start is written in the Jalali calendar and the end in the Gregorian; both must be
  // understood.
  const currentPeriod = {
    metrics: { totalBookings: 4 },
    from: '1405-08-16',
    to: '2026-11-14',
    topServices: [{ id: 7, title: 'رنگ', count: 3 }, { count: 9 }, 'مو'],
  }
  const report = readPeriodReport({ report: { currentPeriod, comparison: { bookings: 2 } } })
  // Only the first service survives: the second has no name and the third is no object. The
  // numeric id becomes a string.
  expect(report).toMatchObject({
    current: { bookings: 4 },
    previous: { bookings: 2 },
    topServices: [{ serviceId: '7', name: 'رنگ', bookings: 3 }],
  })
  expect(periodTitle({ kind: 'week', key: '2026-11-07' }, report?.range, NOW).subtitle).toBe('۱۶ آبان تا ۲۲ آبان')
  expect(readPeriodReport([])).toBeNull()
})
