/*
 * Draws the form that both creates and edits a customer; a given `customer` selects the update
 * schema, the active checkbox and the saving button. React Hook Form holds the fields, and a
 * submit that passes the schema goes through `save` from `useFormPage` to the caller's `onSubmit`.
 * A refusal is offered to `onRefused`; the `phoneError` the caller then passes back appears under
 * the phone field and draws the focus there.
 */
import { zodResolver } from '@hookform/resolvers/zod'
import { type ReactNode, useEffect, useId, useState } from 'react'
import { Controller, useForm } from 'react-hook-form'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { DatePicker } from '@/kit/dates/date-picker'
import { Checkbox } from '@/kit/forms/checkbox'
import { Field, FieldLabel, FieldSet } from '@/kit/forms/field'
import { Input } from '@/kit/forms/input'
import { LabelledField } from '@/kit/forms/labelled-field'
import { MobileInput } from '@/kit/forms/mobile-input'
import { Textarea } from '@/kit/forms/textarea'
import { OptionalDivider } from '@/kit/setup/optional-divider'
import { useFormPage } from '@/shell/base/use-form-page'
import { formValuesOf } from '../add-customer'
import {
  birthDateLabel,
  CUSTOMER_BIRTH_DATE_MIN,
  type Customer,
  type CustomerCreateBody,
  formatCustomerBirthDateValue,
  getCustomerBirthDateMax,
  parseCustomerBirthDateValue,
} from '../customer'
import { CUSTOMERS_COPY } from '../customers-copy'
import {
  type CustomerFormInput,
  type CustomerFormValues,
  customerSchema,
  updateCustomerSchema,
} from './customer-schema'
import { FORM_COPY } from './form-copy'

export type CustomerPrefill = Partial<CustomerCreateBody>

interface CustomerFormProps {
  /** The customer to edit; without one the form creates. */
  customer?: Customer
  /**
   * Read at the first render only, and ignored when `customer` is given.
   */
  initialValues?: CustomerPrefill
  /**
   * Receives the values as the schema returns them. It has to reject when saving fails, since a
   * promise that resolves counts as saved.
   */
  onSubmit: (values: CustomerFormValues) => Promise<unknown>
  /** Answers true for a refusal that `phoneError` now explains. */
  onRefused?: (error: unknown) => boolean
  /** The way out, saved or not. */
  exit: string
  /** Stands under the phone field while that has no message of its own. */
  phoneError?: ReactNode
  /**
   * Runs at each change of the number, so that the caller can withdraw a `phoneError` about the
   * previous one.
   */
  onPhoneChange?: () => void
}

/**
 * A schema message for the phone goes before `phoneError`. The birth date is held as Jalali text
 * and only the picker works with a `Date`; text that cannot be parsed shows there as no date. When
 * editing, the button stays disabled until `hasChanges`; when creating, it can be pressed at once,
 * and the schema then points out what is missing.
 */
