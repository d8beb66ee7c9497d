/*
 * Renders the booking step in which a day, a start time and the services are picked. The step, its
 * rows and the end line read one shared form state through `useAppointmentFormContext` and keep no
 * copy of it. Day and time go back through `changeStart`, rows through `append` and `remove`, and
 * the end that follows from them returns as `endTime`. The button hands over to `handleNextStep`,
 * which validates before the step changes.
 */
import { Clock, Plus, Scissors, UsersRound } from 'lucide-react'
import { Fragment, useRef } from 'react'
import { flushSync } from 'react-dom'
import { formatPersianDateWithContext, formatPersianTime } from '@/core/dates/display'
import { formatJalaliDate, readJalaliDateTime } from '@/core/dates/wire'
import { toPersianDigits } from '@/core/digits'
import { Link } from '@/core/router'
import { SERVICES_PATH } from '@/features/services/service-paths'
import { Button } from '@/kit/actions/button'
import { DatePicker } from '@/kit/dates/date-picker'
import { TimePicker } from '@/kit/dates/time-picker'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { FieldError, FieldSet } from '@/kit/forms/field'
import { LabelledField } from '@/kit/forms/labelled-field'
import { OptionalDivider } from '@/kit/setup/optional-divider'
import { FlowFooter } from '@/shell/base/flow-page'
import { useAppointmentFormContext } from './appointment-form-context'
import { serviceListError } from './appointment-schema'
import { BOOKING_COPY, SERVICE_STEP_COPY as COPY } from './booking-copy'
import { EMPTY_ROW } from './booking-draft'
import { ServiceRowFields } from './service-row-fields'
import { TimeDoubtsAlert } from './time-doubts-alert'

/**
 * Both pickers pass on only a value that is set, so clearing one leaves the last day or time in
 * place. The other half of the start stays too, because `changeStart` merges what it is given.
 */
export function ServiceTimeStep() {
  const { start, changeStart, availableServices, services, loading, errors, handleNextStep } =
    useAppointmentFormContext()
  // The list holds only services that somebody performs, and it can also be empty while data is
  // loading. That is why the empty state below waits for `!loading`, while the button stays
  // disabled in both cases.
  const hasNoChoice = availableServices.length === 0

  return (
    <>
      <FieldSet disabled={loading}>
        <div className="grid grid-cols-[minmax(0,1fr)_7.5rem] gap-3 large-text:grid-cols-1 sm:grid-cols-2 sm:gap-5">
          <LabelledField label={COPY.date} error={errors.startTime?.message}>
            {(link) => (
              <DatePicker
                {...link}
                value={readJalaliDateTime(start.day)}
                onChange={(day) => day && changeStart({ day: formatJalaliDate(day) })}
              />
            )}
          </LabelledField>
          <LabelledField label={COPY.time}>
            {(link) => (
              <TimePicker
                {...link}
                placeholder={COPY.timePlaceholder}
                value={start.time}
                onChange={(time) => time && changeStart({ time })}
              />
            )}
          </LabelledField>
        </div>
        {hasNoChoice && !loading ? <NoServices hasAny={services.length > 0} /> : <ServiceRows />}
        <EndLine />
        <FieldError>{errors.endTime?.message}</FieldError>
      </FieldSet>
      <FlowFooter>
        <TimeDoubtsAlert />
        <Button type="button" size="lg" disabled={loading || hasNoChoice} onClick={handleNextStep}>
          {BOOKING_COPY.next}
        </Button>
      </FlowFooter>
    </>
  )
}

/**
 * Rows are keyed by the field array's `id` and not by index, so removing one does not hand its
 * state to the next. A single row gets no `onRemove`, which keeps at least one row in the form.
 * The add button shows only when every row has a service, so blank rows cannot be piled up.
 * `append` is told not to focus, because `changeRows` does that.
 */
function ServiceRows() {
  const { fields, watchedServices, append, remove, errors } = useAppointmentFormContext()
  const list = useRef<HTMLDivElement>(null)

  /** Both buttons go away with their press; the focus moves on to the service that then stands in that place. */
  function changeRows(change: () => void, place: number) {
    // The change must be in the DOM before the query below runs. Without the flush the query would
    // find the old rows, and focus could land on one that is about to vanish.
    flushSync(change)
    // `place` matches a row only while each row holds one such element, in row order. Adding to
    // two rows asks for place 2, the new one. Removing the last of three also asks for place 2,
    // which is now gone, so the focus falls back to the last row left, at index 1.
    const selects = [...(list.current?.querySelectorAll<HTMLElement>('[data-service-select]') ?? [])]
    ;(selects[place] ?? selects.at(-1))?.focus()
  }

  return (
    <div ref={list} className="flex flex-col gap-4">
      {fields.map(({ id }, index) => (
        <Fragment key={id}>
          {index > 0 && <OptionalDivider label={COPY.nextService} />}
          <ServiceRowFields
            index={index}
            onRemove={fields.length > 1 ? () => changeRows(() => remove(index), index) : undefined}
          />
        </Fragment>
      ))}
      <FieldError>{serviceListError(errors)}</FieldError>
      {watchedServices.every(({ serviceId }) => serviceId) && (
        <Button
          type="button"
          variant="tonal"
          size="sm"
          className="self-start"
          onClick={() => changeRows(() => append(EMPTY_ROW, { shouldFocus: false }), fields.length)}
        >
          <Plus data-icon="inline-start" aria-hidden />
          {COPY.add}
        </Button>
      )}
    </div>
  )
}

function EndLine() {
  const { start, endTime } = useAppointmentFormContext()
  if (!endTime) return null
  // Both strings begin with the day, so a prefix test tells whether the visit runs past midnight.
  // A start at 23:30 with 60 minutes ends at 00:30 on the next day, and the date is then put
  // before the time.
  const otherDay = endTime.startsWith(start.day) ? '' : `${toPersianDigits(formatPersianDateWithContext(endTime))}، `
  return (
    <p role="status" className="flex items-center gap-2 font-semibold text-body">
      <Clock aria-hidden className="size-5 text-ink-2" />
      {COPY.until} {otherDay + formatPersianTime(endTime)}
    </p>
  )
}

/** `hasAny`: there are services, but nobody performs them. */
function NoServices({ hasAny }: { hasAny: boolean }) {
  return (
    <AppEmptyState
      variant="outline"
      size="compact"
      icon={hasAny ? UsersRound : Scissors}
      title={hasAny ? COPY.noStaff : COPY.noServices}
      description={hasAny ? COPY.noStaffHint : COPY.noServicesHint}
      action={
        <Button asChild variant="tonal">
          <Link href={SERVICES_PATH}>
            {!hasAny && <Plus data-icon="inline-start" aria-hidden />}
            {hasAny ? COPY.manageServices : COPY.createService}
          </Link>
        </Button>
      }
    />
  )
}
