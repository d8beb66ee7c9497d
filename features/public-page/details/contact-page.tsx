/*
 * Edits the contact channels as a list of rows, each with a kind and a value. The stored info is
 * turned into rows for `useFieldArray`, and `ContactRowFields` binds each row to the form by its
 * index. On submit `fieldsOf` reads the record again, lays the user's changes over it and hands
 * the merged info to the save.
 */
import { zodResolver } from '@hookform/resolvers/zod'
import { Contact, Plus, Trash2 } from 'lucide-react'
import { useState } from 'react'
import { type Control, useController, useFieldArray, useForm } from 'react-hook-form'
import { changedSince } from '@/core/changed-fields'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { Input } from '@/kit/forms/input'
import { LabelledField } from '@/kit/forms/labelled-field'
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from '@/kit/forms/select'
import { CONTACT_CHANNEL_LABELS, CONTACT_CHANNEL_OPTIONS } from '../contact-channels'
import type { LoadedPage } from '../parts/loaded-section'
import { type ContactInfo, isPhoneChannel } from '../workspace-online'
import { workspaceOnlineApi } from '../workspace-online-api'
import { type ContactRow, contactFormSchema, contactInfoToRows, rowsToContactInfo } from './contact-rows'
import { DetailsActions } from './details-actions'
import { CONTACT_COPY } from './details-copy'
import { DetailsPage } from './details-page'
import { useDetailsSave } from './use-details-save'

export const WorkspaceOnlineContactPage = () => <DetailsPage id="contact" form={ContactForm} />

function ContactForm({ workspaceId, page }: LoadedPage) {
  // A value is checked when its field is left, not while it is first being typed.
  const { control, handleSubmit, trigger, formState } = useForm({
    resolver: zodResolver(contactFormSchema),
    defaultValues: { rows: contactInfoToRows(page.contactInfo) },
    mode: 'onBlur',
  })
  const { isDirty } = formState
  // `fields` carries a generated id for each row, used as the React key. With the index as key,
  // removing a row would pass its inputs on to the row after it.
  const { fields, append, remove } = useFieldArray({ control, name: 'rows' })
  const failure = { id: 'contact-1', text: CONTACT_COPY.failed }
  const { busy, save, cancel, sheet } = useDetailsSave({ workspaceId, isDirty, failure })
  // The state initializer runs once, so the comparison stays with the info the form opened with,
  // even if `page` changes later.
  const [changesIn] = useState(() => changedSince<ContactInfo>(page.contactInfo ?? {}))

  /** All channels are saved as one, and a colleague may have changed another meanwhile. */
  async function fieldsOf(rows: ContactRow[]) {
    const newest = await workspaceOnlineApi.get(workspaceId)
    // The later spread wins, one whole channel at a time. If the newest info has phoneCall [a] and
    // telegramId [t], and the changes hold phoneCall [b], the result is phoneCall [b] and
    // telegramId [t]. Values within one channel are not merged.
    const info = { ...newest?.contactInfo, ...changesIn(rowsToContactInfo(rows) ?? {}) }
    // The round trip through rows brings the values to their stored form and drops channels
    // without any, and it gives null when no channel is left.
    return { contactInfo: rowsToContactInfo(contactInfoToRows(info)) }
  }

  // One element for two places: the empty state shows it as its action, the list shows it
  // underneath.
  const addButton = (
    <Button
      type="button"
      variant="neutral"
      disabled={busy}
      // The focus would only leave the empty row again to choose its kind, and be told that it is empty.
      onClick={() => append({ type: 'phoneCall', value: '' }, { shouldFocus: false })}
    >
      <Plus data-icon="inline-start" />
      {CONTACT_COPY.add}
    </Button>
  )

  // The actions stand outside the choice between empty state and list, since removing the last row
  // is a change that has to be saved too.
  return (
    <>
      <form noValidate onSubmit={handleSubmit(({ rows }) => save(() => fieldsOf(rows)))}>
        {fields.length === 0 ? (
          <AppEmptyState
            variant="muted"
            size="compact"
            icon={Contact}
            title={CONTACT_COPY.empty}
            description={CONTACT_COPY.emptyHint}
            action={addButton}
          />
        ) : (
          <div className="flex flex-col gap-5">
            <div className="-mt-5 divide-y divide-line">
              {fields.map(({ id }, index) => (
                <ContactRowFields
                  key={id}
                  control={control}
                  index={index}
                  disabled={busy}
                  onRecheck={() => trigger(`rows.${index}.value`)}
                  onRemove={() => remove(index)}
                />
              ))}
            </div>
            {addButton}
          </div>
        )}
        {isDirty && <DetailsActions busy={busy} canSave label={CONTACT_COPY.save} onCancel={cancel} />}
      </form>
      {sheet}
    </>
  )
}

interface ContactRowFieldsProps {
  control: Control<{ rows: ContactRow[] }>
  /**
   * Counts from 0 and builds the field names, such as `rows.0.type`. The label of the remove
   * button adds one.
   */
  index: number
  disabled: boolean
  /** A value's message may no longer hold under another kind. */
  onRecheck: () => void
  onRemove: () => void
}

/**
 * Kind and value are two controlled fields of the same row. Only the error of the value is shown,
 * because the row checks put their messages on `value`.
 */
function ContactRowFields({ control, index, disabled, onRecheck, onRemove }: ContactRowFieldsProps) {
  const { field: kind } = useController({ control, name: `rows.${index}.type` })
  const { field: value, fieldState } = useController({ control, name: `rows.${index}.value` })
  const label = CONTACT_CHANNEL_LABELS[kind.value]
  // Both variants set the same attributes apart from `autoCapitalize`, which is off for ids so
  // that a phone keyboard doesn't change their first letter.
  const entry = isPhoneChannel(kind.value)
    ? ({ type: 'tel', dir: 'ltr', placeholder: CONTACT_COPY.phonePlaceholder } as const)
    : ({ type: 'text', dir: 'auto', placeholder: CONTACT_COPY.idPlaceholder, autoCapitalize: 'none' } as const)

  function chooseKind(next: string) {
    kind.onChange(next)
    if (fieldState.error) onRecheck()
  }

  return (
    <div className="grid grid-cols-[1fr_auto] items-start gap-x-2 gap-y-3 py-5 last:pb-0 sm:grid-cols-[10rem_1fr_auto]">
      <LabelledField id={kind.name} label={CONTACT_COPY.kind} className="max-sm:col-span-2">
        {(link) => (
          <Select value={kind.value} disabled={disabled} onValueChange={chooseKind}>
            <SelectTrigger {...link} className="w-full">
              <SelectValue placeholder={CONTACT_COPY.kind} />
            </SelectTrigger>
            <SelectContent className="min-w-48">
              {CONTACT_CHANNEL_OPTIONS.map((option) => (
                <SelectItem key={option.value} value={option.value}>
                  {option.label}
                </SelectItem>
              ))}
            </SelectContent>
          </Select>
        )}
      </LabelledField>
      <LabelledField id={value.name} label={label} error={fieldState.error?.message}>
        {(link) => <Input {...link} {...value} {...entry} autoComplete="off" disabled={disabled} />}
      </LabelledField>
      <Button
        type="button"
        variant="ghost"
        size="icon"
        className="mt-8"
        aria-label={CONTACT_COPY.remove(label, index + 1)}
        disabled={disabled}
        onClick={onRemove}
      >
        <Trash2 />
      </Button>
    </div>
  )
}
