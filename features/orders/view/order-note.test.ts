/*
 * Runs `mergeNotes` through a table of texts read, stored and typed, where the stored note was
 * left alone, emptied or extended in the meantime.
 */
import { expect, test } from 'vitest'
import { mergeNotes } from './order-note'

test.each([
  ['', '', 'چای', 'چای'],
  ['چای', 'چای', '', ''],
  ['چای', 'چای\nحساسیت به لاتکس', 'چای بدون قند', 'چای بدون قند\nحساسیت به لاتکس'],
  ['', 'حساسیت به لاتکس', 'چای', 'چای\nحساسیت به لاتکس'],
  ['چای', 'چای بدون قند', 'چای بدون قند', 'چای بدون قند'],
  ['چای', '', 'چای\nکوتاهی مو', 'چای\nکوتاهی مو'],
  // The answer to an earlier save was lost.
  ['چای', 'فرستاده', 'فرستاده و بیشتر', 'فرستاده و بیشتر'],
])('over "%s", with "%s" stored meanwhile, "%s" becomes "%s"', (read, stored, typed, merged) => {
  // Each row also counts 'فرستاده' as seen, so in the last row the stored text is replaced whole.
  expect(mergeNotes([read, 'فرستاده'], stored, typed)).toBe(merged)
})
