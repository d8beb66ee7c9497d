/*
 * Renders the deposit rules as editable controls: the payment window, the free-cancellation limit,
 * the outcome of a late cancellation and the note. It keeps no state of its own. Each control
 * built here reads its value from the editor's draft and reports a change as a patch holding that
 * one field, so the owner of the draft has to merge patches rather than replace the draft. Both
 * numeric fields share one select, which carries numbers as strings and turns them back before
 * they reach the draft.
 */
import { Field, FieldDescription, FieldGroup, FieldTitle } from '@/kit/forms/field'
import { LabelledField } from '@/kit/forms/labelled-field'
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from '@/kit/forms/select'
import { SingleChoice } from '@/kit/forms/single-choice'
import { DepositNoteField } from '../deposit-policy/deposit-note-field'
import { OUTCOME_LABELS, TERMS_COPY } from '../deposit-policy/policy-copy'
import { optionsWith, type PolicyEditorProps } from '../deposit-policy/policy-editor'
import { PAYMENT_WINDOW_OPTIONS, REFUNDABLE_HOURS_OPTIONS } from '../deposit-settings'
import { formatMinutes } from '../deposit-times'

/**
 * The editor stays whole as a parameter because the note field receives all of it, while the other
 * controls need no more than the draft value, `patch` and `disabled`.
 */
export function DepositRulesFields(editor: PolicyEditorProps) {
  const { draft, patch, disabled } = editor
  return (
    <FieldGroup>
      <DurationField
        label={TERMS_COPY.windowField}
        help={TERMS_COPY.windowHint}
        options={PAYMENT_WINDOW_OPTIONS}
        labelOf={formatMinutes}
        value={draft.paymentWindowMinutes}
        disabled={disabled}
        onChange={(paymentWindowMinutes) => patch({ paymentWindowMinutes })}
      />
      <DurationField
        label={TERMS_COPY.freeCancelField}
        options={REFUNDABLE_HOURS_OPTIONS}
        labelOf={TERMS_COPY.deadline}
        value={draft.refundableUntilHours}
        disabled={disabled}
        onChange={(refundableUntilHours) => patch({ refundableUntilHours })}
      />
      <Field>
        <FieldTitle>{TERMS_COPY.cancelsLaterField}</FieldTitle>
        <SingleChoice
          label={TERMS_COPY.cancelsLater}
          labels={OUTCOME_LABELS}
          value={draft.lateCancelOutcome}
          disabled={disabled}
          onChange={(lateCancelOutcome) => patch({ lateCancelOutcome })}
        />
        <FieldDescription>{TERMS_COPY.noShowHint}</FieldDescription>
      </Field>
      <DepositNoteField {...editor} />
    </FieldGroup>
  )
}

/**
 * `options`, `value` and the number given to `onChange` must be in one unit, which the field
 * itself never learns: minutes for the payment window, hours for the cancellation limit. `labelOf`
 * alone turns that unit into words.
 */
interface DurationFieldProps {
  label: string
  help?: string
  options: number[]
  labelOf: (value: number) => string
  value: number
  disabled: boolean
  onChange: (value: number) => void
}

/**
 * The select works with strings, so a window of 120 goes in as "120", is labelled as 2 hours by
 * `formatMinutes`, and comes back through `Number` as 120. Each option serves as both key and
 * value, so the list must not hold duplicates.
 */
function DurationField({ label, help, options, labelOf, value, disabled, onChange }: DurationFieldProps) {
  return (
    <LabelledField label={label} help={help}>
      {(link) => (
        <Select value={String(value)} disabled={disabled} onValueChange={(chosen) => onChange(Number(chosen))}>
          <SelectTrigger {...link}>
            <SelectValue />
          </SelectTrigger>
          <SelectContent>
            {optionsWith(options, value).map((option) => (
              <SelectItem key={option} value={String(option)}>
                {labelOf(option)}
              </SelectItem>
            ))}
          </SelectContent>
        </Select>
      )}
    </LabelledField>
  )
}
