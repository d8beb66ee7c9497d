/*
 * Checks the footnote's text, or its absence, for pairs of last billing and current credits.
 */
import { expect, test } from 'vitest'
import { composerFootnote } from './composer-footnote'

/**
 * Puts the whole total into the grant unless `more` says otherwise; a total of 0 with an
 * entitlement of 0 makes a workspace without any allowance.
 */
const left = (total: number, more?: object) => ({
  total,
  grantBalance: total,
  purchasedBalance: 0,
  entitlement: 30,
  ...more,
})

test.each([
  [null, left(3), undefined],
  [null, left(1), '۱ درخواست تا آخر ماه مانده.'],
  [null, left(1, { setupFreeTurnsLeft: 2 }), undefined],
  [null, left(0, { entitlement: 0 }), undefined],
  [{ charged: true, creditsLeft: 0 }, null, 'درخواست‌های این ماه تمام شد.'],
  // Refilled since that turn.
  [{ charged: true, creditsLeft: 0 }, left(30), undefined],
  [{ charged: false, reason: 'setup' }, left(1), undefined],
  [{ charged: false, reason: 'off_topic' }, null, 'این پیام درخواستی کم نکرد.'],
] as const)('after the billing %o with the credits %o the footnote is %s', (billing, credits, text) =>
  expect(composerFootnote({ billing, credits })).toBe(text),
)
