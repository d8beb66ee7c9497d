/*
 * Hosts the booking of a new visit, from the first step to the saved appointment. The outer
 * component makes sure there is a workspace and gives the inner one a key, so that other inputs
 * start a fresh form. The inner one loads the services, seeds the form from the address or from a
 * booking to be redone, and holds the step and the dirty flag, which the form reports back.
 * Submitting goes through `createAppointment`, and refusals are put into words by
 * `explainRefusal`.
 */
import { useState } from 'react'
import { useIntent } from '@/core/api/intent'
import { readJalaliDateTime } from '@/core/dates/wire'
import { statusOf } from '@/core/errors/app-error'
import { useQuery, useRouter } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { useRedo } from '@/device/redo'
import { customerConflictOf } from '@/features/customers/customer'
import { useCustomersStore } from '@/features/customers/customers-store'
import { useServices } from '@/features/services/use-services'
import { ErrorState } from '@/kit/feedback/error-state'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { toast } from '@/kit/feedback/toast'
import { FlowPage } from '@/shell/base/flow-page'
import { previousRoute } from '@/shell/base/route-history'
import { useFormExit } from '@/shell/base/use-form-exit'
import { useFormPage } from '@/shell/base/use-form-page'
import type { AppointmentCreateBody } from '../appointment'
import { useAppointmentsStore } from '../appointments-store'
import { useCalendarStaffFilter } from '../loading/use-calendar-staff-filter'
import { AppointmentForm } from './appointment-form'
import type { AppointmentFormValues } from './appointment-schema'
import { bookVisit } from './book-visit'
import { BOOKING_COPY, type BookingStep } from './booking-copy'
import { draftOfBody } from './booking-draft'
import { BookingErrorBoundary } from './booking-error-boundary'
import { newCustomerOf } from './new-customer'

export function NewAppointmentPage() {
  const workspaceId = useWorkspaceId()
  const leave = useFormExit('/calendar')
  // A link from outside, such as a caller's number, may name another customer while the page is open.
  const query = useQuery()
  // Its item id is part of the key below, next to the workspace and the query, as in
  // `w1?phone=0912/undefined` when nothing is redone. The form takes these inputs as defaults, so
  // without a new key a changed link would leave the old values standing.
  const redo = useRedo<AppointmentCreateBody>('appointment.create')

  return (
    <BookingErrorBoundary>
      {workspaceId ? (
        <NewAppointment
          key={`${workspaceId}?${query}/${redo?.itemId}`}
          workspaceId={workspaceId}
          query={query}
          redo={redo}
        />
      ) : (
        <FlowPage title={BOOKING_COPY.title} onBack={leave}>
          <NoWorkspaceNotice />
        </FlowPage>
      )}
    </BookingErrorBoundary>
  )
}

interface NewAppointmentProps {
  workspaceId: string
  query: URLSearchParams
  redo: ReturnType<typeof useRedo<AppointmentCreateBody>>
}

function NewAppointment({ workspaceId, query, redo }: NewAppointmentProps) {
  const router = useRouter()
  const { services, isLoading, loadError, reload } = useServices()
  const addCustomer = useCustomersStore((state) => state.addCustomer)
  const [step, setStep] = useState<BookingStep>(1)
  const [isDirty, setIsDirty] = useState(false)
  // `explainRefusal` is hoisted and uses `page` itself, so it may only be called once this hook
  // has returned.
  const page = useFormPage({
    isDirty,
    exit: '/calendar',
    // Replacing the entry keeps Back from returning to a form that was already sent.
    onSaved: () => router.replace(previousRoute() ?? '/calendar', { scroll: false }),
    failureText: BOOKING_COPY.failed,
    explain: explainRefusal,
    onFailure(error) {
      // The first step must not offer again what was removed.
      if (statusOf(error) === 404) void reload()
    },
  })
  const intent = useIntent()
  const { filterAppointments } = useCalendarStaffFilter(useAppointmentsStore((state) => state.selectedDate))
  // A person from the redone booking goes before the number in the address. The result counts only
  // if it has a phone: `?phone=0912 111-0001` opens with 09121110001 filled in, while a name or a
  // missing parameter gives an empty phone and no default customer.
  const newcomer = redo?.person ?? newCustomerOf(query.get('phone') ?? '')

  // Returns true once it has set a message of its own, and false for every other error.
  function explainRefusal(error: unknown): boolean {
    // The number that was typed for a new customer may be that of a known one.
    const taken = customerConflictOf(error)
    // A conflict is worded only when it names a customer who is not deleted; otherwise the status
    // is still checked.
    if (taken?.fullName && !taken.deleted) page.setFailure(BOOKING_COPY.phoneTaken(taken.fullName))
    else if (statusOf(error) === 404) page.setFailure(BOOKING_COPY.gone)
    else return false
    return true
  }

  // Within the callback the redo is settled before the visit joins the store, so a rejected
  // `settle` leaves the store untouched.
  async function createAppointment(values: AppointmentFormValues) {
    const booked = await bookVisit(workspaceId, values, intent, async (visit) => {
      await redo?.settle(visit.id)
      useAppointmentsStore.getState().addAppointment(visit)
    })
    // The calendar may show some colleagues only: without a word, this visit would seem lost.
    if (booked.orderId && filterAppointments([booked]).length === 0) toast.success(BOOKING_COPY.filteredOut)
  }

  // Leads from 3 to 2, from 2 to 1, and from 1 out of the page. While a submit runs, steps 2 and 3
  // stay put.
  function goBack() {
    if (step === 1) page.leave()
    // Only the last step can show how a running submit ends.
    else if (!page.busy) setStep(step === 3 ? 2 : 1)
  }

  // A list that is already there serves while it is read again: the customer is waiting.
  const hasServices = services.length > 0
  // The error page needs both a failed load and an empty list. With services at hand the form
  // stays mounted through a reload, and what was typed in it survives.
  return (
    <FlowPage title={BOOKING_COPY.title} onBack={goBack}>
      {loadError && !hasServices ? (
        <ErrorState title={loadError} onRetry={reload} />
      ) : (
        <AppointmentForm
          workspaceId={workspaceId}
          services={services}
          isLoading={isLoading && !hasServices}
          currentStep={step}
          onStepChange={setStep}
          defaultStartDate={readJalaliDateTime(query.get('date'))}
          defaultStartTime={query.get('time') ?? undefined}
          defaultDraft={redo && draftOfBody(redo.body)}
          defaultCustomerId={query.get('customerId') ?? undefined}
          defaultNewCustomer={newcomer.phone ? newcomer : undefined}
          onSubmit={createAppointment}
          onCustomerAdded={addCustomer}
          onDirtyChange={setIsDirty}
          page={page}
        />
      )}
      {page.sheet}
    </FlowPage>
  )
}
