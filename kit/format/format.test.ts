/*
 * Pins down the texts that the formatters produce, mostly as tables of input and expected output.
 * The cases sit at the edges where a rule changes, such as rounding, the start of a day in Tehran
 * or a group of zeros. Dates are compared with a fixed `now`, so the results do not depend on the
 * day of the run.
 */
import { expect, test } from 'vitest'
import { toEnglishDigits, toPersianDigits } from '@/core/digits'
import { formatJalaliDay, formatTime } from './day-and-time'
import { formatDuration, formatDurationCompact } from './duration'
import { initialsFa } from './initials'
import { numberToPersianWords } from './number-words'
import { formatNumberFa, formatPrice, formatTomanShort, readAmount } from './numbers'

test('digits change and everything else stays', () => {
  expect(toPersianDigits(-12.5)).toBe('-۱۲.۵')
  expect(toEnglishDigits('۰۹a٠٩-09')).toBe('09a09-09')
})

test('only plain decimal numbers are amounts', () => {
  expect([' 12.5 ', '-3', '1e3', '.5', 7].map(readAmount)).toEqual([12.5, -3, 1000, 0.5, 7])
  // '1e999' passes as decimal text but overflows to Infinity. -0 is listed because `toBe` tells it
  // from 0.
  for (const value of [null, '', ' ', '0x10', '1,000', '۱۲', 'Infinity', '1e999', true, [5], Number.NaN, -0]) {
    expect(readAmount(value)).toBe(0)
  }
})

test('shown amounts and amount fields group differently', () => {
  // 1.005 has three decimals, so it leaves the handwritten path and Intl rounds it.
  expect([1234.567, 1.005, -2500].map(formatNumberFa)).toEqual(['۱٬۲۳۴٫۵۷', '۱٫۰۱', '\u200e−۲٬۵۰۰'])
  expect([1234.5, 'abc'].map(formatPrice)).toEqual(['۱,۲۳۵', '۰'])
})

test('amounts are written as the platform writes them', () => {
  // Covers both paths: 12.345, 1e21 and -1 go through Intl, the others are written by hand.
  const amounts = [0, 7, 999, 1000, 1_234_567.5, 0.05, 12.345, 1e21, -1]
  const platform = new Intl.NumberFormat('fa-IR', { maximumFractionDigits: 2 })
  expect(amounts.map(formatNumberFa)).toEqual(amounts.map((amount) => platform.format(amount)))
})

// The scale is chosen before rounding, so 999,500 stays in thousands as 1,000. `Math.round` takes
// halves upwards: 1.5 gives 2, but -1.5 gives -1.
test.each([
  [950, '۹۵۰'],
  [1250, '۱ هزار'],
  [1500, '۲ هزار'],
  [-1500, '\u200e−۱ هزار'],
  [999_500, '۱٬۰۰۰ هزار'],
  [1_250_000, '۱٫۳ میلیون'],
  [2_000_000_000, '۲ میلیارد'],
])('%i is %s for short', (amount, text) => {
  expect([formatTomanShort(amount), formatTomanShort(amount, true)]).toEqual([text, `${text} تومان`])
})

test.each([
  [-10, '۰ دقیقه', '۰ دقیقه'],
  [29.5, '۳۰ دقیقه', '۳۰ دقیقه'],
  [59.5, '۱ ساعت', '۱ ساعت'],
  [125, '۲ ساعت و ۵ دقیقه', '۲:۰۵ ساعت'],
])('%d minutes read %s', (minutes, long, compact) => {
  expect([formatDuration(minutes), formatDurationCompact(minutes)]).toEqual([long, compact])
})

// A clock text is padded but not checked for range, hence 25:99. A wire text without a zone keeps
// its hours, while 20:30Z moves to midnight in Tehran.
test.each([
  ['9:05', '۰۹:۰۵'],
  [' 14:30:00 ', '۱۴:۳۰'],
  ['25:99', '۲۵:۹۹'],
  ['1404-02-10T14:30', '۱۴:۳۰'],
  ['2025-04-30T20:30:00Z', '۰۰:۰۰'],
  [new Date(Date.UTC(2025, 3, 30, 11)), '۱۴:۳۰'],
  ['soon', ''],
])('the time of %s is %s', (value, text) => expect(formatTime(value)).toBe(text))

// `now` is 14:30 in Tehran on 10 Ordibehesht 1404, a day that began at 20:30Z; one minute earlier
// is yesterday.
test.each([
  ['2025-04-29T20:30:00Z', {}, 'امروز'],
  ['2025-04-29T20:29:00Z', {}, 'دیروز'],
  ['2025-04-29T20:30:00Z', { timeZone: 'America/New_York' }, 'دیروز'],
  ['1404-02-11T23:30', {}, 'فردا'],
  ['1404-02-10', { relative: false }, 'چهارشنبه ۱۰ اردیبهشت'],
  ['1403-12-30', { weekday: false }, '۳۰ اسفند ۱۴۰۳'],
])('the day of %s with %j is %s', (value, options, text) => {
  expect(formatJalaliDay(value, { now: Date.UTC(2025, 3, 30, 11), ...options })).toBe(text)
})

test('initials take the first and the last word', () => {
  // The flower stays whole because destructuring a string takes a code point, not half of a
  // surrogate pair.
  expect([' سارا  سادات محمدی', 'سارا', '🌸 ناز', '  ', null].map(initialsFa)).toEqual([
    'س\u200cم',
    'س',
    '🌸\u200cن',
    '',
    '',
  ])
})

// A lone thousand goes without its "one", whereas a million keeps it.
test.each([
  [0, 'صفر'],
  [115, 'صد و پانزده'],
  [1001, 'هزار و یک'],
  [101_000, 'صد و یک هزار'],
  [1_001_000, 'یک میلیون و هزار'],
  [21_000_250_000, 'بیست و یک میلیارد و دویست و پنجاه هزار'],
  [1e12, ''],
  [-1, ''],
  [1.5, ''],
])('%d in words', (value, words) => expect(numberToPersianWords(value)).toBe(words))
