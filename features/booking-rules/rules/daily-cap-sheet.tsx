/*
 * Offers the daily cap as a grid of single choices, with null as the choice for no cap. The cap
 * goes to the sheet as an encoded string and is decoded on a pick, so onSave gets a number or
 * null.
 */
import { decodeNumberChoice, encodeChoice } from '@/shell/base/sheets/choice'
import { ChoiceSheet } from '@/shell/base/sheets/choice-sheet'
import type { SheetState } from '@/shell/base/sheets/rule-sheet'
import type { BookingRuleOptions } from '../booking-rules'
import { RULE_DESCRIPTIONS, RULE_TITLES } from '../booking-rules-copy'
import { dailyCapOptions } from './rule-choices'

interface DailyCapSheetProps extends SheetState {
  value: number | null
  range: BookingRuleOptions['dailyOnlineCap']
  /**
   * Resolves to false when the save failed or was not started.
   */
  onSave: (value: number | null) => Promise<boolean>
}

export function DailyCapSheet({ value, range, onSave, ...sheet }: DailyCapSheetProps) {
  return (
    <ChoiceSheet
      {...sheet}
      title={RULE_TITLES.dailyOnlineCap}
      description={RULE_DESCRIPTIONS.dailyOnlineCap}
      layout="grid"
      options={dailyCapOptions(value, range)}
      value={encodeChoice(value)}
      onPick={(choice) => onSave(decodeNumberChoice(choice))}
    />
  )
}
