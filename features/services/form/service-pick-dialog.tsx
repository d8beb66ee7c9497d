/*
 * Adapts a list of typed choices to a sheet whose options are strings: values are turned into
 * strings on the way in and looked up again when a tile is picked.
 */
import { TapSheet } from '@/shell/base/sheets/tap-sheet'

type PickValue = string | number | null

export interface ServicePick<Value extends PickValue> {
  title: string
  description?: string
  layout?: 'list' | 'grid'
  choices: { value: Value; label: string; description?: string }[]
  value: Value
  onPick: (value: Value) => void
}

/** Null is the choice that follows the workspace's rule. */
const tileValueOf = (value: PickValue) => String(value ?? 'rule')

interface ServicePickDialogProps<Value extends PickValue> extends ServicePick<Value> {
  open: boolean
  onOpenChange: (open: boolean) => void
}

export function ServicePickDialog<Value extends PickValue>({
  choices,
  value,
  onPick,
  onOpenChange,
  ...sheet
}: ServicePickDialogProps<Value>) {
  const pick = (tile: string) => {
    // Maps the string back to the typed value, '60' to 60 and 'rule' to null. Choices must differ
    // as strings, or the first match wins.
    const picked = choices.find((choice) => tileValueOf(choice.value) === tile)
    // Tests the choice, not its value, so that null and 0 are passed on too.
    if (picked) onPick(picked.value)
  }
  // Two long durations stand side by side on a phone.
  const className = sheet.layout === 'grid' ? 'gap-0 ps-3 pe-2' : undefined
  return (
    <TapSheet
      {...sheet}
      options={choices.map((choice) => ({ ...choice, value: tileValueOf(choice.value), className }))}
      value={tileValueOf(value)}
      onPick={pick}
      onClose={() => onOpenChange(false)}
    />
  )
}
