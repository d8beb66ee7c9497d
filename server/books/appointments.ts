import { instantToWire } from '@/core/dates/tehran'
import type { AppointmentStatus, CancelReason } from '@/features/calendar/appointment-status'
import { isDepositBlockingConfirm } from '@/features/payments/deposit'
import { refuse } from '../platform/answers'
import { MINUTE } from '../platform/clock'
import { newId } from '../platform/ids'
import type { Stored } from '../platform/store'
import { type Appointment, appointments } from '../records/appointments'
import { bookingRulesOf, ruleSetOf } from '../records/booking-rules'
import type { Customer } from '../records/customers'
import { depositOf } from '../records/deposits'
import { nextOrderNumber, type Order, orders } from '../records/orders'
import { type Act, noteEvent } from './act'
import { clashingVisits, firstFreeMember, overlaps, type Span } from './availability'
import { compensateCancellation } from './credit-rules'
import { textCustomer } from './customer-texts'
import { applyDeposit, clearDepositForConfirming, unwindMoney } from './deposits'
import { attachCredit, type CreditChoice, releaseCredit, reprice } from './order-credit'
import { itemOf, type Line, leastEndOf, spansOf } from './order-items'
import { offerFreedTime } from './waitlist'

const APPOINTMENTS_COPY = {
  endBeforeStart: 'پایان نوبت باید بعد از شروع آن باشد.',
  timeTaken: 'این زمان در این فاصله به نوبت دیگری داده شده است.',
  badTransition: 'وضعیت این نوبت عوض شده است و این کار دیگر روی آن انجام نمی‌شود.',
  locked: 'زمان نوبتِ انجام‌شده یا لغوشده عوض نمی‌شود.',
}

/** Nobody has to mark the arrival: a visit may be completed straight from booked. */
const NEXT_STATUSES: Record<AppointmentStatus, AppointmentStatus[]> = {
  pending: ['booked', 'cancelled'],
  booked: ['in_progress', 'completed', 'cancelled'],
  in_progress: ['completed', 'cancelled'],
  completed: [],
  cancelled: [],
}

export interface Booking extends Span {
  customer: Stored<Customer>
  /** A line without a member goes to the first who is free. */
  lines: Line[]
  notes?: string
  /** Booked unless it is a customer's request. */
  status?: 'pending' | 'booked'
  credit?: CreditChoice
  sendNotif?: boolean
  /** Visits may overlap, unless the one who books could not see the calendar as it is now. */
  mustBeFree?: boolean
  ids?: { appointmentId: string; orderId: string }
}

export interface StatusChange {
  status: AppointmentStatus
  cancelReason?: CancelReason | null
  sendNotif?: boolean
  waiveDeposit?: boolean
}

function requireSpan({ startTime, endTime }: Span) {
  if (endTime <= startTime) refuse(400, 'INVALID_TIME_RANGE', APPOINTMENTS_COPY.endBeforeStart)
}

export const hasEnded = ({ endTime }: Span, nowWire: string) => endTime < nowWire

/** Not of a visit that is only written down afterwards, or was booked on a phone that had no network for days. */
function confirmToCustomer(act: Act, appointment: Stored<Appointment>, order: Stored<Order>) {
  if (!hasEnded(appointment, instantToWire(act.now))) textCustomer(act, order, 'confirmed')
}

/** Makes the appointment and its order in one step. */
export function book(act: Act, booking: Booking) {
  const { store, now } = act
  const { customer, startTime, endTime, notes = '', status = 'booked', sendNotif = true } = booking
  const { appointmentId, orderId } = booking.ids ?? { appointmentId: newId(), orderId: newId() }
  const { workspaceId } = customer
  requireSpan(booking)

  const spans = spansOf(startTime, booking.lines.map(itemOf))
  const items = booking.lines.map((line, index) =>
    itemOf({ ...line, staffId: line.staffId ?? firstFreeMember(store, line.service, spans[index] ?? booking)?.id }),
  )
  if (booking.mustBeFree) {
    const staffIds = items.map(({ staffId }) => staffId)
    const clashes = clashingVisits(store, workspaceId, booking, staffIds)
    const conflicts = clashes.map((visit) => ({ startTime: visit.startTime, endTime: visit.endTime }))
    if (conflicts.length > 0) refuse(409, 'APPOINTMENT_TIME_CONFLICT', APPOINTMENTS_COPY.timeTaken, { conflicts })
  }

  const shared = { workspaceId, customerId: customer.id, createdAt: now }
  const appointment = store.put(appointments, {
    ...shared,
    id: appointmentId,
    orderId,
    startTime,
    endTime,
    status,
    cancelReason: null,
    notes,
    isOnline: act.actor.kind === 'customer',
  })
  const order = store.put(orders, {
    ...shared,
    id: orderId,
    orderNumber: nextOrderNumber(store, workspaceId),
    appointmentId,
    orderStatus: status,
    isOpen: true,
    notes: '',
    items,
  })
  noteEvent(act, order, 'appointment', 'created')
  if (booking.credit) attachCredit(act, order, booking.credit)
  if (status === 'booked' && sendNotif) confirmToCustomer(act, appointment, order)
  return appointment
}

