/*
 * Shows the credits that can be put on a booking, and what the chosen one takes off the price. The
 * options and the discount come in as props from the credit hook, while the choice itself and the
 * service rows live in the shared form, so that the other steps see the same values. A credit may
 * call for a service that is not in the booking yet; the picker then hands its id back and a row
 * is appended here.
 */
import { TicketPercent } from 'lucide-react'
import { hasCreditChoices } from '@/features/automations/credit-choice'
import { CREDIT_COPY } from '@/features/automations/credit-copy'
import { formatToman } from '@/features/automations/credit-labels'
import { CreditPicker } from '@/features/automations/credit-picker'
import { useOwnStaffId } from '@/features/services/use-own-staff-id'
import { toast } from '@/kit/feedback/toast'
import { SectionHeader } from '@/kit/lists/section-header'
import { useAppointmentFormContext } from './appointment-form-context'
import { BOOKING_CREDIT_COPY } from './booking-copy'
import { calculateTotalPrice, EMPTY_ROW, rowOfService } from './booking-draft'
import type { useBookingCredit } from './use-booking-credit'

export function AppointmentCreditSection({
  isActive,
  options,
  isLoading,
  discount,
}: ReturnType<typeof useBookingCredit>) {
  const { credit, setCredit, availableServices, watchedServices, append } = useAppointmentFormContext()
  const ownStaffId = useOwnStaffId()
  // Options that have not arrived yet do not hide the section, so the picker can show that it is
  // loading; only an answer without choices does. This return has to stay below the hooks, which
  // must run on each render.
  if (!isActive || (options && !hasCreditChoices(options))) return null

  function addService(serviceId: string, name?: string | null) {
    const service = availableServices.find(({ id }) => id === serviceId)
    // A service that is not among the available ones cannot be booked, so the name sent along with
    // the credit is used for the message and no row is added.
    if (!service) return toast.error(BOOKING_CREDIT_COPY.noStaff(name))
    // The button stays until the new options arrive, and may be pressed twice meanwhile.
    if (watchedServices.some((row) => row.serviceId === serviceId)) return
    // The empty row goes first, so that its fields fill only what the service does not bring. By
    // default append moves the focus into the new row, which would pull the user away from the
    // credits.
    append({ ...EMPTY_ROW, ...rowOfService(service, ownStaffId) }, { shouldFocus: false })
    toast.success(BOOKING_CREDIT_COPY.added(service.name), { description: BOOKING_CREDIT_COPY.addedHint })
  }

  return (
    <section className="flex flex-col gap-2">
      <SectionHeader
        as="h3"
        title={
          <span className="flex items-center gap-1.5">
            <TicketPercent aria-hidden className="size-4" />
            {CREDIT_COPY.title}
          </span>
        }
      />
      <CreditPicker
        options={options}
        isLoading={isLoading}
        value={credit}
        onChange={setCredit}
        onAddService={addService}
      />
      {discount > 0 && (
        <p className="text-body-sm text-ink-2">
          {BOOKING_CREDIT_COPY.held(formatToman(discount), formatToman(calculateTotalPrice(watchedServices)))}
        </p>
      )}
    </section>
  )
}
