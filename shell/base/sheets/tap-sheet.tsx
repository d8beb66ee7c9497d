import { ChoiceSheet, type Choices } from './choice-sheet'

interface TapSheetProps extends Choices {
  open: boolean
  disabled?: boolean
  /** Awaited, and not called for the present value. Whatever comes of it, the sheet closes. */
  onPick: (value: string) => unknown
  onClose: () => void
}

/** One choice, made and closed with a single tap. */
export function TapSheet({ options, disabled = false, onPick, ...sheet }: TapSheetProps) {
  return (
    <ChoiceSheet
      {...sheet}
      saving={false}
      options={disabled ? options.map((option) => ({ ...option, disabled })) : options}
      onPick={async (value) => {
        await onPick(value)
        return true
      }}
    />
  )
}
