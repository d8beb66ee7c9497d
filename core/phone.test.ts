/*
 * Checks that `normalizeMobile` yields the stored form for mobiles and bare digits for the rest.
 */
import { expect, test } from 'vitest'
import { isMobileNumber, normalizeMobile } from './phone'

test.each(['+98 912 000 0000', '0098-912-000-0000', '9120000000', '۰۹۱۲۰۰۰۰۰۰۰'])(
  '%s is a mobile once normalised',
  (text) => {
    expect(isMobileNumber(text)).toBe(false)
    expect(normalizeMobile(text)).toBe('09120000000')
    expect(isMobileNumber(normalizeMobile(text))).toBe(true)
  },
)

// The 98 stays in 982188000000, since a prefix is dropped only before a 9 and nine more digits.
test.each([
  ['021-8800 0000', '02188000000'],
  ['+98 21 8800 0000', '982188000000'],
  ['0912000000', '0912000000'],
])('%s is no mobile', (text, digits) => {
  expect(normalizeMobile(text)).toBe(digits)
  expect(isMobileNumber(digits)).toBe(false)
})
