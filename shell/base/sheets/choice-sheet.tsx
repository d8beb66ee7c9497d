/*
 * Offers one choice that is stored as soon as it is picked. The pick is shown at once while
 * `onPick` runs; true closes the sheet, false puts the stored value back and leaves the sheet
 * open.
 */
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import type { ChoiceOption } from './choice'
import { RuleSheet, type SheetState } from './rule-sheet'
import { useWorkingCopy } from './use-working-copy'

export interface Choices {
  title: string
  description?: string
  options: ChoiceOption[]
  layout?: 'list' | 'grid'
  /** The stored value. */
  value: string
}

interface ChoiceSheetProps extends Choices, SheetState {
  /** Resolves to whether the pick was stored. */
  onPick: (value: string) => Promise<boolean>
}

/** One choice that is saved by picking it. */
export function ChoiceSheet({ options, layout, value, onPick, ...sheet }: ChoiceSheetProps) {
  const { open, title, saving, onClose } = sheet
  const [shown, setShown] = useWorkingCopy(open, value)

  async function pick(picked: string) {
    // Picks during a save or on a closed sheet are dropped.
    if (saving || !open) return
    // Picking the stored value again closes the sheet without a save.
    if (picked === value) return onClose()
    setShown(picked)
    if (await onPick(picked)) onClose()
    else setShown(value)
  }

  return (
    <RuleSheet {...sheet}>
      <ChoiceGroup aria-label={title} layout={layout} value={shown} disabled={saving} onPick={pick}>
        {options.map((option) => (
          <ChoiceTile key={option.value} {...option} />
        ))}
      </ChoiceGroup>
    </RuleSheet>
  )
}