export function CustomerForm(props: CustomerFormProps) {
  const { customer, initialValues, onSubmit, onRefused, exit, phoneError, onPhoneChange } = props
  // Computed once, so a parent that renders again with a refreshed `customer` does not disturb
  // what is being typed. It also means that another customer needs a newly mounted form, for
  // example through a different `key`.
  const [startingValues] = useState(() => formValuesOf(customer ?? initialValues))
  const { register, control, handleSubmit, setFocus, formState } = useForm({
    resolver: zodResolver<CustomerFormInput, unknown, CustomerFormValues>(
      customer ? updateCustomerSchema(startingValues) : customerSchema,
    ),
    defaultValues: startingValues,
  })
  // `formState` is a proxy that tracks only what is read during render; without reading these two
  // here, changes to them would not render the form again.
  const { errors, isDirty } = formState
  // Prefilled values are the form's defaults, so `isDirty` is false until somebody types. Counting
  // them as a change keeps `useFormPage` from taking a prefilled new customer for an untouched
  // form. A prefill of only an e-mail, birth date or notes does not count.
  const isPrefilled = !customer && Boolean(initialValues?.firstName || initialValues?.lastName || initialValues?.phone)
  const { busy, save, hasChanges, sheet } = useFormPage({
    isDirty: isDirty || isPrefilled,
    exit,
    explain: onRefused,
  })

  // On a phone the field has usually scrolled out of sight by the time the server refuses its number.
  const isPhoneRefused = !busy && Boolean(phoneError)
  // Waiting for `busy` to end matters, because the fields are disabled while saving and a disabled
  // input cannot take the focus. A second refusal focuses again: `busy` turns the flag false
  // during the save and true after it, even if the message is the same.
  useEffect(() => {
    if (isPhoneRefused) setFocus('phone')
  }, [isPhoneRefused, setFocus])

  // Ties the checkbox to its label, with an id that stays unique if several forms are on the page.
  const activeId = useId()
  return (
    <>
      <form noValidate autoComplete="off" onSubmit={handleSubmit((values) => save(() => onSubmit(values)))}>
        <FieldSet disabled={busy}>
          <div className="grid gap-5 sm:grid-cols-2">
            <LabelledField label={FORM_COPY.firstName} error={errors.firstName?.message}>
              {(link) => <Input dir="auto" {...link} {...register('firstName')} />}
            </LabelledField>
            <LabelledField label={FORM_COPY.lastName} error={errors.lastName?.message}>
              {(link) => <Input dir="auto" {...link} {...register('lastName')} />}
            </LabelledField>
          </div>

          <LabelledField label={CUSTOMERS_COPY.phone} error={errors.phone?.message ?? phoneError}>
            {(link) => (
              <Controller
                control={control}
                name="phone"
                render={({ field }) => (
                  <MobileInput
                    {...link}
                    {...field}
                    placeholder={FORM_COPY.phonePlaceholder}
                    onChange={(digits) => {
                      // This handler replaces the `onChange` spread from `field` above, so the
                      // digits must be handed on here or the form would keep the old number.
                      field.onChange(digits)
                      onPhoneChange?.()
                    }}
                  />
                )}
              />
            )}
          </LabelledField>

          {customer && (
            <Field orientation="horizontal">
              <Controller
                control={control}
                name="isActive"
                render={({ field }) => (
                  <Checkbox id={activeId} checked={field.value} onCheckedChange={field.onChange} />
                )}
              />
              <FieldLabel htmlFor={activeId} className="min-h-11">
                {FORM_COPY.isActive}
              </FieldLabel>
            </Field>
          )}

          <OptionalDivider />

          <div className="grid gap-5 sm:grid-cols-2">
            <LabelledField label={CUSTOMERS_COPY.email} error={errors.email?.message}>
              {(link) => <Input type="email" dir="ltr" {...link} {...register('email')} />}
            </LabelledField>
            <LabelledField label={CUSTOMERS_COPY.birthDate} error={errors.birthDate?.message}>
              {(link) => (
                <Controller
                  control={control}
                  name="birthDate"
                  render={({ field }) => (
                    <DatePicker
                      {...link}
                      ref={field.ref}
                      clearable
                      format={birthDateLabel}
                      minDate={CUSTOMER_BIRTH_DATE_MIN}
                      maxDate={getCustomerBirthDateMax()}
                      value={parseCustomerBirthDateValue(field.value)}
                      onChange={(day) => field.onChange(formatCustomerBirthDateValue(day))}
                    />
                  )}
                />
              )}
            </LabelledField>
          </div>

          <LabelledField label={CUSTOMERS_COPY.notes} error={errors.notes?.message}>
            {(link) => <Textarea rows={3} dir="auto" {...link} {...register('notes')} />}
          </LabelledField>
        </FieldSet>

        <StickyFormActions>
          <Button type="submit" size="lg" busy={busy} disabled={customer && !hasChanges}>
            {customer ? FORM_COPY.save : FORM_COPY.create}
          </Button>
        </StickyFormActions>
      </form>
      {sheet}
    </>
  )
}
