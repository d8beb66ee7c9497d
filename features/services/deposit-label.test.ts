/*
 * Pins down the deposit label on a service card, from the policy and the price to the exact
 * Persian text. The table covers rounding, caps and the cases without a label; a separate test
 * covers a business that is not eligible.
 */
import { expect, test } from 'vitest'
import type { DepositSettings } from '@/features/payments/deposit-settings'
import { depositLabel } from './deposit-label'
import type { PriceType } from './service'

const percent = (amountValue: number) => ({ amountType: 'percent', amountValue }) as const

// 20% of 250,000 is 50,000. 45% of 100,000 is 45,000 but reads 50 thousand, so amounts are
// rounded, and 10% of 5,000 leaves no label. A deposit does not exceed the price: a minimum of
// 10,000 on a price of 5,000 reads 5 thousand.
test.each<[Partial<DepositSettings>, PriceType, number | string, string | null]>([
  [percent(20), 'fixed', '250000', 'بیعانه ۵۰ هزار تومان'],
  [percent(45), 'fixed', 100_000, 'بیعانه ۵۰ هزار تومان'],
  [percent(10), 'fixed', 5000, null],
  [{ ...percent(10), minAmount: 10_000 }, 'fixed', 5000, 'بیعانه ۵ هزار تومان'],
  [percent(20), 'starting_at', 250_000, 'بیعانه ۲۰٪'],
  [{ amountValue: 1_500_000 }, 'starting_at', 2_000_000, 'بیعانه ۱٫۵ میلیون تومان'],
  [{ amountValue: 50_000 }, 'fixed', 30_000, 'بیعانه ۳۰ هزار تومان'],
  [{ appliesTo: 'new_customers' }, 'fixed', 500, 'بیعانه برای اولین نوبت'],
  [{ appliesTo: 'new_customers' }, 'fixed', 0, null],
  [{ appliesTo: 'new_customers' }, 'in_person', 250_000, null],
  [{ enabled: false }, 'fixed', 250_000, null],
])('the policy %o on a %s price of %s reads %s', (settings, priceType, estimatedPrice, label) => {
  // Deposits are enabled unless the row says otherwise, because its settings are spread last.
  expect(depositLabel({ settings: { enabled: true, ...settings } }, { priceType, estimatedPrice })).toBe(label)
})

test('a business that cannot take deposits shows none', () => {
  const deposit = { settings: { enabled: true }, eligibility: { ok: false, hasCustomerVisibleCard: false } }
  expect(depositLabel(deposit, { priceType: 'fixed', estimatedPrice: 250_000 })).toBeNull()
})
