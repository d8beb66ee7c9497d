/*
 * Checks the rules behind the order view without rendering anything: footer buttons, totals, the
 * day's timeline and the history. Tables pair an input with the expected text or value, and small
 * builders fill in what a case does not care about. Several inputs are partial objects cast to the
 * full type, so a rule that begins to read another field may need it added here without the
 * compiler saying so.
 */
import { describe, expect, test } from 'vitest'
import { parseJalaliDateTime } from '@/core/dates/wire'
import type { Order, OrderActivityEvent } from '../order'
import { buildDayTimeline, type TimelineVisit } from './day-timeline'
import { activityActor, activityLabel, collapseActivity } from './order-activity'
import { showsOrderTotals } from './shows-order-totals'
import { type StageFacts, stageActions } from './stage-actions'

// The buttons are joined with spaces, so a row fixes their order as well as their choice; an empty
// string means no button at all.
test.each<[StageFacts['stage']['primary'], Partial<StageFacts> & { canNoShow?: boolean }, string]>([
  ['confirm', {}, 'reject confirm'],
  ['confirm', { depositStatus: 'awaiting_payment' }, 'reject waive'],
  ['confirm', { depositStatus: 'under_review' }, 'review'],
  ['confirm', { depositStatus: 'under_review', managesDeposits: false }, ''],
  ['arrived', {}, 'arrived'],
  ['arrived', { canNoShow: true }, 'no_show arrived'],
  ['arrived', { canNoShow: true, ended: true }, 'no_show close'],
  ['close', {}, 'collect'],
  ['close', { ended: true }, 'collect close'],
  ['close', { canCollect: false }, 'close'],
])('the footer of %s with %o holds "%s"', (primary, { canNoShow = false, ...facts }, buttons) => {
  // `canNoShow` is taken out of the row because it belongs inside `stage`; the remaining facts are
  // spread over these defaults.
  const plain = { stage: { primary, canNoShow }, managesDeposits: true, ended: false, canCollect: true }
  expect(stageActions({ ...plain, ...facts }).join(' ')).toBe(buttons)
})

// The base order has one service at '500.00' and a total of 500, equal once read as numbers, so no
// totals show. Each further row changes one thing that brings them back.
test.each([
  [{}, false],
  [{ items: [] }, true],
  [{ totalAmount: 400 }, true],
  [{ deposit: { id: 'd1' } }, true],
  [{ items: [{ totalPrice: 500, discountAmount: '50' }] }, true],
])('totals under one line with %o: %s', (changes, isShown) => {
  expect(showsOrderTotals({ items: [{ totalPrice: '500.00' }], totalAmount: 500, ...changes } as Order)).toBe(isShown)
})

