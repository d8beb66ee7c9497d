// What a credit would take off an order or a booking. Nothing here writes.

import { CREDIT_ZERO_REASON_COPY, type CreditZeroReason } from '@/features/automations/credit-application'
import type { CreditEvaluation } from '@/features/automations/customer-credit'
import { getWeekDayFromJalaliDate } from '@/features/working-hours/availability'
import type { Store } from '../platform/store'
import type { CreditTerms } from '../records/credits'
import { megaCategories, services } from '../records/services'

const ROUNDING_STEP = 1000

/** What is bought, and when. */
export interface Basket {
  lines: { serviceId: string; unitPrice: number }[]
  total: number
  /** The part of the total that no payment covers yet: a credit takes off no more. */
  unpaid: number
  /** A Jalali day; null while a booking has none yet. */
  day: string | null
}

/**
 * A null reasonCode goes with a discount above zero; every other verdict carries the code that
 * explains its zero.
 */
export type Verdict = CreditEvaluation & { reasonCode: CreditZeroReason | null }

/**
 * A service that is not found yields undefined, which matches no category, not even a null one.
 */
const isInCategory = (store: Store, serviceId: string, categoryId: string | null) =>
  store.get(services, serviceId)?.megaCategoryId === categoryId

/**
 * Gathers every failed condition instead of stopping at the first, so that all of them can be
 * shown as blockers. The order of the checks matters: the first code becomes the verdict's
 * reasonCode. A term that is null or zero asks for nothing.
 */
function unmetConditions(store: Store, terms: CreditTerms, { lines, total, day }: Basket) {
  const { minOrderAmount, requiredServiceId, requiredCategoryId, allowedWeekdays } = terms
  const unmet: CreditZeroReason[] = []
  if (minOrderAmount && total < minOrderAmount) unmet.push('MIN_ORDER_NOT_MET')
  if (requiredServiceId && !lines.some(({ serviceId }) => serviceId === requiredServiceId))
    unmet.push('REQUIRED_SERVICE_MISSING')
  if (requiredCategoryId && !lines.some(({ serviceId }) => isInCategory(store, serviceId, requiredCategoryId)))
    unmet.push('REQUIRED_CATEGORY_MISSING')
  // Without a day the weekday is not checked, so a verdict given before the day is chosen may
  // change afterwards.
  if (allowedWeekdays && day && !allowedWeekdays.includes(getWeekDayFromJalaliDate(day)))
    unmet.push('WEEKDAY_NOT_ALLOWED')
  return unmet
}

/** The price that the discount is taken from; null when the basket lacks the target. */
function targetPrice(store: Store, terms: CreditTerms, { lines, total }: Basket) {
  if (terms.applyTarget === 'order') return total
  const targets = lines.filter(({ serviceId }) =>
    terms.applyTarget === 'service'
      ? serviceId === terms.applyServiceId
      : isInCategory(store, serviceId, terms.applyCategoryId),
  )
  // Only the cheapest matching line is discounted: with lines at 300,000 and 200,000, 10 percent
  // takes off 20,000. The length check keeps Math.min from returning Infinity for an empty list.
  return targets.length > 0 ? Math.min(...targets.map(({ unitPrice }) => unitPrice)) : null
}

/**
 * Reached only when targetPrice gave null, which it never does for a whole order, so a target
 * other than a service is a category.
 */
function missingTargetOf(store: Store, { applyTarget, applyServiceId, applyCategoryId }: CreditTerms) {
  const { id, name } =
    applyTarget === 'service'
      ? store.linked(services, applyServiceId ?? '')
      : store.linked(megaCategories, applyCategoryId ?? '')
  return { type: applyTarget, id, name }
}

function nothingBecause(reasonCode: CreditZeroReason): Verdict {
  const zeroMessage = CREDIT_ZERO_REASON_COPY[reasonCode]
  return { discount: 0, conditionsMet: true, blockers: [], zeroMessage, missingTarget: null, reasonCode }
}

/** A credit that covers the price covers all of it; a smaller one gives whole thousands. */
function takeOff(value: number, price: number): Verdict {
  // Checked first, since any value would cover a price of zero and the result would then be
  // reported as rounded away.
  if (price <= 0) return nothingBecause('ZERO_PRICE')
  // A value of 45,500 takes 45,000 off a price of 60,000, but all of a price of 45,200. A value of
  // 900 against 5,000 rounds down to nothing.
  const discount = value >= price ? price : Math.floor(value / ROUNDING_STEP) * ROUNDING_STEP
  if (discount === 0) return nothingBecause('ROUNDED_TO_ZERO')
  return { discount, conditionsMet: true, blockers: [], zeroMessage: null, missingTarget: null, reasonCode: null }
}

export function evaluateVoucher(store: Store, terms: CreditTerms, basket: Basket): Verdict {
  const unmet = unmetConditions(store, terms, basket)
  if (unmet[0]) {
    const blockers = unmet.map((code) => ({ code, message: CREDIT_ZERO_REASON_COPY[code] }))
    return { ...nothingBecause(unmet[0]), conditionsMet: false, blockers, zeroMessage: null }
  }
  const price = targetPrice(store, terms, basket)
  if (price === null) return { ...nothingBecause('TARGET_NOT_IN_ORDER'), missingTarget: missingTargetOf(store, terms) }
  // The percentage is taken from the full target price, and what is unpaid limits only the result.
  // For 20 percent of 500,000 with a maxDiscount of 80,000, the value drops from 100,000 to
  // 80,000; with 50,000 unpaid, 50,000 comes off.
  const value = terms.valueType === 'fixed' ? (terms.amount ?? 0) : (price * (terms.percentage ?? 0)) / 100
  return takeOff(Math.min(value, terms.maxDiscount ?? value), Math.min(price, basket.unpaid))
}

export const evaluateWallet = (balance: number, { unpaid }: Basket) =>
  balance > 0 ? takeOff(balance, unpaid) : nothingBecause('NO_BALANCE')
