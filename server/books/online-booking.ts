import { instantToWire, wireToInstant } from '@/core/dates/tehran'
import { refuse } from '../platform/answers'
import { MINUTE } from '../platform/clock'
import type { Store, Stored } from '../platform/store'
import { fullNameOf } from '../records/accounts'
import { appointments } from '../records/appointments'
import { bookingRulesOf } from '../records/booking-rules'
import type { Customer } from '../records/customers'
import { orders } from '../records/orders'
import { workspaces } from '../records/workspaces'
import type { Act } from './act'
import { type Booking, book } from './appointments'
import { depositTermsOf, requestDeposit } from './deposits'
import type { Line } from './order-items'
import { announceOnlineBooking } from './team-notices'

const ONLINE_COPY = { blocked: 'برای گرفتن نوبت با مجموعه تماس بگیرید.' }

export const customerAct = (store: Store, now: number, customer: Customer): Act => ({
  store,
  now,
  actor: { kind: 'customer', name: fullNameOf(customer) },
})

/** Whether she has been served here before, and what the no-show rule says about her, if anything. */
function standingOf(store: Store, { id: customerId, workspaceId }: Stored<Customer>) {
  const visits = store.list(appointments, { customerId })
  const { noShowThreshold, noShowAction } = bookingRulesOf(store, workspaceId)
  const noShows = visits.filter(({ cancelReason }) => cancelReason === 'no_show').length
  return {
    isReturning: visits.some(({ status }) => status === 'completed'),
    penalty: noShowThreshold !== null && noShows >= noShowThreshold ? noShowAction : null,
  }
}

const endOfLines = (startTime: string, lines: Line[]) =>
  instantToWire(
    lines.reduce(
      (end, { service, duration = service.estimatedDuration }) => end + duration * MINUTE,
      wireToInstant(startTime) ?? 0,
    ),
  )

/** A customer books by herself: the approval mode and the deposit policy decide whether it is a request. */
export function bookOnline(act: Act, wish: Pick<Booking, 'customer' | 'startTime' | 'lines' | 'notes'>) {
  const { store } = act
  const { customer, startTime, lines } = wish
  const { isReturning, penalty } = standingOf(store, customer)
  if (customer.onlineBookingBlocked || penalty === 'block') refuse(409, 'ONLINE_BOOKING_BLOCKED', ONLINE_COPY.blocked)

  const price = lines.reduce((sum, { service }) => sum + service.estimatedPrice, 0)
  const terms = depositTermsOf(act, customer.workspaceId, price)
  const needsDeposit = terms && (terms.settings.appliesTo === 'all' || !isReturning || penalty === 'deposit')
  const { bookingApproval } = store.linked(workspaces, customer.workspaceId)
  const isTrusted = bookingApproval === 'always_auto' || (bookingApproval === 'returning_auto' && isReturning)
  const status = isTrusted && !needsDeposit && penalty !== 'approval' ? 'booked' : 'pending'

  const appointment = book(act, { ...wish, endTime: endOfLines(startTime, lines), status })
  if (needsDeposit) requestDeposit(act, store.linked(orders, appointment.orderId))
  announceOnlineBooking(act, appointment)
  return appointment
}
