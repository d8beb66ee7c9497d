/*
 * Turns booking rules into the data that choice sheets need: title, options, current value and,
 * for the rules in CHOICE_RULE_KEYS, the way back from a picked string to a patch.
 * ruleChoiceConfig is the entry point and hands all number rules to numberRuleConfig, which reads
 * their wording from NUMBER_RULES. The approval mode and the daily cap have option lists of their
 * own, as their sheets are set up separately.
 */
import { toPersianDigits } from '@/core/digits'
import type { BookingApproval } from '@/core/workspace/workspace'
import { type ChoiceOption, decodeNumberChoice, encodeChoice } from '@/shell/base/sheets/choice'
import type { Choices } from '@/shell/base/sheets/choice-sheet'
import {
  BOOKING_AUDIENCES,
  type BookingAudience,
  type BookingRuleOptions,
  type BookingRules,
  type BookingRulesView,
} from '../booking-rules'
import {
  APPROVAL_HELP,
  APPROVAL_TITLES,
  RULE_DESCRIPTIONS,
  RULE_OPTION_HINTS,
  RULE_TITLES,
} from '../booking-rules-copy'
import {
  AUDIENCE_HELP,
  AUDIENCE_TITLES,
  approvalTimeoutLabel,
  bufferLabel,
  dailyCapLabel,
  horizonLabel,
  maxGapLabel,
  maxOpenLabel,
  minNoticeLabel,
  slotStepExample,
  slotStepLabel,
} from '../rule-vocabulary'

/** The rules that are one choice from a list. */
export const CHOICE_RULE_KEYS = [
  'onlineAudience',
  'approvalTimeoutMinutes',
  'minNoticeMinutes',
  'horizonDays',
  'slotStepMinutes',
  'bufferMinutes',
  'maxGapMinutes',
  'maxOpenPerCustomer',
] as const

type ChoiceRuleKey = (typeof CHOICE_RULE_KEYS)[number]
/**
 * The audience is the one text value in the list; the others are numbers, some of them nullable,
 * and share one code path.
 */
type NumberRuleKey = Exclude<ChoiceRuleKey, 'onlineAudience'>

interface NumberRule<Value> extends Pick<Choices, 'description' | 'layout'> {
  label: (value: Value) => string
  hint?: (value: Value) => string | undefined
}

/**
 * The mapped type demands an entry for each number rule and ties its label and hint to that rule's
 * own value type. A key added to CHOICE_RULE_KEYS doesn't compile until it has an entry here.
 */
const NUMBER_RULES: { [Key in NumberRuleKey]: NumberRule<BookingRules[Key]> } = {
  approvalTimeoutMinutes: {
    description: RULE_DESCRIPTIONS.approvalTimeoutMinutes,
    label: approvalTimeoutLabel,
    // Only the null choice needs an explanation; a number of minutes speaks for itself.
    hint: (minutes) => (minutes === null ? RULE_OPTION_HINTS.noTimeout : undefined),
  },
  minNoticeMinutes: { description: RULE_DESCRIPTIONS.minNoticeMinutes, label: minNoticeLabel, layout: 'grid' },
  horizonDays: { description: RULE_DESCRIPTIONS.horizonDays, label: horizonLabel },
  slotStepMinutes: { label: slotStepLabel, hint: (step) => RULE_OPTION_HINTS.example(slotStepExample(step)) },
  bufferMinutes: { description: RULE_DESCRIPTIONS.bufferMinutes, label: bufferLabel },
  maxGapMinutes: {
    description: RULE_DESCRIPTIONS.maxGapMinutes,
    label: maxGapLabel,
    // Null and 0 are opposites here and must not be merged by a falsy check: null accepts any gap,
    // 0 accepts none.
    hint(minutes) {
      if (minutes === null) return RULE_OPTION_HINTS.anyGap
      return minutes === 0 ? RULE_OPTION_HINTS.noGap : undefined
    },
  },
  maxOpenPerCustomer: { description: RULE_DESCRIPTIONS.maxOpenPerCustomer, label: maxOpenLabel },
}

interface RuleChoiceConfig extends Choices {
  /**
   * Takes the encoded string of the picked option and gives the change to save, which holds just
   * this one rule.
   */
  patchOf: (choice: string) => Partial<BookingRules>
}

function numberRuleConfig<Key extends NumberRuleKey>(key: Key, view: BookingRulesView): RuleChoiceConfig {
  const { label, hint, ...choices } = NUMBER_RULES[key]
  // The annotation lets the compiler see that allowed[key] holds the very values that label and
  // hint take for the same Key.
  const allowed: { [Rule in NumberRuleKey]: BookingRules[Rule][] } = view.options
  return {
    ...choices,
    title: RULE_TITLES[key],
    options: allowed[key].map((value) => ({
      value: encodeChoice(value),
      label: label(value),
      description: hint?.(value),
    })),
    value: encodeChoice(view.rules[key]),
    // Undoes encodeChoice, so the option for null comes back as null and not as a string.
    patchOf: (choice) => ({ [key]: decodeNumberChoice(choice) }),
  }
}

export function ruleChoiceConfig(key: ChoiceRuleKey, view: BookingRulesView): RuleChoiceConfig {
  if (key !== 'onlineAudience') return numberRuleConfig(key, view)
  return {
    title: RULE_TITLES.onlineAudience,
    options: BOOKING_AUDIENCES.map((value) => ({
      value,
      label: AUDIENCE_TITLES[value],
      description: AUDIENCE_HELP[value],
    })),
    value: view.rules.onlineAudience,
    // The cast holds because the options above are built from BOOKING_AUDIENCES alone.
    patchOf: (choice) => ({ onlineAudience: choice as BookingAudience }),
  }
}

/**
 * Built once, since it doesn't depend on the view. The options appear in the order of the keys in
 * APPROVAL_TITLES.
 */
export const APPROVAL_OPTIONS: ChoiceOption[] = Object.entries(APPROVAL_TITLES).map(([value, label]) => ({
  value,
  label,
  description: APPROVAL_HELP[value as BookingApproval],
}))

const DAILY_CAP_PRESETS = [4, 6, 8, 10, 15, 20]

/** A stored cap is always on offer, also one that was set elsewhere to a number of its own. */
export function dailyCapOptions(
  stored: number | null,
  { min, max }: BookingRuleOptions['dailyOnlineCap'],
): ChoiceOption[] {
  // A range of 5 to 12 keeps 6, 8 and 10; a stored 7 then joins them. The set keeps a stored cap
  // that is also a preset, such as 10, from showing twice.
  const caps = new Set(DAILY_CAP_PRESETS.filter((cap) => cap >= min && cap <= max))
  if (stored !== null) caps.add(stored)
  // Null goes first, outside the sort. The comparator is needed because the default sort compares
  // as text and would put 10 before 4.
  return [null, ...[...caps].sort((a, b) => a - b)].map((cap) => ({
    value: encodeChoice(cap),
    label: cap === null ? dailyCapLabel(cap) : toPersianDigits(cap),
  }))
}
