import { type SubmitEvent, useEffect, useId, useState } from 'react'
import { isNetworkError } from '@/core/errors/app-error'
import { useRouter } from '@/core/router'
import { SAVE_CHANGES } from '@/core/shared-copy'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { Spinner } from '@/kit/feedback/spinner'
import { toast } from '@/kit/feedback/toast'
import { Field, FieldDescription, FieldLabel } from '@/kit/forms/field'
import { Textarea } from '@/kit/forms/textarea'
import { useUnsavedLeave } from '@/shell/base/use-unsaved-leave'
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
  const id = useId()
  const [text, setText] = useState(note)
  const [phase, setPhase] = useState<'editing' | 'saving' | 'saved'>('editing')
  // A save whose answer was lost may have replaced `note`, so going back to it is a change as well.
  const [answerLost, setAnswerLost] = useState(false)
  const saving = phase !== 'editing'
  const unsaved = !saving && (answerLost || text.trim() !== note.trim())
  const leave = useUnsavedLeave(unsaved, () => router.push(BOOKING_RULES_PATH))

  // In an effect, so that an answer that comes after the user has gone elsewhere does not pull her back.
  useEffect(() => {
    if (phase !== 'saved') return
    const timer = setTimeout(() => router.push(BOOKING_RULES_PATH))
    return () => clearTimeout(timer)
  }, [phase, router])

  async function save(event: SubmitEvent) {
    event.preventDefault()
    if (!mayEdit || !unsaved) return
    setPhase('saving')
    try {
      const { rules } = await bookingRulesApi.update(workspaceId, { policyNote: text.trim() || null })
      setText(rules.policyNote ?? '')
      setPhase('saved')
    } catch (error) {
      if (isNetworkError(error)) setAnswerLost(true)
      toast.error(POLICY_NOTE_COPY.saveFailed, { id: 'rules-note-1' })
      setPhase('editing')
    }
  }

  return (
    <>
      <form noValidate onSubmit={save}>
        <Field>
          <FieldLabel htmlFor={id}>{POLICY_NOTE_COPY.title}</FieldLabel>
          <Textarea
            id={id}
            rows={6}
            // An empty field would take the Latin direction, with its caret at the left.
            dir={text ? 'auto' : undefined}
            maxLength={limit}
            className="field-sizing-fixed"
            aria-describedby={`${id}-counter ${id}-warning`}
            disabled={!mayEdit || saving}
            value={text}
            onChange={(event) => setText(event.target.value)}
          />
          <FieldDescription id={`${id}-counter`} className="nums-tabular">
            {POLICY_NOTE_COPY.counter(text.length, limit)}
          </FieldDescription>
          <FieldDescription id={`${id}-warning`} aria-live="polite" className="text-warning">
            {noteTalksAboutRules(text) && POLICY_NOTE_COPY.belongsInRules}
          </FieldDescription>
        </Field>
        {mayEdit && (
          <StickyFormActions>
            <Button type="submit" disabled={!unsaved} aria-busy={saving}>
              {saving && <Spinner size="sm" data-icon="inline-start" aria-hidden />}
              {SAVE_CHANGES}
            </Button>
          </StickyFormActions>
        )}
      </form>
      {leave.sheet}
    </>
  )
}
