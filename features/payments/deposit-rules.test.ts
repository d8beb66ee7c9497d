/*
 * Pins the deposit rules at their edges: cancellation outcomes, settings limits, card visibility,
 * Persian date and duration texts, the forgiveness window and error wording. Most tests are tables
 * whose rows override a valid base case, so a row names just what matters to it. A fixed `now` is
 * passed wherever time counts, which keeps the results independent of the clock.
 */
import { expect, test } from 'vitest'
import { AppError } from '@/core/errors/app-error'
import type { Automation } from '@/features/automations/automation'
import { type DepositCancelInput, depositCancelOutcome } from './deposit-cancel-outcome'
import { depositEverSetUp, isVisibleDepositCard } from './deposit-eligibility'
import { depositErrorDetails, depositErrorMessage } from './deposit-errors'
import { DEFAULT_DEPOSIT_SETTINGS, type DepositSettings, validateDepositSettings } from './deposit-settings'
import { formatDepositDateTime, formatTimeLeft, isWithinForgiveWindow } from './deposit-times'

/**
 * Months count from 0, so this is noon on 10 June in local time.
 */
const now = new Date(2026, 5, 10, 12)
const inMinutes = (minutes: number) => new Date(now.getTime() + minutes * 60_000)

// The base case is a paid deposit cancelled by the customer. Exactly 24 hours ahead still refunds
// and one minute less forfeits. A no-show forfeits even where late cancelling refunds, and with no
// start time the deposit is forfeited too.
test.each<[Partial<DepositCancelInput>, string]>([
  [{ status: 'awaiting_payment', reason: 'no_show' }, 'release'],
  [{ status: 'under_review', reason: 'no_show' }, 'blocked'],
  [{ status: 'applied', reason: 'no_show' }, 'none'],
  [{ reason: 'no_show', snapshot: { lateCancelOutcome: 'refund' } }, 'forfeit'],
  [{ reason: 'by_business', startTime: now }, 'refund'],
  [{ startTime: inMinutes(24 * 60) }, 'refund'],
  [{ startTime: inMinutes(24 * 60 - 1) }, 'forfeit'],
  [{ startTime: now, snapshot: { lateCancelOutcome: 'refund' } }, 'refund'],
  [{ startTime: inMinutes(1), snapshot: { refundableUntilHours: 0 } }, 'refund'],
  [{}, 'forfeit'],
])('cancelling with %j ends in %s', (input, outcome) =>
  expect(depositCancelOutcome({ status: 'paid', reason: 'by_customer', now, ...input })).toBe(outcome),
)

// The keys are compared as an ordered list, so the order in which validateDepositSettings fills in
// its errors matters. Both sides of each limit are tried: 10,000 and 9,999 toman, 300 and 301
// characters, 100 and 101 percent.
test.each<[Partial<DepositSettings>, string[]]>([
  [{ amountValue: 10_000, noteForCustomer: 'ی'.repeat(300) }, []],
  [
    { amountValue: 9999, minAmount: -1, noteForCustomer: 'ی'.repeat(301) },
    ['amountValue', 'minAmount', 'noteForCustomer'],
  ],
  [{ amountType: 'percent', amountValue: 100 }, []],
  [{ amountType: 'percent', amountValue: 101 }, ['amountValue']],
  [{ amountType: 'percent', amountValue: 12.5 }, ['amountValue']],
  [{ amountType: 'percent', amountValue: 0 }, ['amountValue']],
])('policy %# fails in the right fields', (fields, failing) =>
  expect(Object.keys(validateDepositSettings({ ...DEFAULT_DEPOSIT_SETTINGS, ...fields }))).toEqual(failing),
)

test('an untouched policy counts as set up only by its messages, once they are read', () => {
  const reminder = { automationTemplate: { name: 'deposit_requested_sms' } } as Automation
  const lists = [undefined, null, [], [reminder]]
  // An undefined list has not been read yet, so the answer is null, not false.
  expect(lists.map((list) => depositEverSetUp(DEFAULT_DEPOSIT_SETTINGS, list))).toEqual([null, false, false, true])
  // An empty note differs from the default null, so the policy counts as touched and no list is
  // needed.
  expect(depositEverSetUp({ ...DEFAULT_DEPOSIT_SETTINGS, noteForCustomer: '' }, undefined)).toBe(true)
})

test.each([
  [{}, true],
  [{ isActive: false }, false],
  [{ checkoutVisibility: 'STAFF_ONLY' }, false],
  [{ configuration: { cardNumber: '1' } }, false],
  [{ configuration: { holderName: 'مریم' } }, false],
] as const)('a card with %j is shown for deposits: %s', (fields, isShown) => {
  // A row's configuration replaces this one whole, as the spread is shallow. The last two rows
  // therefore lack a holder name and an account number respectively.
  const configuration = { holderName: 'مریم', sheba: 'IR1' }
  expect(isVisibleDepositCard({ type: 'BANK_TRANSFER', checkoutVisibility: 'PUBLIC', configuration, ...fields })).toBe(
    isShown,
  )
})

// A Jalali time is taken as written, even with a Z, while the Gregorian 11:00 UTC is moved to
// 14:30 in Tehran. A month 13 gives null.
test.each([
  ['1403-05-10 14:30', '۱۰ مرداد · ۱۴:۳۰'],
  ['1403-05-10T14:30:00Z', '۱۰ مرداد · ۱۴:۳۰'],
  ['2024-07-31T11:00:00Z', '۱۰ مرداد · ۱۴:۳۰'],
  ['1403-13-10', null],
  ['', null],
])('the server time "%s" reads %s on any device', (text, shown) => expect(formatDepositDateTime(text)).toBe(shown))

// Parts are rounded down and at most two are shown: 25 hours and 10 minutes read as one day and
// one hour, and a zero part is left out.
test.each([
  [0, null],
  [0.9, 'کمتر از یک دقیقه'],
  [59.9, '۵۹ دقیقه'],
  [90, '۱ ساعت و ۳۰ دقیقه'],
  [25 * 60 + 10, '۱ روز و ۱ ساعت'],
  [48 * 60, '۲ روز'],
])('%d minutes left read %s', (minutes, text) => expect(formatTimeLeft(inMinutes(minutes), now)).toBe(text))

test('a forfeited deposit can be forgiven for exactly thirty days', () => {
  // Exactly 30 days back is still inside, one minute more is outside, and a missing date counts as
  // inside.
  const dates = [inMinutes(-30 * 1440), inMinutes(-30 * 1440 - 1), null]
  expect(dates.map((date) => isWithinForgiveWindow(date, now))).toEqual([true, false, true])
})

test("a deposit code's own words win over the server's, and its details are found", () => {
  const failure = { code: 'DEPOSIT_NOT_ELIGIBLE', message: 'نشد', details: { missing: ['card'] } }
  const error = new AppError('نشد', { apiError: { success: false, error: failure } })
  expect(depositErrorMessage(error)).toBe('بیعانه هنوز قابل روشن کردن نیست.')
  expect(depositErrorDetails(error)).toEqual({ missing: ['card'] })
  // A blank message and a thrown value that is not an Error both give way to the fallback passed
  // in.
  expect([new Error(' '), 'text'].map((thrown) => depositErrorMessage(thrown, 'نه'))).toEqual(['نه', 'نه'])
})
