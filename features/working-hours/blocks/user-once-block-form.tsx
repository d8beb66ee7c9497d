/*
 * Collects a day with a start and an end time, checks them against the schema and hands valid
 * values to the caller's onSubmit. It serves both creating and editing: the caller supplies
 * starting values, labels and extra content, and the form page hook supplies the busy state,
 * failure text and leave sheet. Each picker writes through one function, which marks the form
 * dirty and validates again. The dirty flag in turn decides whether a new day may still move the
 * default date.
 */
import { zodResolver } from '@hookform/resolvers/zod'
import { type ReactNode, useState } from 'react'
import { useForm } from 'react-hook-form'
import type { FailureWords } from '@/core/api/tell-failure'
import { tehranToday } from '@/core/dates/tehran'
import { formatJalaliDate, readJalaliDateTime } from '@/core/dates/wire'
import { useNewDay } from '@/core/use-now'
import { Button } from '@/kit/actions/button'
import { BarRoomAtEnd } from '@/kit/chrome/bar-room-at-end'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { DatePicker } from '@/kit/dates/date-picker'
import { TimePicker } from '@/kit/dates/time-picker'
import { FieldError, FieldSet } from '@/kit/forms/field'
import { LabelledField } from '@/kit/forms/labelled-field'
import { useFormPage } from '@/shell/base/use-form-page'
import { BLOCK_COPY } from './block-copy'
import { type UserOnceBlockValues, userOnceBlockSchema } from './user-once-block-schema'

interface UserOnceBlockFormProps {
  /** Stores the hours, and throws when it cannot. */
  onSubmit: (values: UserOnceBlockValues) => Promise<unknown>
  failureText: FailureWords
  /** When it changes, the form starts afresh. */
  initialData?: Partial<UserOnceBlockValues>
  submitLabel?: string
  /**
   * Locks the fields and the submit button, but not what is passed as "after"; the caller has to
   * disable that itself.
   */
  disabled?: boolean
  /**
   * Rendered inside the field set, so it is locked together with the fields while saving.
   */
  before?: ReactNode
  /**
   * Rendered outside the form element, so its buttons cannot submit the form.
   */
  after?: ReactNode
}

export function UserOnceBlockForm({
  onSubmit,
  failureText,
  initialData = {},
  submitLabel = BLOCK_COPY.close,
  disabled = false,
  before,
  after,
}: UserOnceBlockFormProps) {
  const [today, setToday] = useState(tehranToday)
  // Given initial values override the defaults, so a block being edited keeps its own date
  // whatever today is. react-hook-form compares these values by content, so a caller may pass a
  // new but equal object on each render without losing what was typed.
  const { handleSubmit, watch, setValue, trigger, formState } = useForm({
    resolver: zodResolver(userOnceBlockSchema),
    values: { workspaceId: '', date: today, startTime: '09:00', endTime: '10:00', ...initialData },
  })
  const { date, startTime, endTime } = watch()
  const { errors, isDirty } = formState
  // A form that is being filled in keeps its day.
  useNewDay(() => {
    if (!isDirty) setToday(tehranToday())
  })
  const { busy, failure, save, sheet } = useFormPage({ isDirty, exit: '/calendar', failureText })

  function write(name: keyof UserOnceBlockValues, value: string) {
    // setValue does not mark a field dirty by default; without the option an edit would go
    // unnoticed by the day change above and by the form page hook.
    setValue(name, value, { shouldDirty: true })
    // All of them: a new start can settle, or cause, the message under the end.
    void trigger()
  }

  // Saving starts only when validation passes. The workspace has no field of its own, so its error
  // appears at the bottom, after any save failure.
  return (
    <BarRoomAtEnd>
      <form noValidate className="flex flex-col" onSubmit={handleSubmit((values) => save(() => onSubmit(values)))}>
        <FieldSet disabled={busy || disabled}>
          {before}
          <LabelledField id="block-date" label={BLOCK_COPY.date} error={errors.date?.message}>
            {(link) => (
              <DatePicker
                {...link}
                value={readJalaliDateTime(date)}
                onChange={(day) => write('date', formatJalaliDate(day))}
              />
            )}
          </LabelledField>
          <div className="grid gap-5 sm:grid-cols-2">
            <LabelledField id="startTime" label={BLOCK_COPY.start} error={errors.startTime?.message}>
              {(link) => (
                <TimePicker
                  {...link}
                  placeholder={BLOCK_COPY.startPlaceholder}
                  value={startTime}
                  onChange={(time) => write('startTime', time)}
                />
              )}
            </LabelledField>
            <LabelledField id="endTime" label={BLOCK_COPY.end} error={errors.endTime?.message}>
              {(link) => (
                <TimePicker
                  {...link}
                  placeholder={BLOCK_COPY.endPlaceholder}
                  value={endTime}
                  onChange={(time) => write('endTime', time)}
                />
              )}
            </LabelledField>
          </div>
          <FieldError>{failure ?? errors.workspaceId?.message}</FieldError>
        </FieldSet>
        <StickyFormActions>
          <Button type="submit" size="lg" busy={busy} disabled={disabled}>
            {busy ? BLOCK_COPY.saving : submitLabel}
          </Button>
        </StickyFormActions>
      </form>
      {after}
      {sheet}
    </BarRoomAtEnd>
  )
}
