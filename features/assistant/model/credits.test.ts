/*
 * Checks the sentence and the used share made from one month's balances, and that the exhausted
 * label is recognised while a plan's report is not.
 */
import { expect, test } from 'vitest'
import { creditsExhaustedLabel, creditsUsedRatio, isCreditsExhaustedReply } from './credits'

const credits = { total: 7, grantBalance: 5, purchasedBalance: 2, entitlement: 30 }

test.each([
  [{ jalaliPeriod: '1405-12' }, ' ۱ فروردین دوباره پر می‌شود.'],
  [{ jalaliPeriod: '1405-07', resetsAtFa: ' ۵ آبان ' }, ' ۵ آبان دوباره پر می‌شود.'],
  [{ jalaliPeriod: '1405-13' }, ''],
])('the day of the refill with %j', (fields, refill) =>
  expect(creditsExhaustedLabel({ ...credits, ...fields })).toBe(`درخواست‌های این ماه تمام شد.${refill}`),
)

// With an entitlement of 30, 45 left would give -0.5 and -3 left 1.1, so both are clamped.
test('the used share stays between none and all', () =>
  expect([45, 15, -3].map((grantBalance) => creditsUsedRatio({ ...credits, grantBalance }))).toEqual([0, 0.5, 1]))

test('the report of a plan is not taken for the end of the requests', () =>
  expect(['۳ کار تمام شد.', creditsExhaustedLabel()].map(isCreditsExhaustedReply)).toEqual([false, true]))
