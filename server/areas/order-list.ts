// Finding orders: the filters of the orders page, and the visits that were left open.

import { z } from 'zod'
import { instantToWire } from '@/core/dates/tehran'
import { APPOINTMENT_STATUSES } from '@/features/calendar/appointment-status'
import { hasEnded } from '../books/appointments'
import { dayField, flagField, pageFields } from '../platform/input'
import type { Store, Stored } from '../platform/store'
import { type Appointment, appointments, byStart } from '../records/appointments'
import { type Order, orders } from '../records/orders'
import { numberOrCustomerMatcher } from './customer-search'
import { isBetweenDays, stampsBetweenDays } from './wire-times'

export const orderListQuery = z.object({
  customerId: z.string().optional(),
  orderNumber: z.string().optional(),
  status: z.enum(APPOINTMENT_STATUSES).optional(),
  isOpen: flagField.optional(),
  stage: z.enum(['completed', 'cancelled', 'no_show']).optional(),
  search: z.string().optional(),
  q: z.string().optional(),
  /** These two bound the day on which the order was made. */
  startDate: dayField.optional(),
  endDate: dayField.optional(),
  appointmentFrom: dayField.optional(),
  appointmentTo: dayField.optional(),
  excludeUnclosed: flagField.default(false),
  sortBy: z.enum(['appointmentStart', 'createdAt']).default('appointmentStart'),
  sortOrder: z.enum(['asc', 'desc']).default('desc'),
  /** Details of each order, as for a single one. */
  include: z.string().optional(),
  ...pageFields(20),
})

interface Visit {
  id: string
  /** A walk-in sale takes place when it is written. */
  startTime: string
  order: Stored<Order>
  appointment?: Stored<Appointment>
}

function visitOf(store: Store, order: Stored<Order>): Visit {
  const appointment = store.get(appointments, order.appointmentId)
  return { id: order.id, startTime: appointment?.startTime ?? instantToWire(order.createdAt), order, appointment }
}

/** The history's filters do not overlap: somebody who did not come is not among the cancellations. */
const stageOf = ({ order, appointment }: Visit) =>
  appointment?.cancelReason === 'no_show' ? 'no_show' : order.orderStatus

const isUnclosed = ({ order, appointment }: Visit, nowWire: string) =>
  order.isOpen && appointment !== undefined && appointment.status !== 'cancelled' && hasEnded(appointment, nowWire)

export function findOrders(store: Store, workspaceId: string, query: z.output<typeof orderListQuery>, now: number) {
  const { customerId, orderNumber, status: orderStatus, isOpen } = query
  const nowWire = instantToWire(now)
  const isMadeInRange = stampsBetweenDays(query.startDate, query.endDate)
  const isSearched = numberOrCustomerMatcher(store, workspaceId, query.q ?? query.search)
  const visits = store
    .list(orders, { customerId, orderNumber, orderStatus, isOpen, workspaceId })
    .filter((order) => isMadeInRange(order.createdAt) && isSearched(order.orderNumber, order.customerId))
    .map((order) => visitOf(store, order))
    .filter(
      (visit) =>
        (!query.stage || stageOf(visit) === query.stage) &&
        !(query.excludeUnclosed && isUnclosed(visit, nowWire)) &&
        isBetweenDays(visit.startTime, query.appointmentFrom, query.appointmentTo),
    )
  // The store gives them in the order of making.
  if (query.sortBy === 'appointmentStart') visits.sort(byStart)
  if (query.sortOrder === 'desc') visits.reverse()
  return visits.map(({ order }) => order)
}

/** Open orders whose visit is over, the latest first. */
export function unclosedOrders(store: Store, workspaceId: string, now: number) {
  const nowWire = instantToWire(now)
  return store
    .list(orders, { isOpen: true, workspaceId })
    .map((order) => visitOf(store, order))
    .filter((visit) => isUnclosed(visit, nowWire))
    .sort((a, b) => byStart(b, a))
    .map(({ order }) => order)
}
