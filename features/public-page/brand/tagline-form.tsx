import { type FormEvent, useId, useState } from 'react'
import { Button } from '@/kit/actions/button'
import { Field, FieldDescription, FieldLabel } from '@/kit/forms/field'
import { Input } from '@/kit/forms/input'
import { useLeaveGuard } from '../use-leave-guard'
import { type PageBrand, TAGLINE_MAX } from '../workspace-online'
import { workspaceOnlineApi } from '../workspace-online-api'
import { TAGLINE_COPY } from './brand-copy'
import { useBrandWrite } from './use-brand-write'

interface TaglineFormProps {
  workspaceId: string
  saved: string
  onChange: (brand: PageBrand) => void
}

export function TaglineForm({ workspaceId, saved, onChange }: TaglineFormProps) {
  const id = useId()
  const [text, setText] = useState(saved)
  const save = useBrandWrite(TAGLINE_COPY.notSaved)
  const isDirty = text.trim() !== saved.trim()
  const { sheet } = useLeaveGuard(isDirty && !save.busy)

  function submit(event: FormEvent) {
    event.preventDefault()
    if (!isDirty || save.busy) return
    const tagline = text.trim() || null
    save.run(tagline ? TAGLINE_COPY.saved : TAGLINE_COPY.deleted, async () => {
      const { brand } = await workspaceOnlineApi.updateBrand(workspaceId, { tagline })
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
          disabled={save.busy}
          aria-describedby={`${id}-help`}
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
      <Button type="submit" className="md:self-start" busy={save.busy} disabled={!isDirty}>
        {save.busy ? TAGLINE_COPY.saving : TAGLINE_COPY.save}
      </Button>
      {sheet}
    </form>
  )
}
