/*
 * Lets a customer book for herself under the business's rules. bookOnline first runs the rules
 * that concern the page, the services, the notice and the caps, then her no-show record, then
 * looks for a free member for each service. Only after that does it write: the booking, a deposit
 * request if one is due, and the notice to the team. Times are wire strings that are compared as
 * text, so the code relies on their sorting in time order.
 */
import { instantToWire, instantToWireDay, wireToInstant } from '@/core/dates/tehran'
import { refuse } from '../platform/answers'
import { DAY, MINUTE } from '../platform/clock'
import type { Store, Stored } from '../platform/store'
import { fullNameOf } from '../records/accounts'
import { type Appointment, appointments } from '../records/appointments'
import { bookingRulesOf } from '../records/booking-rules'
import type { Customer } from '../records/customers'
import type { Member } from '../records/members'
import { onlinePageOf } from '../records/online-pages'
import { orders, priceOfItems } from '../records/orders'
import { type Service, services } from '../records/services'
import { workspaces } from '../records/workspaces'
import type { Act } from './act'
import { type Booking, book } from './appointments'
import { clashingVisits, freePerformers, overlaps, type Span, shiftAround, spanOn } from './availability'
import { depositTermsOf, requestDeposit } from './deposits'
import { endOfServices, itemOf } from './order-items'
import { announceOnlineBooking } from './team-notices'

const ONLINE_COPY = {
  blocked: 'برای گرفتن نوبت با مجموعه تماس بگیرید.',
  noPage: 'صفحهٔ این مجموعه نمایش داده نمی‌شود.',
  notOffered: 'این خدمت نوبت آنلاین ندارد.',
  tooSoon: 'این وقت زودتر از آن است که بشود آنلاین گرفت.',
  tooFar: 'نوبت‌های این روز هنوز باز نشده است.',
  dayFull: 'نوبت‌های آنلاین این روز پر شده است.',
  tooManyOpen: 'تا نوبت‌های پیش رویتان نگذشته، نوبت تازه نمی‌شود گرفت.',
  notFree: 'این وقت دیگر خالی نیست. وقت دیگری انتخاب کنید.',
}

export const customerAct = (store: Store, now: number, customer: Customer): Act => ({
  store,
  now,
  actor: { kind: 'customer', name: fullNameOf(customer) },
})

/**
 * One completed visit is enough to count as a returning customer, whether it was booked online or
 * not.
 */
const hasBeenServed = (store: Store, { id: customerId }: Stored<Customer>) =>
  store.list(appointments, { customerId, status: 'completed' }).length > 0

/** What the no-show rule says about her, if anything. It looks back a year. */
function penaltyOf({ store, now }: Act, { id: customerId, workspaceId }: Stored<Customer>) {
  const { noShowThreshold, noShowAction } = bookingRulesOf(store, workspaceId)
  const since = instantToWire(now - 365 * DAY)
  const missed = store.list(appointments, { customerId, cancelReason: 'no_show' })
  const count = missed.filter(({ startTime }) => startTime >= since).length
  // A threshold of null switches the rule off. With a threshold of 2, the second no-show within
  // the year already brings the action.
  return noShowThreshold !== null && count >= noShowThreshold ? noShowAction : null
}

/** A service's own notice holds over the business's. */
export function earliestOnlineStart(store: Store, { workspaceId, minNoticeMinutes }: Service, now: number) {
  // A service notice of 0 is a real value and holds; only a missing one falls back to the
  // business's rule.
  return instantToWire(now + (minNoticeMinutes ?? bookingRulesOf(store, workspaceId).minNoticeMinutes) * MINUTE)
}

const minutesBetween = (from: string, until: string) =>
  ((wireToInstant(until) ?? 0) - (wireToInstant(from) ?? 0)) / MINUTE

/** What a visit with these services keeps free after it. The business's own pause is for online bookings only. */
function pauseAfter(store: Store, served: Service[], isOnline = false) {
  const pauses = served.map(
    ({ workspaceId, bufferAfterMinutes }) =>
      bufferAfterMinutes ?? (isOnline ? bookingRulesOf(store, workspaceId).bufferMinutes : 0),
  )
  // The longest pause wins, they are not added up: services with 10 and 15 minutes keep 15 free.
  return Math.max(...pauses)
}

/** Whether the pauses that the rules ask for stay free, and no longer gap is left to the nearest visit of the shift. */
function fitsAmongVisits(store: Store, member: Stored<Member>, service: Service, span: Span) {
  // Minutes left between the span and a visit once the pause is taken off; below zero, the pause
  // would be cut into. The earlier of the two sets the pause: the wanted service if it comes
  // first, otherwise the services of the existing visit.
  const gapTo = (visit: Appointment) => {
    if (span.startTime <= visit.startTime)
      return minutesBetween(span.endTime, visit.startTime) - pauseAfter(store, [service], true)
    const served = store.linked(orders, visit.orderId).items.map(({ serviceId }) => store.linked(services, serviceId))
    return minutesBetween(visit.endTime, span.startTime) - pauseAfter(store, served, visit.isOnline)
  }
  // Takes in the member's visits of the whole day, since the nearest one may lie well outside the
  // span.
  const visits = clashingVisits(store, service.workspaceId, spanOn(span.startTime.slice(0, 10)), [member.id])
  // After a visit that ends at 10:00 with a 15 minute pause, a start at 10:10 gives -5 and fails,
  // while 10:15 gives 0 and fits.
  if (visits.some((visit) => gapTo(visit) < 0)) return false

  // Less than a step is left wherever a visit does not end on one.
  const { maxGapMinutes, slotStepMinutes } = bookingRulesOf(store, service.workspaceId)
  // With no maximum set, any gap will do. With a maximum of 10 and steps of 15, the limit becomes
  // 14, because the next step after a visit's end can be up to 14 minutes away.
  const longestGap = Math.max(maxGapMinutes ?? Infinity, slotStepMinutes - 1)
  const shift = shiftAround(store, member, span) ?? span
  const ofShift = visits.filter((visit) => overlaps(visit, shift))
  // The first visit of a shift has no neighbour to be close to and may lie anywhere. After that,
  // one visit near enough, before or after, is sufficient.
  return ofShift.length === 0 || ofShift.some((visit) => gapTo(visit) <= longestGap)
}

