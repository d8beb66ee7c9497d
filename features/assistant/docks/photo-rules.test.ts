/*
 * Pins down which picture files are refused, with which words, and which failures may be shown as
 * they are.
 */
import { expect, test } from 'vitest'
import { photoFailureText, photoFileProblem } from './photo-rules'

const TEN_MB = 10_485_760

// Exactly 10 MB passes. One byte more is reported as 11, and a file that is wrong in both type and
// size hears about the type.
test.each([
  ['hero', 'image/gif', TEN_MB, null],
  ['gallery', 'image/gif', 1, 'این فایل عکس نیست. JPEG، PNG یا WebP انتخاب کنید.'],
  ['hero', 'image/bmp', TEN_MB + 1, 'این فایل عکس نیست. JPEG، PNG، GIF یا WebP انتخاب کنید.'],
  ['logo', 'image/png', TEN_MB + 1, 'این عکس ۱۱ مگابایت است. عکسی تا ۱۰ مگابایت انتخاب کنید.'],
] as const)('for the %s, %s of %i bytes', (purpose, type, size, problem) =>
  expect(photoFileProblem(purpose, { type, size })).toBe(problem),
)

test('a failure is told in its own words only when they are Persian', () => {
  expect(photoFailureText(new Error('صفحهٔ اختصاصی پیدا نشد.'))).toBe('صفحهٔ اختصاصی پیدا نشد.')
  expect(photoFailureText(new Error('AccessDenied: expired'))).toBe('عکس بارگذاری نشد. دوباره امتحان کنید.')
})
