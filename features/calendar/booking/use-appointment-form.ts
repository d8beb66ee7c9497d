import { zodResolver } from '@hookform/resolvers/zod'
import { useEffect, useId, useRef, useState } from 'react'
import { useFieldArray, useForm, useWatch } from 'react-hook-form'
import { useIntent } from '@/core/api/intent'
import { tehranNowWire, tehranToday } from '@/core/dates/tehran'
import { formatJalaliDate } from '@/core/dates/wire'
import { useNewDay } from '@/core/use-now'
import { NO_CREDIT } from '@/features/automations/credit-choice'
import { addCustomer } from '@/features/customers/add-customer'
import type { Customer } from '@/features/customers/customer'
import type { Service } from '@/features/services/service'
import { scrollBehavior } from '@/kit/foundation/breakpoints'
import type { FormPage } from '@/shell/base/use-form-page'
import {
  type AppointmentFormInput,
  type AppointmentFormValues,
  appointmentSchema,
  type ServiceRow,
  summarizeErrors,
} from './appointment-schema'
import { type BookingStep, RULE_COPY } from './booking-copy'
import { type BookingDraft, defaultStart, EMPTY_ROW, endOfRows, hasStaff } from './booking-draft'
import { type CustomerDefaults, useCustomerChoice } from './use-customer-choice'

export interface AppointmentFormProps extends CustomerDefaults {
  workspaceId: string
  services: Service[]
  isLoading?: boolean
  /** The host owns the step, because its back button walks through the steps. */
  currentStep: BookingStep
  onStepChange: (step: BookingStep) => void
  /** A wall-clock `Date`. */
  defaultStartDate?: Date | null
  defaultStartTime?: string
  defaultDraft?: BookingDraft
  /** Creates the appointment, and throws when it cannot. */
  onSubmit: (values: AppointmentFormValues) => Promise<unknown>
  onCustomerAdded?: (customer: Customer) => void
  onDirtyChange?: (isDirty: boolean) => void
  page: Pick<FormPage, 'busy' | 'isUnsure' | 'failure' | 'setFailure' | 'save'>
}

type Derived = Pick<AppointmentFormInput, 'customerId' | 'startTime' | 'endTime'>

const validate = zodResolver<AppointmentFormInput, unknown, AppointmentFormValues>(appointmentSchema)

/** On a phone the button is always in sight, and the reason why it does nothing may not be. */
const revealFirstError = () =>
  document.querySelector('[data-slot=field-error]')?.scrollIntoView({ block: 'nearest', behavior: scrollBehavior() })

/** The one state object behind the three steps. */
export function useAppointmentForm(props: AppointmentFormProps) {
  const { workspaceId, services, currentStep, onStepChange, onDirtyChange } = props
  const { busy, isUnsure, failure, setFailure, save } = props.page
  const formId = useId()
  const customer = useCustomerChoice(workspaceId, props)
  const { customerId, newCustomer } = customer
  const newcomer = useIntent()
  const [offered, offer] = useState(() =>
    defaultStart(tehranNowWire(), { day: formatJalaliDate(props.defaultStartDate), time: props.defaultStartTime }),
  )
  const [chosen, choose] = useState<Partial<typeof offered>>({})
  const start = { ...offered, ...chosen }
  const startTime = `${start.day}T${start.time}:00`

  // The customer's id and the two times follow from other state. They join the values only to be validated and
  // submitted, so no copy of them can fall behind.
  const derive = (rows: ServiceRow[]): Derived => ({ customerId, startTime, endTime: endOfRows(startTime, rows) })
  const { control, register, setValue, trigger, handleSubmit, formState } = useForm({
    defaultValues: { notes: '', services: [EMPTY_ROW], sendNotif: true, credit: NO_CREDIT, ...props.defaultDraft },
    resolver: (values: AppointmentFormInput, context, options) =>
      validate({ ...values, ...derive(values.services) }, context, options),
  })
  const { fields, append, remove } = useFieldArray({ control, name: 'services' })
  const [watchedServices, notes, credit = NO_CREDIT] = useWatch({ control, name: ['services', 'notes', 'credit'] })
  const { errors } = formState
  const draftKey = JSON.stringify([currentStep, startTime, watchedServices, notes, credit, customerId, newCustomer])

  // A message goes as soon as its field is mended; new ones wait until the user wants to move on.
  useEffect(() => {
    const refused = Object.keys(errors) as (keyof AppointmentFormInput)[]
    if (refused.length > 0) void trigger(refused)
  }, [draftKey])

  const [refusal, setRefusal] = useState<{ text: string; draftKey: string }>()
  if (refusal && refusal.draftKey !== draftKey) setRefusal(undefined)
  const refuse = (text: string) => setRefusal({ text, draftKey })

  // A credit belongs to one customer, whichever step is on screen when that changes.
  const creditHolder = useRef(props.defaultDraft && props.defaultCustomerId)
  useEffect(() => {
    if (!customerId || customerId === creditHolder.current) return
    creditHolder.current = customerId
    setValue('credit', NO_CREDIT)
  }, [customerId, setValue])

  useEffect(() => setFailure(null), [currentStep, setFailure])

  const isDirty = watchedServices.some(({ serviceId }) => serviceId) || customer.isCustomerChanged
  useEffect(() => onDirtyChange?.(isDirty), [isDirty, onDirtyChange])

  // It may have been left open since yesterday. A day that she has gone on from stays.
  useNewDay(() => {
    if (currentStep === 1 && !props.defaultStartDate) offer({ ...offered, day: tehranToday() })
  })

  async function handleNextStep() {
    if (currentStep === 2 && customer.isNewCustomerIncomplete) return refuse(RULE_COPY.newCustomer)
    if (!(await trigger(currentStep === 1 ? ['services', 'startTime', 'endTime'] : ['customerId']))) {
      return void requestAnimationFrame(revealFirstError)
    }
    onStepChange(currentStep === 1 ? 2 : 3)
    window.scrollTo({ top: 0, behavior: scrollBehavior() })
  }

  async function book(values: AppointmentFormValues) {
    if (!newCustomer) return props.onSubmit(values)
    const typed = { ...newCustomer, email: '', birthDate: '', notes: '' }
    const created = await addCustomer(workspaceId, typed, newcomer, { silent: true })
    props.onCustomerAdded?.(created)
    try {
      return await props.onSubmit({ ...values, customerId: created.id })
    } catch (error) {
      // The customer exists now, and creating them again would be refused: the next try only books.
      customer.handleSelectCustomer(created)
      throw error
    }
  }

  return {
    ...customer,
    formId,
    workspaceId,
    currentStep,
    services,
    availableServices: services.filter(hasStaff),
    loading: busy || Boolean(props.isLoading),
    isSubmitting: busy,
    isUnsure,
    start,
    changeStart: (change: typeof chosen) => choose({ ...chosen, ...change }),
    ...derive(watchedServices),
    fields,
    watchedServices,
    append,
    remove,
    changeRow(index: number, changes: Partial<ServiceRow>) {
      for (const [name, value] of Object.entries(changes))
        setValue(`services.${index}.${name as keyof ServiceRow}`, value)
    },
    credit,
    setCredit: (choice: string) => setValue('credit', choice),
    register,
    errors,
    error: failure,
    validationError: refusal?.text,
    handleNextStep,
    handleFormSubmit: handleSubmit(
      (values) => save(() => book(values)),
      (refused) => refuse(summarizeErrors(refused)),
    ),
  }
}
