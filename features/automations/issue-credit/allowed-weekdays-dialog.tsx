/*
 * Lets the user choose the weekdays on which a voucher applies. Each tap reports the whole new
 * list through `onChange`, so closing the sheet has nothing left to save. Days are stored as the
 * text of their index, "0" being Saturday, which is what the credit wording matches against.
 */
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { RuleSheet } from '@/shell/base/sheets/rule-sheet'
import { PERSIAN_WEEKDAYS } from '../credit-labels'
import { ISSUE_SHEET_COPY } from './issue-credit-copy'

interface AllowedWeekdaysDialogProps {
  open: boolean
  value: string[]
  onChange: (weekdays: string[]) => void
  onClose: () => void
}

export function AllowedWeekdaysDialog({ value, onChange, ...sheet }: AllowedWeekdaysDialogProps) {
  return (
    <RuleSheet {...sheet} saving={false} title={ISSUE_SHEET_COPY.weekdays} description={ISSUE_SHEET_COPY.weekdaysHelp}>
      <ChoiceGroup
        type="multiple"
        layout="grid"
        aria-label={ISSUE_SHEET_COPY.weekdays}
        value={value}
        onValueChange={onChange}
      >
        {PERSIAN_WEEKDAYS.map((name, index) => (
          <ChoiceTile key={name} value={String(index)} label={name} />
        ))}
      </ChoiceGroup>
    </RuleSheet>
  )
}
