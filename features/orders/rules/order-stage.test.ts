/*
 * Checks the stage table and the day labels against a fixed clock. Each stage is flattened into
 * one string of key, tone, primary action and allowed flags, so a row shows at a glance what a
 * screen would offer.
 */
import { expect, test } from 'vitest'
import { getDayDistanceLabel } from './day-distance-label'
import { getOrderStage, type OrderStageInput } from './order-stage'

/**
 * November 2026; days beyond the month roll over, so at(39) is 9 December and at(-22) is 9
 * October.
 */
const at = (day: number, hour = 0, minute = 0) => new Date(2026, 10, day, hour, minute)
const now = at(9, 10)

test.each<[OrderStageInput, string, string]>([
  [{}, 'منتظر تأیید شما', 'request amber confirm canReject canEdit'],
  [{ depositStatus: 'under_review' }, 'رسید بیعانه رسید', 'request amber confirm canReject canEdit'],
  [{ status: 'cancelled', isOpen: true, cancelReason: 'by_customer' }, 'لغو شد', 'cancelled red rebook'],
  [{ status: 'cancelled', isOpen: false, cancelReason: 'no_show' }, 'نیامد', 'cancelled red rebook'],
  [{ status: 'booked', isOpen: false }, 'بسته شد', 'closed gray rebook'],
  [{ status: 'booked', startTime: at(9, 23, 59) }, 'تأییدشده', 'booked green arrived canCancel canEdit'],
  [{ status: 'booked', startTime: now }, 'تأییدشده', 'booked green arrived canNoShow canCancel canEdit'],
  [{ status: 'booked', startTime: at(10) }, 'تأییدشده', 'booked green null canCancel canEdit'],
  [{ status: 'booked' }, 'تأییدشده', 'booked green null canCancel canEdit'],
  [{ status: 'in_progress' }, 'در حال انجام', 'in_progress blue close canCancel canEdit'],
  [{ status: 'completed' }, 'انجام شد · بسته نشده', 'done_open blue close canEdit'],
  [{ status: 'waiting' as never }, 'waiting', 'request gray null'],
])('%j is at the stage %s', (input, expectedLabel, expected) => {
  const { key, label, tone, primary, ...flags } = getOrderStage({ ...input, now })
  // Names the flags that are on, in the key order of NOTHING_ALLOWED; reordering those keys breaks
  // the expected strings.
  const allowed = Object.entries(flags).flatMap(([flag, isOn]) => (isOn ? flag : []))
  expect([label, [key, tone, String(primary), ...allowed].join(' ')]).toEqual([expectedLabel, expected])
})

test.each([
  [at(8, 23, 59), 'دیروز'],
  [at(9, 23, 59), 'امروز'],
  [at(10), 'فردا'],
  [at(7), '۲ روز پیش'],
  [at(39), '۳۰ روز دیگر'],
  [at(40), null],
  [at(-22), null],
])('just after midnight, %s is %s', (date, label) => {
  // Calendar days count, not hours: 23:59 on the 8th is two minutes back and already yesterday.
  // The limit is 30 days, so 31 in either direction gives null.
  expect(getDayDistanceLabel(date, at(9, 0, 1))).toBe(label)
})
