/*
 * Edits one short line of text and saves it with `workspaceOnlineApi.updateBrand`. The typed text
 * is local state, compared with `saved` after trimming; `useFormPage` gets the result and returns
 * the busy flag, the save wrapper and a sheet to render. The brand in the answer goes to the
 * parent and back into the field, so both show what the server kept.
 */
import { type FormEvent, useId, useState } from 'react'
import { reasonOr } from '@/core/api/tell-failure'
import { useRouter } from '@/core/router'
import { Button } from '@/kit/actions/button'
import { toast } from '@/kit/feedback/toast'
import { Field, FieldDescription, FieldLabel } from '@/kit/forms/field'
import { Input } from '@/kit/forms/input'
import { useFormPage } from '@/shell/base/use-form-page'
import { WORKSPACE_ONLINE_BASE } from '../parts/workspace-online-sections'
import { type PageBrand, TAGLINE_MAX } from '../workspace-online'
import { workspaceOnlineApi } from '../workspace-online-api'
import { TAGLINE_COPY } from './brand-copy'

interface TaglineFormProps {
  workspaceId: string
  saved: string
  onChange: (brand: PageBrand) => void
}

export function TaglineForm({ workspaceId, saved, onChange }: TaglineFormProps) {
  const id = useId()
  // `saved` only seeds the state. A later change of the prop leaves the typed text alone, which is
  // why `submit` sets it from the answer.
  const [text, setText] = useState(saved)
  const router = useRouter()
  const { busy, save, hasChanges, sheet } = useFormPage({
    isDirty: text.trim() !== saved.trim(),
    exit: () => router.replace(WORKSPACE_ONLINE_BASE),
    stays: true,
    toastText: reasonOr(TAGLINE_COPY.notSaved),
  })

  function submit(event: FormEvent) {
    event.preventDefault()
    if (!hasChanges) return
    // A blank line is sent as null and deletes the tagline: '  ' becomes null, ' Hi ' becomes
    // 'Hi'. The same value picks the toast.
    const tagline = text.trim() || null
    void save(async () => {
      const { brand } = await workspaceOnlineApi.updateBrand(workspaceId, { tagline })
      toast.success(tagline ? TAGLINE_COPY.saved : TAGLINE_COPY.deleted)
      onChange(brand)
      setText(brand.tagline ?? '')
    })
  }

  return (
    <form onSubmit={submit} className="flex flex-col gap-4">
      <Field>
        <FieldLabel htmlFor={id} className="text-headline text-ink">
          {TAGLINE_COPY.label}
        </FieldLabel>
        <Input
          id={id}
          value={text}
          maxLength={TAGLINE_MAX}
          disabled={busy}
          aria-describedby={`${id}-help`}
          className="h-11"
          onChange={({ target }) => setText(target.value.slice(0, TAGLINE_MAX))}
        />
        <div id={`${id}-help`} className="flex items-baseline justify-between gap-3">
          <FieldDescription>{TAGLINE_COPY.help}</FieldDescription>
          <span aria-hidden className="text-caption text-ink-3">
            {TAGLINE_COPY.counter(text.length)}
          </span>
          <span className="sr-only">{TAGLINE_COPY.counterLabel(text.length)}</span>
        </div>
      </Field>
      <Button type="submit" className="md:self-start" busy={busy} disabled={!hasChanges}>
        {busy ? TAGLINE_COPY.saving : TAGLINE_COPY.save}
      </Button>
      {sheet}
    </form>
  )
}
