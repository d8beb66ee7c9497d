/*
 * Pins down the wording and edge cases of the rule labels, the day key parser and the check for
 * notes that touch on the rules.
 */
import { expect, test } from 'vitest'
import {
  durationLabel,
  freeCancelLabel,
  minuteRangeLabel,
  noShowValue,
  noteTalksAboutRules,
  parseJalaliDayKey,
  slotStepExample,
} from './rule-vocabulary'

test('a value is written in the largest unit that holds it whole', () => {
  // 90 minutes is no whole number of hours, and 2160 is 36 hours but not whole days, so each falls
  // to the next smaller unit.
  expect([90, 120, 1440, 2160].map(durationLabel)).toEqual(['۹۰ دقیقه', '۲ ساعت', '۱ روز', '۳۶ ساعت'])
  expect([0, 24, 48, 60].map(freeCancelLabel)).toEqual(['تا شروع نوبت', '۲۴ ساعت قبل', '۲ روز قبل', '۶۰ ساعت قبل'])
})

test('clock times wrap at midnight, and a whole day is any time', () => {
  expect(slotStepExample(90)).toBe('۱۰:۰۰، ۱۱:۳۰، ۱۳:۰۰')
  expect(minuteRangeLabel(600, 1440)).toBe('۱۰:۰۰ تا ۰۰:۰۰')
  // The range exceeds the day on both sides; without the whole-day case it would read as 23:30 to
  // 01:00.
  expect(minuteRangeLabel(-30, 1500)).toBe('هر ساعتی')
})

test('the no-show rule is off unless it has both a threshold and an action', () => {
  const values = [noShowValue(2, null), noShowValue(null, 'block'), noShowValue(2, 'approval')]
  expect(values).toEqual(['خاموش', 'خاموش', '۲ بار · تأیید دستی'])
})

test.each([
  [' 1403-1-5 ', { year: 1403, month: 1, day: 5 }],
  ['1403/01/05', null],
  ['03-01-05', null],
])('the day key "%s" reads %o', (text, day) => expect(parseJalaliDayKey(text)).toEqual(day))

// The first three differ only in the separator inside one word; the last has its first half alone
// and must not match.
test.each([
  ['پیش\u200cپرداخت لازم است', true],
  ['پیش\nپرداخت لازم است', true],
  ['پیش‌پرداخت لازم است', true],
  ['پول را پس نمیدهیم', true],
  ['پیش از آمدن تماس بگیرید', false],
])('whether %j talks about the rules: %s', (note, talks) => expect(noteTalksAboutRules(note)).toBe(talks))
