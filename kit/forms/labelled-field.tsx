import { type ReactNode, useId } from 'react'
import { Field, FieldDescription, FieldError, FieldLabel } from './field'

/** The attributes that tie a control to its label and to the lines under it. */
interface FieldLink {
  id: string
  'aria-invalid'?: true
  'aria-describedby'?: string
}

interface LabelledFieldProps {
  label: ReactNode
  error?: ReactNode
  help?: ReactNode
  /** The control's id, for a caller that has to find it. */
  id?: string
  className?: string
  children: (link: FieldLink) => ReactNode
}

/** `<LabelledField label={…} error={…}>{(link) => <Input {...link} />}</LabelledField>` */
export function LabelledField({ label, error, help, id: givenId, className, children }: LabelledFieldProps) {
  const ownId = useId()
  const id = givenId ?? ownId
  const errorId = `${id}-error`
  const helpId = `${id}-help`
  const describedBy = [error && errorId, help && helpId].filter(Boolean).join(' ')
  return (
    <Field className={className}>
      <FieldLabel htmlFor={id}>{label}</FieldLabel>
      {children({ id, 'aria-invalid': error ? true : undefined, 'aria-describedby': describedBy || undefined })}
      <FieldError id={errorId}>{error}</FieldError>
      {help && <FieldDescription id={helpId}>{help}</FieldDescription>}
    </Field>
  )
}
