/*
 * Draws the labelled multi-line field that the reply and the follow-up form share. It keeps no
 * text of its own: the value comes from the form, and each edit goes back to it as a plain string.
 */
import { LabelledField } from '@/kit/forms/labelled-field'
import { Textarea } from '@/kit/forms/textarea'
import { LONGEST_TEXT } from './respond-copy'

interface ReviewTextFieldProps {
  label: string
  help: string
  value: string
  disabled: boolean
  onChange: (text: string) => void
}

/**
 * The length limit holds for typing only; a browser does not cut a longer value that is set from
 * code.
 */
export function ReviewTextField({ label, help, value, disabled, onChange }: ReviewTextFieldProps) {
  return (
    <LabelledField label={label} help={help}>
      {(link) => (
        <Textarea
          {...link}
          // An empty field would take the Latin direction, with its caret at the left.
          dir={value ? 'auto' : undefined}
          maxLength={LONGEST_TEXT}
          disabled={disabled}
          value={value}
          onChange={(event) => onChange(event.target.value)}
        />
      )}
    </LabelledField>
  )
}
