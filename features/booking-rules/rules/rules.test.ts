/*
 * Checks the two pure helpers that hold the most case logic: which daily caps are offered, and
 * which sentences a proposal yields.
 */
import { expect, test } from 'vitest'
import type { BookingApproval } from '@/core/workspace/workspace'
import type { BookingRules } from '../booking-rules'
import { recommendedRuleLines } from './recommended-rule-lines'
import { dailyCapOptions } from './rule-choices'

// 'off' is the encoded null. With 25 to 50 no preset fits, so only it and the stored 30 remain.
// The comparison covers the order as well.
test.each([
  [7, 5, 12, 'off 6 7 8 10'],
  [null, 1, 30, 'off 4 6 8 10 15 20'],
  [30, 25, 50, 'off 30'],
  [10, 4, 10, 'off 4 6 8 10'],
])('a daily cap of %s within %i to %i offers %s', (stored, min, max, offered) => {
  expect(dailyCapOptions(stored, { min, max }).map(({ value }) => value)).toEqual(offered.split(' '))
})

/**
 * The current rules in each proposal case. The cast allows listing only the fields that
 * recommendedRuleLines reads.
 */
const RULES = {
  minNoticeMinutes: 30,
  horizonDays: 60,
  approvalTimeoutMinutes: 60,
  maxOpenPerCustomer: 2,
  selfCancelEnabled: false,
  selfRescheduleEnabled: false,
  freeCancelUntilHours: 24,
} as BookingRules

// Each case lays its changes over RULES. The expected texts also pin the units: 720 minutes read
// as 12 hours, 48 hours as 2 days, and 0 hours as until the booking starts.
test.each<[Partial<BookingRules>, BookingApproval, string[]]>([
  [{}, 'manual', []],
  [{ minNoticeMinutes: 0, approvalTimeoutMinutes: null, maxOpenPerCustomer: null }, 'manual', []],
  [{ approvalTimeoutMinutes: 720 }, 'always_auto', []],
  [{ approvalTimeoutMinutes: 720 }, 'manual', ['اگر نوبتی را تا ۱۲ ساعت تأیید نکنید، لغو شود و مشتری خبردار شود.']],
  [{ selfCancelEnabled: true, freeCancelUntilHours: 48 }, 'manual', ['مشتری تا ۲ روز قبل خودش نوبتش را لغو کند.']],
  [
    { selfRescheduleEnabled: true, freeCancelUntilHours: 0 },
    'manual',
    ['مشتری تا شروع نوبت خودش نوبتش را جابه‌جا کند.'],
  ],
])('the proposal %j with approval %s names only what it brings', (changes, approval, lines) => {
  expect(recommendedRuleLines({ rules: RULES, recommended: { ...RULES, ...changes }, approval })).toEqual(lines)
})
