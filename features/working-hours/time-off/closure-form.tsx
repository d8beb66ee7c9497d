/*
 * Supplies the frame shared by the forms for closures: a card with a note, an error line and the
 * two buttons, plus a row and a date field to fill it with. It keeps no values; the caller owns
 * the chosen days, the error and the busy state, and gets bare callbacks for submit and cancel.
 */
import { type ComponentProps, type ReactNode, useEffect, useRef } from 'react'
import { tehranNow } from '@/core/dates/tehran'
import { Button } from '@/kit/actions/button'
import { DatePicker } from '@/kit/dates/date-picker'
import { FieldDescription, FieldError } from '@/kit/forms/field'
import { LabelledField } from '@/kit/forms/labelled-field'
import { HOURS_COPY } from '../working-hours-copy'

export interface ClosureFormCopy {
  add: string
  note: string
  submit: string
}

interface ClosureFormProps {
  copy: ClosureFormCopy
  error: string | null
  busy: boolean
  /**
   * Called without the event, whose default is already prevented.
   */
  onSubmit: () => void
  onCancel: () => void
  children: ReactNode
}

/** The card in which days off and leave are entered. */
export function ClosureForm({ copy, error, busy, onSubmit, onCancel, children }: ClosureFormProps) {
  const form = useRef<HTMLFormElement>(null)
  // Runs once, at mount, so that keyboard and screen reader users land in the form that has just
  // opened. Later renders leave the focus in the field being used.
  useEffect(() => {
    // Works only because of the `tabIndex` of -1 on the form. The jump that comes with focusing is
    // held back, and the next line scrolls just as far as needed.
    form.current?.focus({ preventScroll: true })
    form.current?.scrollIntoView({ block: 'nearest' })
  }, [])

  return (
    <form
      ref={form}
      tabIndex={-1}
      aria-label={copy.add}
      className="flex flex-col gap-4 rounded-card bg-surface p-4 shadow-card outline-none sm:p-5"
      onSubmit={(event) => {
        event.preventDefault()
        onSubmit()
      }}
    >
      {children}
      <FieldDescription>{copy.note}</FieldDescription>
      <FieldError>{error}</FieldError>
      <div className="flex gap-2 large-text:flex-col">
        <Button type="submit" className="flex-1 sm:min-w-44 sm:flex-none" busy={busy}>
          {copy.submit}
        </Button>
        <Button type="button" variant="neutral" onClick={onCancel} disabled={busy}>
          {HOURS_COPY.cancel}
        </Button>
      </div>
    </form>
  )
}

/**
 * The fields stand under each other until the window is 25rem wide, then side by side.
 */
export function DayFields({ children }: { children: ReactNode }) {
  return <div className="flex flex-col gap-x-3 gap-y-4 min-[25rem]:flex-row">{children}</div>
}

type DayFieldProps = ComponentProps<typeof DatePicker> & { id: string; label: string }

/** Offers no day before `minDate`, or else before today. */
export function DayField({ id, label, minDate, ...props }: DayFieldProps) {
  // "Today" is taken in Tehran time, not the device's, and afresh at each render. An end field
  // given the first day as `minDate` therefore cannot offer a day before it.
  return (
    <LabelledField id={id} label={label}>
      {(link) => <DatePicker {...link} minDate={minDate ?? tehranNow()} {...props} />}
    </LabelledField>
  )
}
