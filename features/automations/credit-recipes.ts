// A credit rule is an automation of the group "credit" that gives credit, made from a recipe with a few numbers.

import { readFields, readText } from '@/core/api/read-answer'
import { toPersianDigits } from '@/core/digits'
import { type AmountValue, formatPrice, readAmount, SCALE_WORDS, TOMAN } from '@/kit/format/numbers'
import type { Automation, AutomationDisplay, AutomationTemplate } from './automation'

/**
 * A key from this list makes an automation of the group a rule even when its config holds no
 * number.
 */
const RECIPE_KEYS = [
  'credit_cashback',
  'credit_first_visit',
  'credit_stamp_card',
  'credit_cancel_compensation',
  'credit_birthday',
  'credit_winback',
] as const

export type RecipeKey = (typeof RECIPE_KEYS)[number]

/** Of the same group, but they only tell of a credit. */
const NOTICE_KEYS = ['credit_issued', 'credit_expiring']

/**
 * The order counts: the fields of a config come out in this order, whatever order the config has.
 */
const RECIPE_FIELDS = ['percent', 'amount', 'cap', 'expiresInDays', 'n', 'minOrderAmount'] as const

export type RecipeField = (typeof RECIPE_FIELDS)[number]

export type RecipeConfig = Partial<Record<RecipeField, number>>

/**
 * Takes tenths, so that rounding to a whole number leaves one decimal: 12.5 becomes 13 and then
 * 1.3. A zero decimal is dropped: 20 gives 2.
 */
const oneDecimal = (tenths: number) => toPersianDigits(Math.round(tenths) / 10).replace('.', '٫')

/** Unlike the kit's: it keeps a decimal of the thousands, and knows no billions. */
export function formatTomanShort(value: AmountValue) {
  // A negative amount reads as zero.
  const amount = Math.max(0, readAmount(value))
  if (amount >= 1e6) return `${oneDecimal(amount / 1e5)} ${SCALE_WORDS.million}`
  return amount >= 1e3 ? `${oneDecimal(amount / 100)} ${SCALE_WORDS.thousand}` : formatPrice(amount)
}

/**
 * Short labels can coincide: 52,340 and 52,300 both read 52.3 thousand, though they stay two
 * options with their own values.
 */
const money = (amount: number) => `${formatTomanShort(amount)} ${TOMAN}`

interface RecipeFieldSpec {
  label: string
  control: 'toggle' | 'select'
  description?: string
  /**
   * `getRecipeFieldOptions` sorts them together with the extras, so their order here does not
   * reach the options.
   */
  presets: number[]
  optionLabel: (value: number) => string
}

export const RECIPE_FIELD_SPECS: Record<RecipeField, RecipeFieldSpec> = {
  percent: {
    label: 'درصد اعتبار',
    control: 'toggle',
    presets: [3, 5, 10, 15],
    optionLabel: (percent) => `${toPersianDigits(percent)}٪`,
  },
  amount: { label: 'مبلغ اعتبار', control: 'select', presets: [25_000, 50_000, 100_000, 150_000], optionLabel: money },
  cap: {
    label: 'سقف اعتبار',
    control: 'select',
    description: 'اعتبار هر بار از این مبلغ بیشتر نمی‌شود.',
    presets: [50_000, 100_000, 150_000, 200_000],
    optionLabel: money,
  },
  expiresInDays: {
    label: 'مهلت استفاده',
    control: 'toggle',
    presets: [14, 30, 60, 90],
    optionLabel: (days) => `${toPersianDigits(days)} روز`,
  },
  n: {
    label: 'اعتبار بعد از چند مراجعه',
    control: 'toggle',
    presets: [3, 5, 10],
    optionLabel: (visits) => `${toPersianDigits(visits)} مراجعه`,
  },
  minOrderAmount: {
    label: 'حداقل مبلغ سفارش',
    control: 'select',
    presets: [0, 200_000, 500_000, 1_000_000],
    // Zero is a real setting, not a missing one, and has words of its own.
    optionLabel: (amount) => (amount > 0 ? money(amount) : 'بدون حداقل'),
  },
}

/**
 * NaN stands for "no number". The check comes first because `Number(null)` and `Number(' ')` are
 * 0, which would turn an empty setting into a field with the value zero.
 */
const readNumber = (value: unknown) => (typeof value === 'number' || readText(value) ? Number(value) : Number.NaN)

/** The recipe fields that hold a number, or the text of one. */
export function readRecipeConfig(config: unknown): RecipeConfig {
  const fields = readFields(config)
  // Goes through the known fields, not the config's keys, so other settings drop out: { percent:
  // '10', n: null, x: 3 } gives { percent: 10 }. A zero stays.
  const read = RECIPE_FIELDS.map((field) => [field, readNumber(fields[field])] as const)
  return Object.fromEntries(read.filter(([, value]) => Number.isFinite(value)))
}

export const getRecipeFields = (config: unknown) => Object.keys(readRecipeConfig(config)) as RecipeField[]

function isCreditRule(display: AutomationDisplay | undefined, config: unknown) {
  // Notices are turned away before the numbers are looked at; "credit_issued" with a percent of 5
  // would otherwise pass as a rule.
  if (display?.group !== 'credit' || NOTICE_KEYS.includes(display.key ?? '')) return false
  return RECIPE_KEYS.some((key) => key === display.key) || getRecipeFields(config).length > 0
}

export const isCreditRecipeTemplate = ({ display, defaultConfig }: AutomationTemplate) =>
  isCreditRule(display, defaultConfig)

/**
 * Judged by the template's defaults when it has them, even if they are empty; its own config
 * counts only when they are null or undefined.
 */
export const isCreditRecipeAutomation = ({ display, automationTemplate, config }: Automation) =>
  isCreditRule(display, automationTemplate?.defaultConfig ?? config)

export const isCashbackRecipe = (key?: string | null) => key === 'credit_cashback'

/**
 * The template decides which fields can be set, so a stray number in the stored config adds none.
 * Only when the defaults hold no number do the stored ones name the fields.
 */
export function getAutomationRecipeFields({ automationTemplate, config }: Automation) {
  const ofTemplate = getRecipeFields(automationTemplate?.defaultConfig)
  return ofTemplate.length > 0 ? ofTemplate : getRecipeFields(config)
}

/**
 * Both sides are read before they are merged, so a stored value that is no number does not cover
 * the default: null over 10 leaves 10.
 */
export const getAutomationRecipeConfig = ({ automationTemplate, config }: Automation): RecipeConfig => ({
  ...readRecipeConfig(automationTemplate?.defaultConfig),
  ...readRecipeConfig(config),
})

/** The presets, and among them any of `extras` that is none: a default or a stored value stays a choice. */
export function getRecipeFieldOptions(field: RecipeField, ...extras: (number | undefined)[]) {
  const { presets, optionLabel } = RECIPE_FIELD_SPECS[field]
  // The set drops an extra that is also a preset, and the filter drops undefined: for `n`, the
  // extras 4 and undefined give 3, 4, 5, 10.
  const values = new Set([...presets, ...extras.filter((extra): extra is number => Number.isFinite(extra))])
  // Sorted as numbers; without the comparator 10 would come before 3.
  return [...values].sort((a, b) => a - b).map((value) => ({ value, label: optionLabel(value) }))
}
