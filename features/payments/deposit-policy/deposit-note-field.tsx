/*
 * Edits the customer note of a policy draft under a running character count; the text lives in the
 * caller's draft, not here.
 */
import { LabelledField } from '@/kit/forms/labelled-field'
import { Textarea } from '@/kit/forms/textarea'
import { DEPOSIT_NOTE_MAX } from '../deposit-settings'
import { POLICY_COPY } from './policy-copy'
import type { PolicyEditorProps } from './policy-editor'

export function DepositNoteField({ draft, patch, errors, disabled }: PolicyEditorProps) {
  // Null and empty text are one state: null shows as '', and clearing the box patches null back,
  // so typing and erasing a first note leaves the draft as it was.
  const note = draft.noteForCustomer ?? ''
  return (
    <LabelledField
      label={POLICY_COPY.note}
      error={errors.noteForCustomer}
      help={<span className="nums-tabular">{POLICY_COPY.noteCounter(note.length)}</span>}
    >
      {(link) => (
        <Textarea
          {...link}
          rows={4}
          dir={note ? 'auto' : undefined}
          maxLength={DEPOSIT_NOTE_MAX}
          className="field-sizing-fixed"
          value={note}
          disabled={disabled}
          onChange={(event) => patch({ noteForCustomer: event.target.value || null })}
        />
      )}
    </LabelledField>
  )
}
