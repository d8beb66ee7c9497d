import { type ComponentProps, useId } from 'react'
import { TimePicker } from '@/kit/dates/time-picker'
import { Field, FieldLabel } from '@/kit/forms/field'

export function TimeField({ label, ...props }: ComponentProps<typeof TimePicker> & { label: string }) {
  const id = useId()
  return (
    <Field>
      <FieldLabel htmlFor={id}>{label}</FieldLabel>
      <TimePicker id={id} {...props} />
    </Field>
  )
}
