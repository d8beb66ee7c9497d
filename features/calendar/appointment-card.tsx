/*
 * Turns an appointment into the props of the kit's card, with buttons for a pending one where the
 * list asks for them. Besides the record it reads a clock, which marks the visit under way, and
 * the offline store, which tells whether this appointment still waits for sync. The card writes
 * nothing itself: PendingDecisionActions takes the decision and is handed `onDecided`.
 */
import { Banknote } from 'lucide-react'
import { formatPersianDate } from '@/core/dates/display'
import { readInstant } from '@/core/dates/tehran'
import { toPersianDigits } from '@/core/digits'
import { useNow } from '@/core/use-now'
import { pendingEntityIds, useOfflineStore } from '@/device/offline-store'
import { customerInitials, formatCustomerName } from '@/features/customers/customer'
import { isDepositBlockingConfirm } from '@/features/payments/deposit'
import { describeDepositStatus } from '@/features/payments/deposit-labels'
import { toneToStatus } from '@/features/payments/tone-to-status'
import { serviceColorVar } from '@/features/services/service-color'
import { Amount } from '@/kit/format/amount'
import { formatTime } from '@/kit/format/day-and-time'
import { formatDurationCompact } from '@/kit/format/duration'
import { StatusDot } from '@/kit/marks/status-dot'
import { appointmentStatusTone } from '@/kit/marks/status-tone'
import { AppointmentCard as KitAppointmentCard } from '@/kit/services/appointment-card'
import { type Appointment, type AppointmentDeposit, appointmentMinutes } from './appointment'
import { getStatusLabel } from './appointment-status'
import { PendingDecisionActions } from './pending/pending-decision-actions'

const CARD_COPY = {
  until: (time: string) => `تا ${time}`,
  noCustomer: 'بدون عنوان',
  unnamedService: 'خدمت',
  withStaff: (name: string) => `با ${name}`,
  waitsForDeposit: 'منتظر بیعانه',
  waitsForSync: 'در انتظار همگام‌سازی',
  deposit: 'بیعانه',
}

interface AppointmentCardProps {
  appointment: Appointment
  /** A pending request can be answered on the card. */
  takesDecision?: boolean
  /**
   * Has an effect only together with `takesDecision` and a pending status, as the buttons are
   * absent otherwise.
   */
  onDecided?: (updated: Appointment) => void
  onClick?: (appointment: Appointment) => void
}

/**
 * The start counts and the end does not: at 11:00 a visit from 10:00 to 11:00 is over and one from
 * 11:00 is under way. Null is ruled out by name because `null <= now` would hold. Any status but
 * cancelled goes by the clock alone, even a pending one.
 */
function isUnderWay({ status, startTime, endTime }: Appointment, now: number) {
  const [start, end] = [readInstant(startTime), readInstant(endTime)]
  return status !== 'cancelled' && start !== null && end !== null && start <= now && now < end
}

/** One item of a list of appointments. */
export function AppointmentCard({ appointment, takesDecision, onDecided, onClick }: AppointmentCardProps) {
  const { id, startTime, endTime, status, customer, services, deposit, notes } = appointment
  const now = useNow(60_000)
  // Selects a boolean and not the set of ids, so other changes to the queue need not render this
  // card again.
  const waitsForSync = useOfflineStore(({ items }) => pendingEntityIds(items).has(id))
  // Is 0 for unreadable times and negative for an end before the start; the tests for more than 0
  // below then drop both the duration and the end time.
  const minutes = appointmentMinutes(appointment)
  // The first line with a name speaks for the visit: when two members share it, only one is named.
  const staffName = services.find((line) => line.staffName)?.staffName
  const isToDecide = takesDecision && status === 'pending'
  // Changes the label but not the tone. On a card that takes no decision, the same request keeps
  // its usual pending label.
  const waitsForDeposit = isToDecide && isDepositBlockingConfirm(deposit?.status)
  // A part that does not apply is falsy and gets filtered out before the join, so no separator is
  // left hanging. With unreadable times and no staff name, neither of those leaves a gap.
  const meta = [
    waitsForSync && CARD_COPY.waitsForSync,
    toPersianDigits(formatPersianDate(startTime, 'EEEE d MMMM')),
    staffName && CARD_COPY.withStaff(staffName),
    minutes > 0 && formatDurationCompact(minutes),
  ]

  // Notes take their direction from their own text and are cut after two lines.
  return (
    <li className="min-w-0 list-none">
      <KitAppointmentCard
        time={formatTime(startTime)}
        timeNote={minutes > 0 && CARD_COPY.until(formatTime(endTime))}
        client={customer ? formatCustomerName(customer.firstName, customer.lastName) : CARD_COPY.noCustomer}
        initials={customerInitials(customer)}
        services={services.map(({ serviceId, serviceName }) => ({
          name: serviceName || CARD_COPY.unnamedService,
          color: serviceColorVar(serviceId),
        }))}
        meta={meta.filter(Boolean).join(' · ')}
        status={{
          tone: appointmentStatusTone(status),
          label: waitsForDeposit ? CARD_COPY.waitsForDeposit : getStatusLabel(status),
        }}
        extra={
          <>
            {deposit && <DepositLine {...deposit} />}
            {notes && (
              <span dir="auto" className="wrap-anywhere line-clamp-2 text-body-sm text-ink-2">
                {notes}
              </span>
            )}
          </>
        }
        now={isUnderWay(appointment, now)}
        dimmed={status === 'cancelled'}
        onOpen={onClick && (() => onClick(appointment))}
        actions={isToDecide && <PendingDecisionActions appointment={appointment} onDecided={onDecided} />}
      />
    </li>
  )
}

/**
 * Needs a real deposit: the card draws this line for neither null nor an absent one.
 */
function DepositLine({ amount, status }: AppointmentDeposit) {
  const { label, tone } = describeDepositStatus(status)
  return (
    <span className="flex flex-wrap items-center gap-x-2 text-body-sm text-ink-2">
      <Banknote aria-hidden className="size-4" />
      {CARD_COPY.deposit}
      <Amount value={amount} size="sm" tone="muted" />
      <StatusDot tone={toneToStatus(tone)} label={label} className="ms-auto" />
    </span>
  )
}
