// Card and Sheba numbers are texts of digits throughout: both are longer than a number can hold.

import { toEnglishDigits } from '@/core/digits'

export const CARD_LENGTH = 16

/** Without the country's letters. */
export const SHEBA_LENGTH = 24

export const SHEBA_PREFIX = 'IR'

/** "IR" as the IBAN check counts letters. */
const COUNTRY_DIGITS = '1827'

export const digitsOnly = (value: string | null | undefined, max?: number) =>
  toEnglishDigits(value ?? '')
    .replace(/\D/g, '')
    .slice(0, max)

const hasDigits = (text: string, count: number) => text.length === count && /^\d+$/.test(text)

const groupByFour = (text: string) => text.replace(/.{4}(?=.)/g, '$& ')

/** The Luhn check. */
export function isValidCardNumber(digits: string): boolean {
  if (!hasDigits(digits, CARD_LENGTH)) return false
  const weighted = [...digits].reverse().map((digit, place) => Number(digit) * (place % 2 === 0 ? 1 : 2))
  return weighted.reduce((sum, value) => sum + (value > 9 ? value - 9 : value), 0) % 10 === 0
}

export const formatCardNumber = groupByFour

/** For lists. What is not a whole card number stays readable, so that its fault can be seen. */
export function maskCardNumber(value: string | null | undefined): string {
  const digits = digitsOnly(value)
  return digits.length === CARD_LENGTH ? `${digits.slice(0, 4)} •••• •••• ${digits.slice(-4)}` : groupByFour(digits)
}

/** Of a number as it was typed, pasted or stored. */
export const shebaDigits = (value: string | null | undefined) => digitsOnly(value, SHEBA_LENGTH)

/** The IBAN check, MOD 97-10. */
export function isValidSheba(digits: string): boolean {
  if (!hasDigits(digits, SHEBA_LENGTH)) return false
  const rearranged = digits.slice(2) + COUNTRY_DIGITS + digits.slice(0, 2)
  return [...rearranged].reduce((remainder, digit) => (remainder * 10 + Number(digit)) % 97, 0) === 1
}

export const formatSheba = (digits: string) => digits && groupByFour(SHEBA_PREFIX + digits)
