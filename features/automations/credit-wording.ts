/*
 * Turns the values of the credit form into Persian sentences and into a credit that a ticket can
 * draw before anything is issued. The preview checks that there is an amount or a percentage, has
 * the benefit and the conditions worded, and puts the results into a credit object. Ids become
 * names through the lookup passed in, so nothing is fetched here. The wording relies on order: a
 * wallet credit is settled before any voucher value is looked at.
 */
import { formatJalaliDateTime } from '@/core/dates/wire'
import { formatPercent, formatToman, PERSIAN_WEEKDAYS } from './credit-labels'
import type { CreditApplyTarget, CreditKind, CreditValueType, CustomerCredit } from './customer-credit'

/** What a credit gives. An id that is not chosen is empty. */
export interface CreditBenefit {
  kind: CreditKind
  valueType: CreditValueType
  amount: number
  percentage: number
  hasCap: boolean
  maxDiscount: number
  applyTarget: CreditApplyTarget
  applyServiceId: string
  applyCategoryId: string
}

/** When a voucher applies. 0, an empty id and an empty list ask for nothing. */
interface CreditConditions {
  minOrderAmount: number
  requiredServiceId: string
  requiredCategoryId: string
  /** "0" is Saturday. */
  allowedWeekdays: string[]
}

/** The values of the issue form. */
export interface CreditFormValues extends CreditBenefit, CreditConditions {
  expiresAt?: Date | null
  title: string
  description: string
}

/**
 * Either function may return nothing for an id, for instance one that is not chosen; the wording
 * then uses a general phrase in place of the name.
 */
export interface CreditNameLookup {
  serviceName: (id: string) => string | null | undefined
  categoryName: (id: string) => string | null | undefined
}

/**
 * An empty name counts as missing too, so empty quotation marks are never shown.
 */
const quoted = (name: string | null | undefined, fallback: string) => (name ? `«${name}»` : fallback)

const WORDING_COPY = {
  toWallet: (money: string) => `${money} به کیف اعتبار`,
  percentOffOrder: (percent: string) => `${percent} تخفیف کل سفارش`,
  moneyOffOrder: (money: string) => `${money} تخفیف روی کل سفارش`,
  off: (value: string, target: string) => `${value} تخفیف روی ${target}`,
  free: (target: string) => `${target} رایگان`,
  // The leading space matters, as this text is appended straight to a finished sentence.
  cap: (money: string) => ` تا سقف ${money}`,
  service: (name?: string | null) => quoted(name, 'خدمت انتخاب‌شده'),
  category: (name?: string | null) => `ارزان‌ترین خدمت دسته ${quoted(name, 'انتخاب‌شده')}`,
  minOrder: (money: string) => `سفارش حداقل ${money}`,
  withService: (name?: string | null) => `با نوبت ${quoted(name, 'خدمت مشخص')}`,
  withCategory: (name?: string | null) => `با نوبت خدمات دسته ${quoted(name, 'مشخص')}`,
  onlyOn: (weekdays: string[]) => `فقط ${weekdays.join('، ')}`,
  enterPercent: 'درصد تخفیف را وارد کنید',
  enterAmount: 'مبلغ تخفیف را وارد کنید',
}

/**
 * A cap that is switched on but still 0 counts as none, so a half-filled form does not read "up to
 * 0".
 */
const capOf = ({ hasCap, maxDiscount }: CreditBenefit) => (hasCap && maxDiscount > 0 ? maxDiscount : null)

/**
 * The wallet case returns first because the form may still hold a target or a percentage from the
 * voucher fields, which mean nothing for a wallet.
 */
