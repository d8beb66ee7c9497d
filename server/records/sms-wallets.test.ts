/*
 * Checks how the SMS wallet prices, pays and forecasts messages, through three helpers bound to
 * one workspace and a fixed `NOW`. The expected numbers need an unused wallet at the start of each
 * test, while steps within a test build on each other.
 */
import { expect, test } from 'vitest'
import { setSmsWallet } from '../areas/sms-wallet'
import { DAY } from '../platform/clock'
import { SAMPLE, SMS_BALANCES } from '../seed/sample'
import { testPlatform } from '../testing'
import { chargeSms, type PlannedSms, smsCostOf, smsWalletSummary, topUpSmsWallet } from './sms-wallets'

const platform = testPlatform()
const SALON = 'a workspace without a wallet'
const NOW = 100 * DAY
const ONE_PART = 'س'.repeat(70)
const TWO_PARTS = 'س'.repeat(71)

const topUp = (amount: number) => topUpSmsWallet(platform.store, SALON, amount)
/**
 * `daysAgo` only dates the charge; the balance falls at once.
 */
const charge = (text: string, daysAgo = 0) => chargeSms(platform.store, SALON, text, NOW - daysAgo * DAY).isPaid
const summary = (planned?: PlannedSms[]) => smsWalletSummary(platform.store, SALON, NOW, planned)

test('a longer message is cut into parts of 67', () => {
  // 70 still fits a single message, 134 is exactly two parts of 67, and 135 needs a third.
  expect([1, 70, 71, 134, 135].map((length) => smsCostOf('س'.repeat(length)).parts)).toEqual([1, 1, 2, 2, 3])
})

test('a message is paid whole or not at all, and the blocked ones are counted for a week', () => {
  expect(summary()).toEqual({ balanceToman: 0, state: 'empty', daysLeft: null, blockedCount7d: 0, atRiskTomorrow: 0 })
  // Blocked too, but eight days old, so the count below stays at 1.
  expect(charge(ONE_PART, 8)).toBe(false)
  topUp(450)
  expect([charge(TWO_PARTS), charge(TWO_PARTS)]).toEqual([true, false])
  // 450 - 300 leaves 150, enough for one part, yet "empty" because the last blocked message cost
  // 300.
  expect(summary()).toMatchObject({ balanceToman: 150, state: 'empty', blockedCount7d: 1 })
  topUp(150)
  expect(summary().state).toBe('low')
  expect(charge(TWO_PARTS)).toBe(true)
  expect(summary().balanceToman).toBe(0)
})

test('a balance is low when it lasts less than a week at the pace of the last 30 days', () => {
  topUp(60_000)
  // 100 parts cost 15,000. At 31 days old the charge lowers the balance but sets no pace, hence
  // the null.
  charge('س'.repeat(67 * 100), 31)
  expect(summary()).toMatchObject({ state: 'ok', daysLeft: null })
  charge('س'.repeat(67 * 100), 3)
  // 30,000 left × 3 days / 15,000 spent = 6; with 35,000 it is exactly 7, no longer low.
  expect(summary()).toMatchObject({ balanceToman: 30_000, state: 'low', daysLeft: 6 })
  topUp(5000)
  expect(summary()).toMatchObject({ state: 'ok', daysLeft: 7 })
})

test("whoever misses messages tomorrow is counted once, after today's were paid", () => {
  topUp(450)
  const planned = ['a', 'b', 'b', 'c'].map((recipientId) => ({ recipientId, text: TWO_PARTS }))
  // 450 pays for "a", then 150 is too little for "b" and "c" but still covers the single part for
  // "d".
  expect(summary([...planned, { recipientId: 'd', text: ONE_PART }]).atRiskTomorrow).toBe(2)
  const tonight = ['d', 'e'].map((recipientId) => ({ recipientId, text: TWO_PARTS, isToday: true }))
  // "d" takes 300 tonight; "e" fails but is due today, so only "a", "b" and "c" count.
  expect(summary([...tonight, ...planned]).atRiskTomorrow).toBe(3)
})

test('the sample has a healthy and a low wallet, and a suspended one keeps its balance and pays nothing', async () => {
  const { control, store } = platform
  expect(await control.run(setSmsWallet, {})).toMatchObject({ state: 'ok', daysLeft: expect.any(Number) })
  expect(await control.run(setSmsWallet, {}, SAMPLE.businessB.id)).toMatchObject({ state: 'low' })
  await control.run(setSmsWallet, { status: 'suspended' })
  // Suspension makes the spendable amount 0, while `balanceToman` still reports the stored
  // balance.
  expect(chargeSms(store, SAMPLE.businessA.id, ONE_PART, await control.now()).isPaid).toBe(false)
  expect(await control.run(setSmsWallet, {})).toMatchObject({ balanceToman: SMS_BALANCES.businessA, state: 'empty' })
})