/** The first who is free then and takes online bookings of this customer. */
export function onlineMemberFor(store: Store, customer: Stored<Customer>, service: Stored<Service>, span: Span) {
  const isReturning = hasBeenServed(store, customer)
  return freePerformers(store, service, span).find(
    (member) =>
      member.onlineBookable &&
      (isReturning || member.onlineAudience === 'all') &&
      fitsAmongVisits(store, member, service, span),
  )
}

type Wish = Pick<Booking, 'customer' | 'startTime' | 'lines' | 'notes'>

/** Refuses what the public page would not have offered her. The caps count online bookings only. */
function keepOnlineRules({ store, now }: Act, { customer, startTime, lines }: Wish) {
  const { workspaceId } = customer
  const rules = bookingRulesOf(store, workspaceId)
  const { onlineAudience, dailyOnlineCap, maxOpenPerCustomer } = rules
  if (onlinePageOf(store, workspaceId)?.status !== 'active') refuse(409, 'ONLINE_PAGE_INACTIVE', ONLINE_COPY.noPage)
  // A page for returning customers turns away anyone without a completed visit; a single member's
  // audience is checked later, in onlineMemberFor.
  if (onlineAudience === 'closed' || (onlineAudience === 'returning' && !hasBeenServed(store, customer))) {
    refuse(409, 'ONLINE_BOOKING_CLOSED', ONLINE_COPY.blocked)
  }
  // Every service must pass, so the one with the longest notice decides how early the visit may
  // start.
  for (const { service } of lines) {
    if (!service.isActive || !service.onlineBookable) refuse(409, 'SERVICE_NOT_ONLINE', ONLINE_COPY.notOffered)
    if (startTime < earliestOnlineStart(store, service, now)) refuse(409, 'BOOKING_TOO_SOON', ONLINE_COPY.tooSoon)
  }
  const day = startTime.slice(0, 10)
  // Whole days are compared, so on the last day of the horizon any hour can be booked.
  if (day > instantToWireDay(now + rules.horizonDays * DAY)) refuse(409, 'BOOKING_TOO_FAR', ONLINE_COPY.tooFar)

  // Cancelled visits free their place under both caps; pending requests take one up.
  const kept = store.list(appointments, { workspaceId, isOnline: true }).filter(({ status }) => status !== 'cancelled')
  const onThatDay = kept.filter((visit) => visit.startTime.startsWith(day))
  const hersAhead = kept.filter((visit) => visit.customerId === customer.id && visit.startTime > instantToWire(now))
  // A cap of null means no limit. With a cap of 5, the fifth visit still goes through and the
  // sixth is refused.
  if (onThatDay.length >= (dailyOnlineCap ?? Infinity)) refuse(409, 'DAILY_CAP_REACHED', ONLINE_COPY.dayFull)
  if (hersAhead.length >= (maxOpenPerCustomer ?? Infinity)) refuse(409, 'TOO_MANY_OPEN', ONLINE_COPY.tooManyOpen)
}

/** A customer books by herself: the approval mode and the deposit policy decide whether it is a request. */
export function bookOnline(act: Act, wish: Wish) {
  keepOnlineRules(act, wish)
  const { store } = act
  const { customer, startTime, lines } = wish
  const isReturning = hasBeenServed(store, customer)
  const penalty = penaltyOf(act, customer)
  if (customer.onlineBookingBlocked || penalty === 'block') refuse(409, 'ONLINE_BOOKING_BLOCKED', ONLINE_COPY.blocked)

  const items = lines.map(itemOf)
  const span = { startTime, endTime: endOfServices(startTime, items) ?? startTime }
  // Each service is matched on the span of the whole visit, not on its own part of it. One service
  // without a member refuses the entire booking, before anything is stored.
  const staffed = lines.map((line) => {
    const member = onlineMemberFor(store, customer, line.service, span)
    return { ...line, staffId: member?.id ?? refuse(409, 'TIME_NOT_FREE', ONLINE_COPY.notFree) }
  })
  const terms = depositTermsOf(act, customer.workspaceId, priceOfItems(items))
  // Unless the policy covers everybody, a deposit is asked of newcomers and of those whose
  // no-shows call for one. Without terms there is none, even if the penalty is a deposit.
  const needsDeposit = terms && (terms.settings.appliesTo === 'all' || !isReturning || penalty === 'deposit')
  const { bookingApproval } = store.linked(workspaces, customer.workspaceId)
  const isTrusted = bookingApproval === 'always_auto' || (bookingApproval === 'returning_auto' && isReturning)
  // A due deposit or an approval penalty overrides automatic approval. A booking that waits for
  // its deposit becomes booked in verifyProof.
  const status = isTrusted && !needsDeposit && penalty !== 'approval' ? 'booked' : 'pending'

  const appointment = book(act, { ...wish, ...span, lines: staffed, status })
  // The deposit hangs on the order, which exists only once the visit is booked. requestDeposit
  // works out the terms again from the stored order's total.
  if (needsDeposit) requestDeposit(act, store.linked(orders, appointment.orderId))
  announceOnlineBooking(act, appointment)
  return appointment
}
