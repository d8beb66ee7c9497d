export type PriceValue = number | string | null | undefined

/** The digits a price field holds once its owner hands it `value`; an unusable value leaves them alone. */
export function digitsFollowing(value: PriceValue, digits: string) {
  if (value == null || value === '' || value === 0 || value === '0') return ''
  const amount = Math.floor(typeof value === 'number' ? value : Number.parseFloat(value.replaceAll(',', '')))
  if (!Number.isFinite(amount) || amount <= 0) return digits
  // Past 15 digits a number is only near what was typed: keep the typed digits when they mean the same.
  return amount === Number(digits) ? digits.replace(/^0+/, '') : BigInt(amount).toString()
}

/** People say "250" for 250,000 toman. */
export function lowAmountSuggestion(typed: number) {
  return Number.isInteger(typed) && typed > 0 && typed < 1000 ? { typed, suggested: typed * 1000 } : null
}
