import { toEnglishDigits } from './digits'

export const MOBILE_PATTERN = /^09\d{9}$/
export const PHONE_RULE = 'شمارهٔ موبایل ۱۱ رقم است و با ۰۹ شروع می‌شود.'

/** The stored form only: "09" and nine ASCII digits. Convert typed digits first. */
export function isMobileNumber(text: string): boolean {
  return MOBILE_PATTERN.test(text)
}

/** Whether what is typed may be a number or a part of one. Convert typed digits first. */
export const isPhoneLike = (text: string) => /^[\d+\s-]+$/.test(text.trim())

/**
 * A number as address books write it ("+98 912 …", "0098-912-…", "912…") in the stored form.
 * Any other number comes back as its bare digits, so check the result with `isMobileNumber`.
 */
export function normalizeMobile(text: string): string {
  return toEnglishDigits(text)
    .replace(/[^\d+]/g, '')
    .replace(/^\+/, '')
    .replace(/^(?:98|0098)?(9\d{9})$/, '0$1')
}
