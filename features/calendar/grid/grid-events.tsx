/*
 * Draws a visit or a closed stretch as a button, placed by the box that the day layout worked out.
 * The fit decides the text inside: a sliver has one label along its side, the others a row with
 * the start time, and a wide one the end as well. What finds no room is still in the button's
 * title. Visits are memoized and blocks are not, so the props of a visit must keep their identity
 * between renders.
 */
import { memo } from 'react'
import { toPersianDigits } from '@/core/digits'
import { formatCustomerName } from '@/features/customers/customer'
import { isDepositBlockingConfirm } from '@/features/payments/deposit'
import { serviceColorSlot } from '@/features/services/service-color'
import type { WorkingHoursBlockEvent } from '@/features/working-hours/availability'
import type { Appointment } from '../appointment'
import { getStatusLabel } from '../appointment-status'
import { type Box, boxStyle, clockOf, type Fit, SLOT_MINUTES } from './day-layout'
import { GRID_COPY, STATUS_MARK_LABELS } from './grid-copy'

/**
 * The deposit counts only while the visit is pending: a booked one with an unpaid deposit gets
 * neither badge nor class.
 */
const hasPendingDeposit = ({ status, deposit }: Appointment) =>
  status === 'pending' && isDepositBlockingConfirm(deposit?.status)

/**
 * Empty texts, false, null and undefined drop out without leaving a separator, so callers can pass
 * a condition && text as a part.
 */
const joined = (parts: unknown[], separator: string) => parts.filter(Boolean).join(separator)

function servicesLine({ services }: Appointment, showStaff: boolean) {
  const names = services.map(({ serviceName, serviceId }) => serviceName || serviceId).join('، ')
  // The first staff name found stands for the whole visit, even if other services have other
  // staff. Without services and staff the line is an empty text, which VisitEvent takes as nothing
  // to show.
  const staffName = showStaff && services.find((line) => line.staffName)?.staffName
  return joined([names, staffName && GRID_COPY.withStaff(staffName)], ' · ')
}

/** In a right-to-left line the spaced dash leaves the start at the right. */
const timeText = (start: string, end: string, fit: Fit) => (fit === 'wide' ? `${start} – ${end}` : start)

/** A box of one slot has not a pixel to spare above its line. */
const frameClasses = ({ start, end }: Box) =>
  end - start >= 2 * SLOT_MINUTES ? 'paper-event paper-event-roomy' : 'paper-event'

interface VisitEventProps extends Box {
  visit: Appointment
  fit: Fit
  isTall: boolean
  staffSlot: number | null
  showStaff: boolean
  isHighlighted: boolean
  isPendingSync: boolean
  /**
   * A new function at each render would defeat the memo and redraw all visits.
   */
  onClick?: (visit: Appointment) => void
}

/** Takes plain values only, so that a reload or a highlight redraws no other of a full week's 500. */
export const VisitEvent = memo(function VisitEvent(props: VisitEventProps) {
  const { visit, fit, isPendingSync } = props
  const { customer, status } = visit
  const name = customer ? formatCustomerName(customer.firstName, customer.lastName) : GRID_COPY.untitled
  // These are the visit's own times, not the cut ones of the box: a visit from 23:00 to 00:45
  // shows the same times on both days.
  const [start, end] = [toPersianDigits(clockOf(visit.startTime)), toPersianDigits(clockOf(visit.endTime))]
  const services = servicesLine(visit, props.showStaff)
  // Only null falls through to the service, and of several services the first decides. A visit
  // without services passes undefined, and in the tests it ends up with no colour class.
  const colorSlot = props.staffSlot ?? serviceColorSlot(visit.services[0]?.serviceId)
  const awaitsDeposit = hasPendingDeposit(visit)
  const mark = fit === 'wide' && STATUS_MARK_LABELS[status]
  // The second line needs height and width: a tall box that is narrow or a sliver goes without it,
  // and its services are read from the title.
  const showsServices = props.isTall && (fit === 'wide' || fit === 'small') && services !== ''

  // A missing or empty order status is styled as pending.
  const classes = [
    `${frameClasses(props)} fc-event-status-${status} fc-event-order-status-${visit.orderStatus || 'pending'}`,
    colorSlot && `fc-svc-${colorSlot}`,
    props.isHighlighted && 'fc-event-highlighted',
    isPendingSync && 'fc-event-pending-sync',
    awaitsDeposit && 'fc-event-deposit-pending',
  ]
  // pendingSync brings its own separator, so it is attached to the name instead of being a part of
  // its own. The other parts are joined by commas.
  const wholeText = [
    isPendingSync ? name + GRID_COPY.pendingSync : name,
    GRID_COPY.fromTo(start, end),
    getStatusLabel(status),
    awaitsDeposit && GRID_COPY.deposit,
    services,
  ]

  // The deposit badge appears at every fit except sliver, where the class and the title still
  // carry it.
  return (
    <button
      type="button"
      className={joined(classes, ' ')}
      style={boxStyle(props)}
      data-visit={visit.id}
      data-fit={fit}
      title={joined(wholeText, '، ')}
      onClick={() => props.onClick?.(visit)}
    >
      {fit === 'sliver' ? (
        <span className="paper-spine">{name}</span>
      ) : (
        <span className={`fc-event-custom-content${showsServices ? ' fc-event-custom-content--has-services' : ''}`}>
          <span className="fc-event-custom-content__row">
            <span dir="auto" className="fc-event-custom-content__title">
              {name}
            </span>
            {mark && <span className="fc-event-custom-content__status">{mark}</span>}
            {awaitsDeposit && <span className="fc-event-custom-content__badge">{GRID_COPY.deposit}</span>}
            <span className="fc-event-custom-content__time">{timeText(start, end, fit)}</span>
          </span>
          {showsServices && <span className="fc-event-custom-content__services">{services}</span>}
        </span>
      )}
    </button>
  )
})

interface BlockEventProps extends Box {
  block: WorkingHoursBlockEvent
  fit: Fit
  onClick?: (block: WorkingHoursBlockEvent) => void
}

export function BlockEvent({ block, fit, onClick, ...box }: BlockEventProps) {
  // Block times are bare clock texts, so the first five characters are taken, 09:00 from 09:00:00,
  // where a visit's text starts with the date. These start and end are texts for reading; the
  // minutes that place the button stay in box.
  const [start, end] = [toPersianDigits(block.startTime.slice(0, 5)), toPersianDigits(block.endTime.slice(0, 5))]
  return (
    <button
      type="button"
      className={`${frameClasses(box)} fc-event-block`}
      style={boxStyle(box)}
      data-fit={fit}
      title={`${GRID_COPY.block}، ${GRID_COPY.fromTo(start, end)}`}
      onClick={() => onClick?.(block)}
    >
      {fit === 'sliver' ? (
        <span className="paper-spine">{GRID_COPY.block}</span>
      ) : (
        <span className="fc-event-block-content">
          <span className="fc-event-block-content__title">{GRID_COPY.block}</span>
          <span className="fc-event-block-content__time">{timeText(start, end, fit)}</span>
        </span>
      )}
    </button>
  )
}
