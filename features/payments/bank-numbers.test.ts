/*
 * Checks the card and Sheba helpers with one valid number of each kind: the checksums against
 * single slips, the reading of pasted text, and the masking.
 */
import { expect, test } from 'vitest'
import { formatSheba, isValidCardNumber, isValidSheba, maskCardNumber, shebaDigits } from './bank-numbers'

const CARD = '6037991234567893'
const SHEBA = '820540102680020817909002'

test.each([
  [CARD, isValidCardNumber],
  [SHEBA, isValidSheba],
])('%s passes, and fails with any one digit wrong, missing or added', (digits, isValid) => {
  // At each place the digit is removed or replaced by each of the ten digits. One replacement is
  // the digit itself, so the valid number turns up many times among the slips.
  const slips = [...digits].flatMap((_, place) =>
    ['', ...'0123456789'].map((typed) => digits.slice(0, place) + typed + digits.slice(place + 1)),
  )
  // The set folds those repeats into one. The leading zero makes the number too long, and the
  // blank keeps its length but is no digit.
  expect(new Set([...slips, `0${digits}`, digits.replace('0', ' ')].filter(isValid))).toEqual(new Set([digits]))
})

// Covers small letters with separators, Persian mixed with Arabic digits, and a 25th digit that is
// cut off.
test.each([' ir82-0540 1026-8002 0817 9090 02', 'IR۸۲۰۵۴۰۱۰۲۶۸۰٠٢٠٨١٧٩٠٩٠٠٢', `${SHEBA}7`])(
  'the pasted Sheba "%s" is read',
  (pasted) => expect(formatSheba(shebaDigits(pasted))).toBe('IR82 0540 1026 8002 0817 9090 02'),
)

test('only a whole card number is masked', () => {
  expect([CARD, CARD.slice(0, 12), null].map(maskCardNumber)).toEqual(['6037 •••• •••• 7893', '6037 9912 3456', ''])
})
