/*
 * The values behind the credit form: their defaults, their rules, and their translation to and
 * from what the server speaks. The form keeps an `IssueCreditValues`, runs `issueCreditSchema`
 * over it on each render, and calls `toIssueBody` only once no fault is left. Choices that do not
 * apply stay in the values, so going back to an earlier kind or target finds them again; the rules
 * skip them and the body leaves them out. `termsOf` goes the other way, from an issued credit to
 * the terms of a body.
 */
import { startOfDay } from '@/core/dates/days'
import { tehranNow } from '@/core/dates/tehran'
import { buildCreditPreview, type CreditFormValues, type CreditNameLookup } from '../credit-wording'
import type { CreditIssueBody, CustomerCredit } from '../customer-credit'
import { ISSUE_RULE_COPY } from './issue-credit-copy'

export interface IssueCreditValues extends CreditFormValues {
  internalNote: string
}

export type IssueCreditErrors = Partial<Record<keyof IssueCreditValues, string>>

/**
 * Also the measure of a changed form, so each field needs a value here. Zero and the empty string
 * mean not filled in, and null means no expiry.
 */
export const ISSUE_CREDIT_DEFAULTS: IssueCreditValues = {
  kind: 'voucher',
  valueType: 'fixed',
  amount: 0,
  percentage: 0,
  hasCap: false,
  maxDiscount: 0,
  applyTarget: 'order',
  applyServiceId: '',
  applyCategoryId: '',
  minOrderAmount: 0,
  requiredServiceId: '',
  requiredCategoryId: '',
  allowedWeekdays: [],
  expiresAt: null,
  title: '',
  description: '',
  internalNote: '',
}

/**
 * Holds for the fixed amount and for the cap of a percentage alike.
 */
const LEAST_AMOUNT = 1000
const MAX_TITLE = 120
const MAX_TEXT = 500

/**
 * Both parts are needed, as `valueType` keeps its percentage when the owner switches to a wallet.
 */
export const isPercentageVoucher = ({ kind, valueType }: CreditFormValues) =>
  kind === 'voucher' && valueType === 'percentage'

/** The first broken rule of each field. A list of its own, since Zod skips rules across fields while one field fails. */
export function issueCreditSchema(values: IssueCreditValues, now = tehranNow()): IssueCreditErrors {
  const { amount, percentage, maxDiscount, expiresAt } = values
  const isPercent = isPercentageVoucher(values)
  // False for a wallet, so neither target rule can break there, even if a service target was left
  // behind.
  const target = values.kind === 'voucher' && values.applyTarget
  // Rejects NaN, fractions and negative numbers. Zero passes, because it is what an unused field
  // holds.
  const notWhole = (value: number) => !Number.isInteger(value) || value < 0

  // Order matters, as the first broken rule of a field gives its message. An amount of -5 breaks
  // both of its rules and is reported as not whole. NaN is caught only by the first, since `NaN <
  // LEAST_AMOUNT` is false.
  const rules: [field: keyof IssueCreditValues, isBroken: boolean, message: string][] = [
    ['amount', notWhole(amount), ISSUE_RULE_COPY.moneyNotWhole],
    ['maxDiscount', notWhole(maxDiscount), ISSUE_RULE_COPY.moneyNotWhole],
    ['minOrderAmount', notWhole(values.minOrderAmount), ISSUE_RULE_COPY.moneyNotWhole],
    ['percentage', notWhole(percentage), ISSUE_RULE_COPY.percentageNotWhole],
    ['title', values.title.length > MAX_TITLE, ISSUE_RULE_COPY.titleTooLong],
    ['description', values.description.length > MAX_TEXT, ISSUE_RULE_COPY.messageTooLong],
    ['internalNote', values.internalNote.length > MAX_TEXT, ISSUE_RULE_COPY.noteTooLong],
    ['amount', !isPercent && amount < LEAST_AMOUNT, ISSUE_RULE_COPY.amountTooLow],
    ['percentage', isPercent && (percentage < 1 || percentage > 100), ISSUE_RULE_COPY.percentageOutOfRange],
    ['maxDiscount', isPercent && values.hasCap && maxDiscount < LEAST_AMOUNT, ISSUE_RULE_COPY.capTooLow],
    ['applyServiceId', target === 'service' && !values.applyServiceId, ISSUE_RULE_COPY.noService],
    ['applyCategoryId', target === 'category' && !values.applyCategoryId, ISSUE_RULE_COPY.noCategory],
    ['expiresAt', expiresAt != null && expiresAt < startOfDay(now), ISSUE_RULE_COPY.expiryPassed],
  ]
  const errors: IssueCreditErrors = {}
  // `??=` keeps the earlier message when a later rule of the same field is broken too.
  for (const [field, isBroken, message] of rules) if (isBroken) errors[field] ??= message
  return errors
}

/** Built on the preview of valid values, so that what is issued is what the owner has seen. */
export function toIssueBody(values: CreditFormValues, lookup: CreditNameLookup): CreditIssueBody {
  // The preview has already dropped what the chosen value type does not use and turned a blank
  // message into null.
  const preview = buildCreditPreview(values, lookup)
  const { description, expiresAt, applyTarget } = preview
  // A long service name can push the label past the limit, so it is cut: the test's name of 150
  // letters yields a title of exactly 120.
  const title = preview.benefitLabel.slice(0, MAX_TITLE)
  // A wallet returns early with its few fields, so no condition, cap or target of an earlier
  // voucher draft can slip in.
  if (values.kind === 'wallet') {
    return { kind: 'wallet', title, amount: values.amount, expiresAt, description, internalNote: null }
  }
  // Numbers come from the preview: with 50,000 and 20 both filled in, a percentage voucher sends
  // `amount` null and `percentage` 20. Ids come from the values, where empty becomes null, and the
  // id of a target goes along only while that target is chosen. No weekday chosen means every day
  // and is sent as null, not as an empty list.
  return {
    kind: 'voucher',
    title,
    description,
    internalNote: null,
    valueType: preview.valueType,
    amount: preview.amount,
    percentage: preview.percentage,
    maxDiscount: preview.maxDiscount,
    minOrderAmount: preview.minOrderAmount,
    requiredServiceId: values.requiredServiceId || null,
    requiredCategoryId: values.requiredCategoryId || null,
    allowedWeekdays: values.allowedWeekdays.length > 0 ? values.allowedWeekdays.map(Number) : null,
    applyTarget,
    applyServiceId: applyTarget === 'service' ? values.applyServiceId : null,
    applyCategoryId: applyTarget === 'category' ? values.applyCategoryId : null,
    expiresAt,
  }
}

/** An issued credit in the words of `toIssueBody`. */
export function termsOf({ kind, ...credit }: CustomerCredit) {
  const { amount, description, expiresAt } = credit
  if (kind === 'wallet') return { kind, amount: amount ?? 0, description, expiresAt }
  // The spread comes first so that the lines after it win: the title is blanked as the form does
  // before sending, and linked services and categories are reduced to their ids, or null.
  return {
    ...credit,
    kind,
    title: null,
    requiredServiceId: credit.requiredService?.id ?? null,
    requiredCategoryId: credit.requiredCategory?.id ?? null,
    applyServiceId: credit.applyService?.id ?? null,
    applyCategoryId: credit.applyCategory?.id ?? null,
  }
}

/** The form's values as its parts get them. */
export interface IssueDraft {
  values: IssueCreditValues
  /**
   * What may be shown now, not every fault: empty until the first submit.
   */
  errors: IssueCreditErrors
  /**
   * Takes just the fields that change; the rest of the values stay.
   */
  change: (changes: Partial<IssueCreditValues>) => void
}
