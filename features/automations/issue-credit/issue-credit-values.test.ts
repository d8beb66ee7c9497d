/*
 * Checks the two steps between the form and the server: which fields `issueCreditSchema` faults,
 * and what `toIssueBody` sends. Each case changes a few fields of a complete set of values, either
 * the defaults or `tried`, where every choice has been filled in. The second set shows that
 * leftovers of choices no longer in force stay out of the body.
 */
import { expect, test } from 'vitest'
import { toGregorian } from '@/core/dates/jalali'
import { ISSUE_CREDIT_DEFAULTS, type IssueCreditValues, issueCreditSchema, toIssueBody } from './issue-credit-values'

/**
 * A fixed Jalali date, 1405-08-18, which the wallet test expects back as the day of expiry.
 */
const today = toGregorian(1405, 8, 18)
/**
 * Noon and not midnight: a rule that compared the expiry with the exact time, and not with the
 * start of the day, would wrongly fault a credit expiring today.
 */
const noon = new Date(today.getFullYear(), today.getMonth(), today.getDate(), 12)
/**
 * The service name is 150 letters long, so any title containing it must be cut to reach the limit
 * of 120.
 */
const lookup = { serviceName: () => 'ب'.repeat(150), categoryName: () => 'مو' }
const form = (values: Partial<IssueCreditValues>) => ({ ...ISSUE_CREDIT_DEFAULTS, ...values })

test.each<[Partial<IssueCreditValues>, string[]]>([
  [{ amount: 999 }, ['amount']],
  [{ amount: 1000, expiresAt: today }, []],
  [{ amount: 1000, expiresAt: toGregorian(1405, 8, 17) }, ['expiresAt']],
  [{ valueType: 'percentage', percentage: 100 }, []],
  [{ valueType: 'percentage', percentage: 101, hasCap: true }, ['percentage', 'maxDiscount']],
  // What only a voucher has is no longer asked of a wallet, and its amount is.
  [{ kind: 'wallet', valueType: 'percentage', percentage: 20, applyTarget: 'service' }, ['amount']],
  // One field's own fault hides none of the rules across fields.
  [{ description: 'ا'.repeat(501), applyTarget: 'category' }, ['description', 'amount', 'applyCategoryId']],
])('%j is faulty in %j', (values, fields) => {
  // `toEqual` on the keys also fixes their order, which is that of the first broken rule per
  // field. That is why `description` comes before `amount` in the last case: the length check
  // stands above the minimum amount in the list of rules.
  expect(Object.keys(issueCreditSchema(form(values), noon))).toEqual(fields)
})

/** Every field is filled, as after trying all the choices. */
const tried = form({
  amount: 50_000,
  percentage: 20,
  hasCap: true,
  maxDiscount: 100_000,
  applyServiceId: 's1',
  applyCategoryId: 'c1',
  minOrderAmount: 500_000,
  allowedWeekdays: ['5', '0'],
  expiresAt: today,
  description: '  ',
})

test('a wallet sends nothing of the voucher that was tried before it', () => {
  // The value type stays on percentage on purpose: a wallet has to ignore it and still send the
  // amount of 50,000. `toEqual` would also fail on a voucher field with a value in the body.
  expect(toIssueBody({ ...tried, kind: 'wallet', valueType: 'percentage' }, lookup)).toEqual({
    kind: 'wallet',
    title: expect.stringContaining('به کیف اعتبار'),
    amount: 50_000,
    expiresAt: '1405-08-18T23:59:59',
    description: null,
    internalNote: null,
  })
})

test.each<[Partial<IssueCreditValues>, object]>([
  [{}, { amount: 50_000, percentage: null, maxDiscount: null, applyServiceId: null, allowedWeekdays: [5, 0] }],
  [
    { valueType: 'percentage', applyTarget: 'category', allowedWeekdays: [] },
    { amount: null, percentage: 20, maxDiscount: 100_000, applyCategoryId: 'c1', allowedWeekdays: null },
  ],
  [
    { applyTarget: 'service', minOrderAmount: 0 },
    { title: expect.stringMatching(/^.{120}$/), applyServiceId: 's1', applyCategoryId: null, minOrderAmount: null },
  ],
])('a voucher with %j sends only what it uses', (values, body) => {
  // `toMatchObject` compares only the listed fields, so each case names just what its choice
  // switches on or off.
  expect(toIssueBody({ ...tried, ...values }, lookup)).toMatchObject(body)
})