export function reschedule(act: Act, appointment: Stored<Appointment>, span: Span, sendNotif = true) {
  const { store } = act
  const { startTime } = span
  const order = store.linked(orders, appointment.orderId)
  // Whoever moves it may not have heard yet of a service that was added.
  const leastEnd = leastEndOf(act, startTime, order.items)
  const endTime = leastEnd && span.endTime < leastEnd ? leastEnd : span.endTime
  if (startTime === appointment.startTime && [span.endTime, endTime].includes(appointment.endTime)) return appointment
  if (NEXT_STATUSES[appointment.status].length === 0) refuse(409, 'APPOINTMENT_LOCKED', APPOINTMENTS_COPY.locked)
  requireSpan(span)

  const moved = store.put(appointments, { ...appointment, startTime, endTime })
  noteEvent(act, order, 'appointment', 'rescheduled', { from: appointment.startTime, to: startTime })
  // A credit may hold on some weekdays only.
  reprice(act, order)
  if (sendNotif) textCustomer(act, order, 'rescheduled')
  if (!overlaps(moved, appointment)) offerFreedTime(act, appointment)
  return moved
}

export function changeAppointmentNotes(act: Act, appointment: Stored<Appointment>, notes: string) {
  if (notes === appointment.notes) return appointment
  noteEvent(act, act.store.linked(orders, appointment.orderId), 'appointment', 'updated')
  return act.store.put(appointments, { ...appointment, notes })
}

function cancel(act: Act, appointment: Stored<Appointment>, { cancelReason: given, sendNotif = true }: StatusChange) {
  const { store } = act
  const cancelReason = given ?? 'by_business'
  const open = store.linked(orders, appointment.orderId)
  noteEvent(act, open, 'appointment', 'cancelled', { from: appointment.status, cancelReason })
  // The credit goes first: giving it back reprices the order's live invoice, which must not be the fee's by then.
  const order = store.put(orders, { ...releaseCredit(act, open), orderStatus: 'cancelled', isOpen: false })
  unwindMoney(act, order, cancelReason, appointment.startTime)
  if (sendNotif) textCustomer(act, order, 'cancelled')
  if (cancelReason === 'by_business' && appointment.status === 'booked') compensateCancellation(act, appointment)
  const cancelled = store.put(appointments, { ...appointment, status: 'cancelled', cancelReason })
  offerFreedTime(act, appointment)
  return cancelled
}

/**
 * A colleague has confirmed the request meanwhile, received the customer, or moved her visit to a later time. What the
 * business books on a phone without a network is a request there, and can be rejected before it arrives here as booked.
 */
const isOutdated = ({ cancelReason }: StatusChange, { status, startTime, isOnline }: Appointment, nowWire: string) =>
  (cancelReason === 'rejected' && isOnline && status !== 'pending') ||
  (cancelReason === 'no_show' && (status !== 'booked' || startTime > nowWire))

/** Every move of a visit's status, with what it does to order, deposit, invoice and credit. */
export function changeStatus(act: Act, appointment: Stored<Appointment>, change: StatusChange) {
  const { store, now } = act
  const { status: from } = appointment
  const { status: to, sendNotif = true, waiveDeposit = false } = change
  // Closing takes several requests, and is begun again when one of their answers was lost.
  if (from === 'completed' && to === 'completed') return appointment
  // A request that nobody answered may have been served all the same.
  const wasServed = from === 'pending' && to === 'completed' && hasEnded(appointment, instantToWire(now))
  if (isOutdated(change, appointment, instantToWire(now)) || (!NEXT_STATUSES[from].includes(to) && !wasServed))
    refuse(409, 'APPOINTMENT_STATUS_TRANSITION_INVALID', APPOINTMENTS_COPY.badTransition, { from, to })
  if (to === 'cancelled') return cancel(act, appointment, change)

  const order = store.put(orders, { ...store.linked(orders, appointment.orderId), orderStatus: to })
  if (to === 'booked') clearDepositForConfirming(act, order, waiveDeposit)
  noteEvent(act, order, 'appointment', 'status_changed', { from, to })
  if (to === 'completed') applyDeposit(act, order)
  if (to === 'booked' && sendNotif) confirmToCustomer(act, appointment, order)
  return store.put(appointments, { ...appointment, status: to })
}

/** A request that waits for its deposit has the deposit's window in place of the approval time-out. */
export function expireRequests(act: Act, workspaceId: string) {
  const { store } = act
  const { approvalTimeoutMinutes } = bookingRulesOf(store, workspaceId)
  if (approvalTimeoutMinutes === null) return
  const timeoutSince = ruleSetOf(store, workspaceId)?.timeoutSince ?? 0
  for (const request of store.list(appointments, { status: 'pending', workspaceId })) {
    const dueAt = Math.max(request.createdAt, timeoutSince) + approvalTimeoutMinutes * MINUTE
    if (dueAt > act.now || isDepositBlockingConfirm(depositOf(store, { id: request.orderId, workspaceId })?.status))
      continue
    changeStatus({ ...act, now: dueAt }, request, { status: 'cancelled', cancelReason: 'expired' })
  }
}
