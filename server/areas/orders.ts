import { z } from 'zod'
import { instantToWire } from '@/core/dates/tehran'
import { toEnglishDigits } from '@/core/digits'
import { APPOINTMENT_STATUSES } from '@/features/calendar/appointment-status'
import { ok, paginate } from '../platform/answers'
import { dayField, flagField, pageFields } from '../platform/input'
import { type Area, route } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import { type Appointment, appointments } from '../records/appointments'
import { type Customer, customers } from '../records/customers'
import { members, personOf } from '../records/members'
import { type Order, type OrderItem, orders, totalPriceOf, totalsOf } from '../records/orders'
import { services } from '../records/services'
import { matchesSearch } from './customer-search'

const listQuery = z.object({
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
  ...pageFields(20),
})

type ListQuery = z.output<typeof listQuery>

interface Visit {
  order: Stored<Order>
  appointment?: Stored<Appointment>
  /** Also a deleted one: the visit took place all the same. */
  customer?: Stored<Customer>
}

const visitOf = (store: Store, order: Stored<Order>): Visit => ({
  order,
  appointment: store.get(appointments, order.appointmentId),
  customer: store.get(customers, order.customerId),
})

const madeAt = ({ order }: Visit) => instantToWire(order.createdAt)

/** A walk-in sale takes place when it is written. */
const startOf = (visit: Visit) => visit.appointment?.startTime ?? madeAt(visit)

/** The history's filters do not overlap: somebody who did not come is not among the cancellations. */
const stageOf = ({ order, appointment }: Visit) =>
  appointment?.cancelReason === 'no_show' ? 'no_show' : order.orderStatus

const isUnclosed = ({ order, appointment }: Visit, now: string) =>
  order.isOpen && appointment !== undefined && appointment.endTime < now

function isBetweenDays(visit: Visit, timeOf: typeof startOf, from?: string, to?: string) {
  if (!from && !to) return true
  const day = timeOf(visit).slice(0, 10)
  return (!from || day >= from) && (!to || day <= to)
}

function textMatcher(text = '') {
  const matchesCustomer = matchesSearch(text)
  const orderNumber = toEnglishDigits(text).trim()
  return ({ order, customer }: Visit) =>
    order.orderNumber.includes(orderNumber) || (customer !== undefined && matchesCustomer(customer))
}

function findVisits(store: Store, workspaceId: string, query: ListQuery, now: string) {
  const { customerId, orderNumber, status: orderStatus, isOpen } = query
  const visits = store
    .list(orders, { workspaceId, customerId, orderNumber, orderStatus, isOpen })
    .map((order) => visitOf(store, order))
    .filter(textMatcher(query.q ?? query.search))
    .filter(
      (visit) =>
        (!query.stage || stageOf(visit) === query.stage) &&
        !(query.excludeUnclosed && isUnclosed(visit, now)) &&
        isBetweenDays(visit, madeAt, query.startDate, query.endDate) &&
        isBetweenDays(visit, startOf, query.appointmentFrom, query.appointmentTo),
    )
  // The store gives them in the order of making.
  if (query.sortBy === 'appointmentStart') visits.sort((a, b) => startOf(a).localeCompare(startOf(b)))
  return query.sortOrder === 'asc' ? visits : visits.reverse()
}

function itemAnswerOf(store: Store, item: OrderItem) {
  const service = store.get(services, item.serviceId)
  const staff = store.get(members, item.staffId)
  return {
    ...item,
    totalPrice: totalPriceOf(item),
    service: service && { id: service.id, name: service.name, estimatedDuration: service.estimatedDuration },
    staff: staff ? personOf(store, staff) : null,
  }
}

function appointmentAnswerOf({ id, status, cancelReason, startTime, endTime, notes }: Stored<Appointment>) {
  return { id, status, cancelReason, startTime, endTime, notes }
}

function answerOf(store: Store, { order, appointment, customer }: Visit) {
  return {
    ...order,
    ...totalsOf(order),
    items: order.items.map((item) => itemAnswerOf(store, item)),
    customer: customer && {
      id: customer.id,
      firstName: customer.firstName,
      lastName: customer.lastName,
      phone: customer.phone,
    },
    appointment: appointment ? appointmentAnswerOf(appointment) : null,
    createdAt: instantToWire(order.createdAt),
    updatedAt: instantToWire(order.updatedAt),
  }
}

export const ordersArea: Area = {
  routes: [
    route('GET /orders', { need: 'member', query: listQuery }, ({ store, now, workspace, query }) => {
      const { items, pagination } = paginate(findVisits(store, workspace.id, query, instantToWire(now)), query)
      return ok(
        items.map((visit) => answerOf(store, visit)),
        pagination,
      )
    }),

    route('GET /orders/:id', { need: 'member', record: orders }, ({ store, workspace, record }) =>
      ok({ ...answerOf(store, visitOf(store, record)), workspace: { name: workspace.name } }),
    ),
  ],
}