export function describeBenefit(benefit: CreditBenefit, lookup: CreditNameLookup): string {
  const { kind, valueType, amount, percentage, hasCap, applyTarget } = benefit
  if (kind === 'wallet') return WORDING_COPY.toWallet(formatToman(amount))

  // The target is false for a whole order and a phrase otherwise; the branches below use that to
  // choose between the two sentence forms.
  const target =
    applyTarget === 'service'
      ? WORDING_COPY.service(lookup.serviceName(benefit.applyServiceId))
      : applyTarget === 'category' && WORDING_COPY.category(lookup.categoryName(benefit.applyCategoryId))
  if (valueType !== 'percentage') {
    return target ? WORDING_COPY.off(formatToman(amount), target) : WORDING_COPY.moneyOffOrder(formatToman(amount))
  }
  // "Free" is said only of a service or category, and only with the cap switched off, since 100%
  // under a cap can still leave something to pay. A full discount on a whole order keeps its
  // percentage.
  if (target && percentage >= 100 && !hasCap) return WORDING_COPY.free(target)

  const percent = formatPercent(percentage)
  const cap = capOf(benefit)
  const discount = target ? WORDING_COPY.off(percent, target) : WORDING_COPY.percentOffOrder(percent)
  // With 20% off an order and a cap of 1,200,000, the percentage sentence comes first and the cap
  // is added to its end.
  return cap ? discount + WORDING_COPY.cap(formatToman(cap)) : discount
}

function describeConditions(conditions: CreditConditions, lookup: CreditNameLookup): string[] {
  const { minOrderAmount, requiredServiceId, requiredCategoryId, allowedWeekdays } = conditions
  // Filtering the list of names, not the chosen ids, gives week order and drops duplicates and
  // unknown ids: ["6", "0"] yields Saturday, then Friday.
  const weekdays = PERSIAN_WEEKDAYS.filter((_, index) => allowedWeekdays.includes(String(index)))
  const labels: string[] = []
  if (minOrderAmount > 0) labels.push(WORDING_COPY.minOrder(formatToman(minOrderAmount)))
  if (requiredServiceId) labels.push(WORDING_COPY.withService(lookup.serviceName(requiredServiceId)))
  if (requiredCategoryId) labels.push(WORDING_COPY.withCategory(lookup.categoryName(requiredCategoryId)))
  // Neither an empty choice nor the full week restricts anything, so both leave the label out.
  if (weekdays.length > 0 && weekdays.length < PERSIAN_WEEKDAYS.length) labels.push(WORDING_COPY.onlyOn(weekdays))
  return labels
}

/** The credit that the form would issue, to show on a ticket. */
export function buildCreditPreview(values: CreditFormValues, lookup: CreditNameLookup): CustomerCredit {
  const { kind, amount, percentage, expiresAt } = values
  const isWallet = kind === 'wallet'
  // The form's value type is ignored for a wallet, which always holds an amount of money.
  const isPercent = !isWallet && values.valueType === 'percentage'
  const prompt = isPercent ? WORDING_COPY.enterPercent : WORDING_COPY.enterAmount
  // Only the value in use is tested: a voucher of 0% asks for a percentage even if the form also
  // holds an amount of 50,000.
  const benefitLabel = (isPercent ? percentage : amount) > 0 ? describeBenefit(values, lookup) : prompt
  // The named services, categories and weekdays stay null because the ticket reads its conditions
  // from `conditionLabels`. Without a typed title the benefit serves as title, and the ticket then
  // leaves out its second line. The expiry is written as the last second of the chosen day, so
  // that day still counts.
  return {
    id: 'preview',
    kind,
    title: values.title.trim() || benefitLabel,
    description: values.description.trim() || null,
    valueType: isPercent ? 'percentage' : 'fixed',
    amount: isPercent ? null : amount,
    percentage: isPercent ? percentage : null,
    maxDiscount: isPercent ? capOf(values) : null,
    remainingAmount: isWallet ? amount : null,
    heldAmount: 0,
    availableAmount: isWallet ? amount : null,
    minOrderAmount: values.minOrderAmount || null,
    requiredService: null,
    requiredCategory: null,
    allowedWeekdays: null,
    applyTarget: isWallet ? 'order' : values.applyTarget,
    applyService: null,
    applyCategory: null,
    expiresAt: expiresAt ? formatJalaliDateTime(expiresAt, '23:59:59') : null,
    status: 'active',
    usedAt: null,
    voidedAt: null,
    createdAt: null,
    benefitLabel,
    conditionLabels: isWallet ? [] : describeConditions(values, lookup),
    activeApplication: null,
  }
}
