/*
 * Shows the whole booking once more before it is sent: customer, services with their times, start
 * and end, note, credit and totals. Nearly everything is read from the form context; only the note
 * and the credit can still be changed here. Times per service and the total are derived on each
 * render from the watched rows, so they follow the form without state of their own. The button is
 * a plain submit, which leaves the sending to the surrounding form.
 */
import { CalendarDays, Clock, UserRound } from 'lucide-react'
import type { ReactNode } from 'react'
import { formatPersianDateWithContext, formatPersianTime } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import { CREDIT_COPY } from '@/features/automations/credit-copy'
import { serviceStaffOptions } from '@/features/services/service-staff-options'
import { useWorkspaceMembers } from '@/features/team/use-workspace-members'
import { Button } from '@/kit/actions/button'
import { Alert } from '@/kit/feedback/alert'
import { Amount } from '@/kit/format/amount'
import { FieldSet } from '@/kit/forms/field'
import { LabelledField } from '@/kit/forms/labelled-field'
import { Textarea } from '@/kit/forms/textarea'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SectionHeader } from '@/kit/lists/section-header'
import { OptionalDivider } from '@/kit/setup/optional-divider'
import { FlowFooter } from '@/shell/base/flow-page'
import { AppointmentCreditSection } from './appointment-credit-section'
import { useAppointmentFormContext } from './appointment-form-context'
import { BookedServiceCard } from './booked-service-card'
import { REVIEW_COPY as COPY } from './booking-copy'
import { calculateTotalPrice, endOfRows } from './booking-draft'
import { CustomerSummary } from './customer-summary'
import { TimeDoubtsAlert } from './time-doubts-alert'
import { useBookingCredit } from './use-booking-credit'

export function ReviewStep() {
  const form = useAppointmentFormContext()
  const { selectedCustomer, newCustomer, startTime, endTime, watchedServices, loading, isSubmitting } = form
  // A chosen customer goes before a newly typed one, and only the chosen one can bring an email.
  const customer = selectedCustomer ?? newCustomer
  // The same result feeds the credit section and the totals, so the discount shown below matches
  // the choice made above.
  const credit = useBookingCredit()
  // Validation messages hide the general error, so the footer holds one message at most besides
  // the time doubts.
  const message = form.validationError ?? form.error

  return (
    <>
      <FieldSet disabled={loading}>
        {customer ? (
          <CustomerSummary title={COPY.customer} customer={customer} email={selectedCustomer?.email} />
        ) : (
          <SectionHeader as="h3" title={COPY.customer} description={COPY.noCustomer} />
        )}
        <ServiceList />
        <ListGroup as="h3" title={COPY.time}>
          <TimeRow title={COPY.start} time={startTime} />
          <TimeRow title={COPY.end} time={endTime} />
        </ListGroup>
        <OptionalDivider />
        <LabelledField label={COPY.note} error={form.errors.notes?.message}>
          {(link) => <Textarea rows={3} dir="auto" {...link} {...form.register('notes')} />}
        </LabelledField>
        <AppointmentCreditSection {...credit} />
        <Totals price={calculateTotalPrice(watchedServices)} discount={credit.discount} />
      </FieldSet>
      <FlowFooter>
        <TimeDoubtsAlert />
        {message && (
          <Alert variant="destructive" className="whitespace-pre-line">
            {message}
          </Alert>
        )}
        <Button type="submit" size="lg" busy={isSubmitting} disabled={loading}>
          {isSubmitting ? COPY.submitting : COPY.submit}
        </Button>
      </FlowFooter>
    </>
  )
}

/**
 * Rows follow one another without a gap, in the order of the form, so changing one duration moves
 * the times of all later rows.
 */
function ServiceList() {
  const { services, fields, watchedServices: rows, startTime } = useAppointmentFormContext()
  const { activeMembers } = useWorkspaceMembers()
  // Gives the time once the first `count` rows are over. From 10:00 with rows of 30 and 45
  // minutes, 0 gives 10:00, 1 gives 10:30 and 2 gives 11:15, so the second row reads 10:30 to
  // 11:15. With no minutes to add, `endOfRows` is empty and the start itself is used.
  const timeAfter = (count: number) => formatPersianTime(endOfRows(startTime, rows.slice(0, count)) || startTime)

  return (
    <section className="flex flex-col gap-2">
      <SectionHeader as="h3" title={COPY.services} />
      {rows.map(({ serviceId, staffId, price, duration, notes }, index) => {
        // Undefined when the service is not in the list; the card is still drawn, with the price
        // from the row.
        const service = services.find(({ id }) => id === serviceId)
        const staff = serviceStaffOptions(service, activeMembers)
        // Without a chosen colleague, "first free" is said only if there are several to pick from.
        // With one or none, the text is false.
        const staffName = staffId
          ? staff.find(({ id }) => id === staffId)?.name
          : staff.length > 1 && COPY.firstFreeStaff
        // The field's own id keeps a card tied to its row; the index steps in where `fields` has
        // no entry for it.
        return (
          <BookedServiceCard
            key={fields[index]?.id ?? index}
            service={service}
            price={price}
            details={[
              { icon: Clock, text: duration > 0 && COPY.range(timeAfter(index), timeAfter(index + 1)) },
              { icon: UserRound, text: staffName },
              { icon: CalendarDays, text: notes && <bdi className="wrap-anywhere">{notes}</bdi> },
            ]}
          />
        )
      })}
    </section>
  )
}

/**
 * An empty `time` is shown as a notice instead of being passed to the date formatters.
 */
function TimeRow({ title, time }: { title: string; time: string }) {
  const text = time ? `${formatPersianDateWithContext(time)} · ${formatPersianTime(time)}` : COPY.noTime
  // Not the row's `trailing`, which would cut a long day off at half the width.
  return (
    <ListRow
      title={
        <span className="flex justify-between gap-3">
          {title}
          <span className="font-normal text-ink-2">{toPersianDigits(text)}</span>
        </span>
      }
    />
  )
}

/**
 * Without a discount a single total line is drawn; with one, the subtotal and the credit come
 * before the payable amount.
 */
function Totals({ price, discount }: { price: number; discount: number }) {
  // The credit taken never exceeds the price. A discount of 50 on a price of 30 takes 30 and
  // leaves 0 to pay, while 10 on 30 leaves 20.
  const taken = Math.min(discount, price)
  return (
    <dl className="flex flex-col gap-1 border-t pt-4">
      {discount > 0 && (
        <>
          <TotalLine label={COPY.subtotal} amount={<Amount size="sm" tone="muted" value={price} />} />
          <TotalLine
            label={CREDIT_COPY.title}
            amount={<Amount size="sm" tone="success" sign="minus" value={taken} />}
          />
        </>
      )}
      <TotalLine label={discount > 0 ? COPY.payable : COPY.total} amount={<Amount value={price - taken} />} />
    </dl>
  )
}

/**
 * The `last:` classes make the final line of the list stand out, so the amount to pay has to stay
 * last in `Totals`.
 */
function TotalLine({ label, amount }: { label: string; amount: ReactNode }) {
  return (
    <div className="flex items-baseline justify-between gap-3 text-body-sm text-ink-2 last:font-semibold last:text-body last:text-ink">
      <dt>{label}</dt>
      <dd>{amount}</dd>
    </div>
  )
}