describe('the day around a visit', () => {
  const at = (time: string) => parseJalaliDateTime(`1404-09-25T${time}`)
  const visit = (id: string, start: string, end: string, more?: Partial<TimelineVisit>): TimelineVisit => ({
    id,
    start: at(start),
    end: at(end),
    staffIds: ['sara'],
    status: 'booked',
    ...more,
  })
  const self = visit('self', '10:30', '11:15')

  // The hours run from three before the start, rounded down, to three after the end, rounded up.
  // For 10:30 to 11:15 that is 7:30 to 14:15, hence 7 to 15; ending at 11:00 gives exactly 14. The
  // last row crosses midnight.
  test.each([
    ['10:30', '11:15', '7 8 9 10 11 12 13 14 15'],
    ['10:00', '11:00', '7 8 9 10 11 12 13 14'],
    ['22:00', '23:00', '19 20 21 22 23 0 1 2'],
  ])('%s to %s is shown among the hours %s', (start, end, hours) => {
    expect(buildDayTimeline(visit('self', start, end), [], at('09:00')).hours.join(' ')).toBe(hours)
  })

  test('only an overlap with the same member is a conflict', () => {
    const day = [
      self,
      visit('before', '06:00', '10:30'),
      visit('colleague', '10:30', '11:00', { staffIds: ['elham'] }),
      visit('cancelled', '10:30', '11:00', { status: 'cancelled' }),
      visit('evening', '15:00', '16:00'),
    ]
    // Offsets are percentages of the eight hours from 7 to 15. The visit at 10:30 begins 3.5 hours
    // in, 43.75%, and 9:00 lies at 25%. `before` is cut off at 7, so its width is 3.5 hours too,
    // and it ends just as `self` begins, which is no conflict. The array must match in length, so
    // the cancelled visit and the one starting at 15:00 have to be absent.
    expect(buildDayTimeline(self, day, at('09:00'))).toMatchObject({
      blocks: [
        { id: 'before', kind: 'same_staff', offset: 0, width: 43.75 },
        { id: 'colleague', kind: 'other' },
        { id: 'self', kind: 'self', offset: 43.75 },
      ],
      nowOffset: 25,
      hasConflict: false,
    })
    // 11:00 falls before the end at 11:15 with the same member, so the two clash. At 18:00 the
    // present lies outside the hours shown and has no offset.
    expect(buildDayTimeline(self, [visit('clash', '11:00', '12:00')], at('18:00'))).toMatchObject({
      nowOffset: null,
      hasConflict: true,
    })
  })
})

describe('the history', () => {
  // Splits 'order repriced' into entity and action. `more` is spread last, so it can replace the
  // default time.
  function event(kind: string, more?: object) {
    const [entityType, action] = kind.split(' ')
    return { id: kind, entityType, action, at: '1404-09-25T10:00', ...more } as OrderActivityEvent
  }

  test('says once what was logged twice, and keeps every other repetition', () => {
    const kinds = ['order repriced', 'order repriced', 'order updated', 'order repriced', 'sms sent', 'sms sent']
    const events = [...kinds, 'order cancelled', 'appointment cancelled'].map((kind) => event(kind))
    // Index 1 repeats its neighbour and goes, while index 3 stays because an update came between.
    // Of the two cancellations at the same minute the appointment's is kept; this one is a minute
    // later and stays. `indexOf` compares identity, so the kept events must be the same objects.
    events.push(event('order cancelled', { at: '1404-09-25T10:01' }))
    expect(collapseActivity(events).map((kept) => events.indexOf(kept))).toEqual([0, 2, 3, 4, 5, 7, 8])
  })

  // The same deposit status reads as a request or, once a proof is attached, as a rejected
  // receipt. Unknown actions and entities fall back to a general wording, even with no details.
  test.each([
    ['deposit awaiting_payment', {}, 'بیعانه درخواست شد'],
    ['deposit awaiting_payment', { after: { proofId: 'p1' } }, 'رسید بیعانه رد شد'],
    ['deposit disputed', {}, 'تغییر در بیعانه'],
    ['appointment status_changed', { from: 'pending', to: 'booked' }, 'نوبت تأیید شد'],
    ['appointment status_changed', { to: 'booked' }, 'وضعیت: تأییدشده'],
    ['appointment cancelled', { cancelReason: 'no_show' }, 'مشتری نیامد'],
    ['order item_removed', { after: { serviceName: 'مانیکور' } }, 'یک خدمت حذف شد'],
    ['survey answered', undefined, 'تغییر در نوبت'],
  ])('%s with %o reads "%s"', (kind, details, label) => {
    expect(activityLabel(event(kind, { details }))).toBe(label)
  })

  // The owner is addressed as «شما» whatever the name, and a staff member without a name gets the
  // general word.
  test.each([
    [{ kind: 'staff', name: 'سارا' }, 'سارا'],
    [{ kind: 'staff' }, 'همکار'],
    [{ kind: 'owner', name: 'مریم' }, 'شما'],
    [{ kind: 'partner', name: 'x' }, 'ورلا'],
  ])('%o is called "%s"', (actor, name) => expect(activityActor(event('order closed', { actor }))).toBe(name))
})
