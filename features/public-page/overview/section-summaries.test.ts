/*
 * Pins how each row of the overview sums up a record, including partly filled ones.
 */
import { expect, test } from 'vitest'
import type { WorkspaceOnline } from '../workspace-online'
import { sectionSummaries } from './section-summaries'

// A province wins over the street address. Zero counts as a coordinate, so 0 and 0 make a point,
// but a latitude alone does not.
test.each([
  ['address', { province: 'فارس', address: 'خیابان زند' }, 'فارس'],
  ['address', { address: ' خیابان زند ' }, 'خیابان زند'],
  ['address', { latitude: 0, longitude: 0 }, 'موقعیت روی نقشه ثبت شده'],
  ['address', { latitude: 35 }, 'آدرسی تنظیم نشده است'],
  ['about', { about: ' یک\n\nدو  سه ' }, 'یک دو سه'],
  ['contact', { contactInfo: { phoneCall: ['1', '2'], instagram: ['a'] } }, '۳ راه ارتباطی'],
  ['brand', { heroImage: 'a', theme: { brand: { tagline: ' ', logo: 'b' } } }, 'لوگو و عکس اصلی ثبت شده'],
  ['theme', { theme: { published: { key: 'taagh' } } }, 'ترکیب دلخواه'],
  ['theme', { theme: { published: { key: 'howz' }, draft: { key: 'poster' } } }, 'حوض'],
  ['slug', {}, null],
] as const)('the %s row of %j reads %s', (section, page, summary) => {
  // The cast lets each case give just the fields its row needs.
  expect(sectionSummaries(page as unknown as WorkspaceOnline)[section]).toBe(summary)
})
