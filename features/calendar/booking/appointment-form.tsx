/*
 * Draws the booking form one step at a time, inside a provider that holds its state. The current
 * step selects the screen, title and hint, and the screens take their data from the same context
 * rather than from props. Enter and submit are both tied to the step: before the last one they can
 * only lead onward, and only the last one books.
 */
import { type KeyboardEvent, useEffect, useRef } from 'react'
import { AppointmentFormProvider, useAppointmentFormContext } from './appointment-form-context'
import { APPOINTMENT_STEP_HINTS, APPOINTMENT_STEP_TITLES, BOOKING_COPY, LAST_STEP } from './booking-copy'
import { CustomerStep } from './customer-step'
import { ReviewStep } from './review-step'
import { ServiceTimeStep } from './service-time-step'
import type { AppointmentFormProps } from './use-appointment-form'

const STEP_SCREENS = { 1: ServiceTimeStep, 2: CustomerStep, 3: ReviewStep }

export function AppointmentForm(props: AppointmentFormProps) {
  return (
    <AppointmentFormProvider {...props}>
      <AppointmentFormSteps />
    </AppointmentFormProvider>
  )
}

/**
 * Separate from AppointmentForm because the context can be read only below the provider.
 */
function AppointmentFormSteps() {
  const { currentStep, handleNextStep, handleFormSubmit } = useAppointmentFormContext()
  const Screen = STEP_SCREENS[currentStep]
  const hint = APPOINTMENT_STEP_HINTS[currentStep]

  const heading = useRef<HTMLHeadingElement>(null)
  // Remembers the step shown last, so that the heading takes the focus on a change of step but not
  // when the form first opens.
  const shownStep = useRef(currentStep)
  useEffect(() => {
    if (shownStep.current !== currentStep) heading.current?.focus({ preventScroll: true })
    shownStep.current = currentStep
  }, [currentStep])

  // Left to the browser, Enter in a step's only text field would book the visit unreviewed.
  function continueOnEnter(event: KeyboardEvent) {
    // Enter that confirms a word in an input method must not change the step. Text areas and
    // buttons are not input elements, so Enter keeps its usual effect there.
    const isInField = event.target instanceof HTMLInputElement && !event.nativeEvent.isComposing
    if (event.key !== 'Enter' || event.defaultPrevented || !isInField || currentStep === LAST_STEP) return
    // Stops the browser's own submit, so that the key leads to handleNextStep alone.
    event.preventDefault()
    void handleNextStep()
  }

  return (
    <form
      noValidate
      autoComplete="off"
      className="flex flex-col gap-5"
      onKeyDown={continueOnEnter}
      onSubmit={(event) => (currentStep === LAST_STEP ? handleFormSubmit(event) : event.preventDefault())}
    >
      <div>
        <p className="text-caption text-ink-2">{BOOKING_COPY.step(currentStep)}</p>
        <h2 ref={heading} tabIndex={-1} className="text-title-1 outline-none">
          {APPOINTMENT_STEP_TITLES[currentStep]}
        </h2>
        {hint && <p className="text-body-sm text-ink-2">{hint}</p>}
      </div>
      <Screen />
    </form>
  )
}
