/*
 * Takes a title and a text, checks that both are filled in and hands them to `onAdd`. The typed
 * values live in one state object; their trimmed forms decide whether the form is dirty, which
 * errors apply and what is sent. A submit passes the check first and then runs inside `save`,
 * which supplies the busy flag. After a successful write the form empties itself and stays on the
 * page for the next text.
 */
import { type SubmitEvent, useState } from 'react'
import { reasonOr } from '@/core/api/tell-failure'
import { Button } from '@/kit/actions/button'
import { toast } from '@/kit/feedback/toast'
import { Input } from '@/kit/forms/input'
import { LabelledField } from '@/kit/forms/labelled-field'
import { Textarea } from '@/kit/forms/textarea'
import { useAttempt } from '@/kit/forms/use-attempt'
import { useFormPage } from '@/shell/base/use-form-page'
import { KNOWLEDGE_COPY, KNOWLEDGE_LEAVE_COPY } from './knowledge-copy'
import type { KnowledgeDocuments } from './use-knowledge-documents'

/**
 * Both the starting state and what a successful save returns to.
 */
const EMPTY = { title: '', body: '' }

export function KnowledgeForm({ onAdd }: { onAdd: KnowledgeDocuments['add'] }) {
  const [typed, setTyped] = useState(EMPTY)
  // A field of spaces counts as empty for the dirty flag, the errors and the request alike: '
  // Prices ' is sent as 'Prices', and '   ' is missing. The state keeps the raw text, since
  // trimming it on each keystroke would swallow the space between two words.
  const [title, body] = [typed.title.trim(), typed.body.trim()]
  const { busy, save, sheet } = useFormPage({
    isDirty: Boolean(title || body),
    // There is no other page to go to after a save; the callback in `submit` clears the form
    // instead.
    exit: () => {},
    stays: true,
    leaveCopy: KNOWLEDGE_LEAVE_COPY,
    // The general toast would call a text that is too long an incomplete form.
    toastText: reasonOr(KNOWLEDGE_COPY.saveFailed),
  })

  // An undefined entry means that the field is in order.
  const { errors, passes, reset } = useAttempt({
    title: title ? undefined : KNOWLEDGE_COPY.titleMissing,
    body: body ? undefined : KNOWLEDGE_COPY.bodyMissing,
  })

  function submit(event: SubmitEvent<HTMLFormElement>) {
    // Without this the browser would submit the form itself and load the page anew.
    event.preventDefault()
    if (!passes(event.currentTarget)) return
    void save(async () => {
      // If this rejects, the lines below are skipped, so the typed text is kept for another try
      // and no success is announced.
      await onAdd({ title, body })
      setTyped(EMPTY)
      // Follows the clearing so that the emptied fields do not count as a failed attempt.
      reset()
      toast.success(KNOWLEDGE_COPY.saved)
    })
  }

  // Gives an input its value and handlers by field name. The fields are read-only while busy,
  // because a successful save would wipe anything typed meanwhile. The direction follows the text
  // once there is some; an empty field inherits the page's, which keeps the placeholder in line.
  const bind = (field: keyof typeof EMPTY) => ({
    value: typed[field],
    readOnly: busy,
    dir: typed[field] ? 'auto' : undefined,
    onChange: ({ target }: { target: { value: string } }) => setTyped({ ...typed, [field]: target.value }),
  })

  return (
    <>
      <form noValidate onSubmit={submit} className="flex flex-col gap-5">
        <LabelledField label={KNOWLEDGE_COPY.titleLabel} error={errors.title}>
          {(link) => <Input {...link} {...bind('title')} autoComplete="off" />}
        </LabelledField>
        <LabelledField label={KNOWLEDGE_COPY.bodyLabel} error={errors.body}>
          {(link) => (
            <Textarea
              {...link}
              {...bind('body')}
              rows={8}
              placeholder={KNOWLEDGE_COPY.bodyPlaceholder}
              className="min-h-52"
            />
          )}
        </LabelledField>
        <Button type="submit" busy={busy} className="sm:self-start">
          {KNOWLEDGE_COPY.save}
        </Button>
      </form>
      {sheet}
    </>
  )
}
