/*
 * Edits the free-text note that customers see beside the rules. The text lives in local state,
 * while useFormPage supplies the busy flag, the save wrapper, the change flag and the sheet
 * rendered after the form. Someone who may not edit sees the same field disabled and no save
 * button.
 */
import { type SubmitEvent, useState } from 'react'
import { useRouter } from '@/core/router'
import { SAVE_CHANGES } from '@/core/shared-copy'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { LabelledField } from '@/kit/forms/labelled-field'
import { Textarea } from '@/kit/forms/textarea'
import { useFormPage } from '@/shell/base/use-form-page'
import { bookingRulesApi } from '../booking-rules-api'
import { POLICY_NOTE_COPY } from '../booking-rules-copy'
import { BOOKING_RULES_PATH } from '../booking-rules-paths'
import { noteTalksAboutRules } from '../rule-vocabulary'

interface PolicyNoteFormProps {
  workspaceId: string
  /** As stored; empty when there is none. */
  note: string
  limit: number
  mayEdit: boolean
}

export function PolicyNoteForm({ workspaceId, note, limit, mayEdit }: PolicyNoteFormProps) {
  const router = useRouter()
  // The prop only seeds the state; a later change of it does not replace what is in the field.
  const [text, setText] = useState(note)
  // Both sides are trimmed for the comparison, so adding only spaces or line breaks at the ends is
  // no change.
  const {
    busy: saving,
    save,
    hasChanges,
    sheet,
  } = useFormPage({
    isDirty: text.trim() !== note.trim(),
    exit: () => router.push(BOOKING_RULES_PATH),
    toastText: POLICY_NOTE_COPY.saveFailed,
    toastId: 'rules-note-1',
  })

  function submit(event: SubmitEvent) {
    event.preventDefault()
    if (!mayEdit || !hasChanges) return
    void save(async () => {
      // A note of nothing but whitespace is sent as null, the stored form of "no note". The field
      // then takes over the text from the answer.
      const { rules } = await bookingRulesApi.update(workspaceId, { policyNote: text.trim() || null })
      setText(rules.policyNote ?? '')
    })
  }

  // The counter measures the untrimmed text, as maxLength does. The live region stays mounted
  // while empty so that a screen reader announces the warning when it appears; the warning does
  // not block saving.
  const help = (
    <>
      <span className="nums-tabular">{POLICY_NOTE_COPY.counter(text.length, limit)}</span>
      <span aria-live="polite" className="mt-2 block text-warning">
        {noteTalksAboutRules(text) && POLICY_NOTE_COPY.belongsInRules}
      </span>
    </>
  )

  return (
    <>
      <form noValidate onSubmit={submit}>
        <LabelledField label={POLICY_NOTE_COPY.title} help={help}>
          {(link) => (
            <Textarea
              {...link}
              rows={6}
              // An empty field would take the Latin direction, with its caret at the left.
              dir={text ? 'auto' : undefined}
              maxLength={limit}
              className="field-sizing-fixed"
              disabled={!mayEdit || saving}
              value={text}
              onChange={(event) => setText(event.target.value)}
            />
          )}
        </LabelledField>
        {mayEdit && (
          <StickyFormActions>
            <Button type="submit" disabled={!hasChanges} busy={saving}>
              {SAVE_CHANGES}
            </Button>
          </StickyFormActions>
        )}
      </form>
      {sheet}
    </>
  )
}
