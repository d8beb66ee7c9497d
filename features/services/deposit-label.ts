/*
 * Turns a deposit policy and a service's price into one short label. The cases that ask for
 * nothing are ruled out first, then those worded without an amount, and the rest are computed and
 * formatted.
 */
import {
  computeDepositAmount,
  type DepositSettingsAnswer,
  normalizeDepositSettings,
} from '@/features/payments/deposit-settings'
import { formatTomanShort, readAmount } from '@/kit/format/numbers'
import type { Service } from './service'
import { SERVICE_CARD_COPY } from './services-copy'

/** What a card says about the deposit that an online booking of the service asks for; null when it asks for none. */
export function depositLabel(
  deposit: DepositSettingsAnswer | null | undefined,
  { priceType, estimatedPrice }: Pick<Service, 'priceType' | 'estimatedPrice'>,
): string | null {
  const settings = normalizeDepositSettings(deposit?.settings)
  const price = readAmount(estimatedPrice)
  // Only an explicit `ok: false` rules the business out; a missing eligibility does not.
  const isAsked = settings.enabled && settings.amountValue > 0 && deposit?.eligibility?.ok !== false
  if (!isAsked || priceType === 'in_person' || price <= 0) return null

  // Decided before any amount is computed, so even a price of 500 gets this label.
  if (settings.appliesTo === 'new_customers') return SERVICE_CARD_COPY.firstVisitDeposit
  // A starting price is not final, so a percentage stays a percentage: 20% from 250,000 reads as
  // 20%, not as 50 thousand. A fixed amount goes on to the computation below.
  if (settings.amountType === 'percent' && priceType === 'starting_at') {
    return SERVICE_CARD_COPY.percentDeposit(settings.amountValue)
  }
  const amount = computeDepositAmount(settings, price)
  return amount === null ? null : SERVICE_CARD_COPY.deposit(formatTomanShort(amount, true))
}
