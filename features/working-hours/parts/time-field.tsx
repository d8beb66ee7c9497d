/*
 * Joins a label to the time picker; the caller's props are spread last and win over the field's
 * own.
 */
import type { ComponentProps } from 'react'
import { TimePicker } from '@/kit/dates/time-picker'
import { LabelledField } from '@/kit/forms/labelled-field'

export function TimeField({ label, ...props }: ComponentProps<typeof TimePicker> & { label: string }) {
  return <LabelledField label={label}>{(link) => <TimePicker {...link} {...props} />}</LabelledField>
}
