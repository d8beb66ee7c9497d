/*
 * Checks the rules of buying a subscription as plain functions, without rendering or a server:
 * cycles, prices, coupons, the queue, feature lists and the two money cards. Most cases are tables
 * whose rows hold the input and the expected result, and each row gives only the fields its rule
 * depends on.
 */
import { expect, test } from 'vitest'
import type { Subscription } from '@/core/workspace/subscription'
import { getDefaultBillingCycleForPlans, getUnionBillingCycles } from './billing-cycles'
import { resolveCreditSelection } from './coupons'
import { planCardView, walletChip } from './money-card-views'
import { getSubscriptionTotalPrice, getTaxedListPrice } from './plan-pricing'
import { parsePlanFeatures } from './shop/plan-features'
import { isBlockedByQueue, type SubscriptionCoupon, type SubscriptionPlan } from './subscription'

/**
 * The cast lets a test name only the fields it needs. The id is "p" unless the fields replace it,
 * because they are spread after it.
 */
const plan = (fields: object) => ({ id: 'p', ...fields }) as SubscriptionPlan

// An empty list of cycles means that all three are sold. The second row shows that the result has
// its own order, whatever the plan's order is. In the third, availability overrules the list:
// monthly is sold though the list lacks it, and yearly is not, since its entry does not say
// allowed.
test.each([
  [{ allowedBillingCycles: [] }, 'monthly six_months yearly', 'monthly'],
  [{ allowedBillingCycles: ['yearly', 'six_months'] }, 'six_months yearly', 'six_months'],
  [
    { allowedBillingCycles: ['yearly'], billingCycleAvailability: { yearly: {}, monthly: { allowed: true } } },
    'monthly',
    'monthly',
  ],
])('a plan with %j is sold for %s and starts on %s', (fields, cycles, first) => {
  expect(getUnionBillingCycles([plan(fields)]).map(({ value }) => value)).toEqual(cycles.split(' '))
  expect(getDefaultBillingCycleForPlans([plan(fields)], 'p')).toBe(first)
})

test('list prices count whole seats only, and a half toman of tax goes up', () => {
  const priced = plan({
    basePriceMonthly: '200',
    pricePerStaffMonthly: 50,
    basePriceYearly: 305,
    pricePerStaffYearly: 'abc',
  })
  // The seats come to 2, 0 and 0, so the prices are 200 + 2 × 50 = 300 and twice the bare base of
  // 200.
  expect([2.7, -1, Number.NaN].map((seats) => getSubscriptionTotalPrice(priced, 'monthly', seats))).toEqual([
    300, 200, 200,
  ])
  // The unreadable seat price counts as 0, so three seats add nothing: 305 × 11 / 10 is 335.5,
  // which rounds to 336.
  expect(getTaxedListPrice(priced, 'yearly', 3)).toBe(336)
})

// A coupon bound to no plan takes the preferred plan and the chosen cycle. One bound to a plan
// keeps that plan, but its six months give way to monthly, the only cycle the plan sells. A coupon
// for a plan that is not on offer selects nothing.
test.each([
  [{}, 'b', { planId: 'b', billingCycle: 'yearly' }],
  [{ planId: 'p', billingCycle: 'six_months' }, 'b', { planId: 'p', billingCycle: 'monthly' }],
  [{ planId: 'gone' }, 'b', null],
])('the coupon %j with plan %s preferred selects %j', (coupon, preferred, selection) => {
  const plans = [plan({ allowedBillingCycles: ['monthly'] }), plan({ id: 'b' })]
  expect(resolveCreditSelection(coupon as SubscriptionCoupon, plans, preferred, 'yearly')).toEqual(selection)
})

// In these rows a queued plan that cost something blocks the purchase unless the running, queued
// and wanted plans are all the same. A queued plan that cost 0 does not block, as the last two
// rows show: they differ in nothing but the cost.
test.each([
  [2, 2, 2, '900', false],
  [2, 2, 3, '900', true],
  [1, 2, 2, '900', true],
  [1, 2, 1, '900', true],
  [1, 2, 1, '0', false],
])(
  'with plan %i running and %i queued, buying %i is blocked (it cost %s): %s',
  (running, planNumber, wanted, totalAmount, isBlocked) => {
    expect(isBlockedByQueue({ planNumber: running }, { planNumber, totalAmount }, { planNumber: wanted })).toBe(
      isBlocked,
    )
  },
)

// A comma inside the quotes belongs to the feature and does not split it, and an empty pair of
// quotes is dropped. Quoted text without the braces around it yields no features.
test.each([
  [' {"یک، دو","","سه"} ', ['یک، دو', 'سه']],
  ['{}', []],
  ['"یک"', []],
])('the description %s has the features %j', (description, features) => {
  expect(parsePlanFeatures(description)).toEqual(features)
})

// The row with 14 days stands exactly on the renewal limit, which is included. Negative days are
// shown as 0, and a renewed subscription is not asked to renew even with 3 days left.
test.each([
  [{ daysRemaining: 2.2 }, { name: 'basic', daysLeft: 3, remaining: 0.1, action: 'renew' }],
  [{ daysRemaining: -3 }, { daysLeft: 0, remaining: 0, action: 'renew' }],
  [{ daysRemaining: 14 }, { action: 'renew' }],
  [
    { daysRemaining: 3, isRenewed: true },
    { daysLeft: 3, action: null },
  ],
  [
    { daysRemaining: 400, billingCycle: 'yearly' },
    { remaining: 1, action: null },
  ],
  [{}, { free: false, daysLeft: null, action: null }],
  [
    { isActive: false, daysRemaining: 9 },
    { free: true, daysLeft: null, action: 'upgrade' },
  ],
])('the plan card of %j', (fields, view) => {
  // The blank display name is there in every row, so the first one also proves the fallback to
  // planName. toMatchObject compares only the fields a row names.
  expect(
    planCardView({ isActive: true, planDisplayName: ' ', planName: 'basic', ...fields } as Subscription),
  ).toMatchObject(view)
})

test("the wallet's chip tells of tomorrow before it tells of the past", () => {
  // The base has blocked messages but nobody at risk. The first variant adds people at risk, and
  // the last takes the blocked messages away, which leaves an empty wallet with nothing to tell.
  const empty = { balanceToman: 0, state: 'empty', daysLeft: 0, blockedCount7d: 2, atRiskTomorrow: 0 } as const
  expect([{ ...empty, atRiskTomorrow: 3 }, empty, { ...empty, blockedCount7d: 0 }].map(walletChip)).toEqual([
    'پیامک فردا برای ۳ نفر نمی‌رود',
    'پیامک‌ها نمی‌روند',
    null,
  ])
})
