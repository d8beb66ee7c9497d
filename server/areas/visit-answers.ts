// Appointments and orders as the panel reads them: each carries a part of the other.

import { instantToWire } from '@/core/dates/tehran'
import type { CreditApplication } from '@/features/automations/credit-application'
import type { ApiAppointment } from '@/features/calendar/appointment'
import type { Order as OrderAnswer, OrderItem as OrderItemAnswer } from '@/features/orders/order'
import type { Store, Stored } from '../platform/store'
import { type Appointment, appointments } from '../records/appointments'
import { customers } from '../records/customers'
import { depositOf } from '../records/deposits'
import { invoices, liveInvoiceOf } from '../records/invoices'
import { members, personOf } from '../records/members'
import { orderHistories } from '../records/order-histories'
import { type Order, type OrderItem, orders, totalPriceOf, totalsOf } from '../records/orders'
import { payments } from '../records/payments'
import { services } from '../records/services'
import { depositAnswer, depositSummary, invoiceAnswer, paymentAnswer } from './money-answers'
import { wireOrNull } from './wire-times'

/**
 * The stored item is spread first, and the total, the service and the member are added to it. The
 * service is read without a check, so an item must have one; the member may be missing and is then
 * null.
 */
export function itemAnswer(store: Store, item: OrderItem): OrderItemAnswer {
  const { id, name, estimatedDuration } = store.linked(services, item.serviceId)
  const staff = store.get(members, item.staffId)
  return {
    ...item,
    totalPrice: totalPriceOf(item),
    service: { id, name, estimatedDuration },
    staff: staff ? personOf(store, staff) : null,
  }
}

/** Also a deleted one: the visit took place all the same. */
function customerAnswer(store: Store, customerId: string | null) {
  // Only four fields leave here, so whatever else the customer record holds stays out of
  // appointments and orders.
  const customer = store.get(customers, customerId)
  if (!customer) return null
  const { id, firstName, lastName, phone } = customer
  return { id, firstName, lastName, phone }
}

/**
 * An appointment must have its order, which is read without a check, whereas `orderAnswer` allows
 * an order without an appointment.
 */
export function appointmentAnswer(store: Store, appointment: Stored<Appointment>): ApiAppointment {
  const order = store.linked(orders, appointment.orderId)
  const deposit = depositOf(store, order)
  // The spread comes first so that the wire forms replace the raw instants; placed last, it would
  // put the raw ones back. Unit prices become strings here, while `orderAnswer` leaves them as
  // `itemAnswer` gives them.
  return {
    ...appointment,
    createdAt: instantToWire(appointment.createdAt),
    updatedAt: instantToWire(appointment.updatedAt),
    order: {
      id: order.id,
      orderStatus: order.orderStatus,
      customer: customerAnswer(store, order.customerId),
      items: order.items.map((item) => ({ ...itemAnswer(store, item), unitPrice: String(item.unitPrice) })),
    },
    deposit: deposit ? depositSummary(store, deposit) : null,
  }
}

/**
 * Fields are picked by name, so anything more that a credit holds is not sent with the order.
 */
export function creditApplicationOf({ credit }: Order): CreditApplication | null {
  if (!credit) return null
  const { status, title, benefitLabel, discountAmount, reasonCode, autoUseAt } = credit
  return { status, title, benefitLabel, discountAmount, reasonCode, autoUseAt: wireOrNull(autoUseAt) }
}

/**
 * Holds nothing of the order: with `appointmentAnswer` in its place, an order would contain an
 * appointment that contains the order again.
 */
const briefAppointment = ({ id, status, cancelReason, startTime, endTime, notes }: Stored<Appointment>) => ({
  id,
  status,
  cancelReason,
  startTime,
  endTime,
  notes,
})

export function orderAnswer(store: Store, order: Stored<Order>): OrderAnswer {
  // Takes `credit` and `updatedAt` out of what is spread below. The credit returns in its reduced
  // form as `creditApplication`; `updatedAt` is not sent.
  const { credit: _credit, updatedAt: _updatedAt, ...fields } = order
  const appointment = store.get(appointments, order.appointmentId)
  return {
    ...fields,
    ...totalsOf(order),
    items: order.items.map((item) => itemAnswer(store, item)),
    customer: customerAnswer(store, order.customerId),
    appointment: appointment ? briefAppointment(appointment) : null,
    creditApplication: creditApplicationOf(order),
    createdAt: instantToWire(order.createdAt),
  }
}

type Detail = 'invoice' | 'payments' | 'activity' | 'deposit'

/**
 * The live invoice comes first, and without one the last that is listed, so an order whose invoice
 * was withdrawn still shows it. Both the invoice and the payments use this choice, which keeps the
 * two in step.
 */
const invoiceOf = (store: Store, orderId: string) =>
  liveInvoiceOf(store, orderId) ?? store.list(invoices, { orderId }).at(-1)

/**
 * The mapped type demands a reader for each name in `Detail` and ties its result to the field of
 * that name in `OrderAnswer`, so a new detail does not compile until it is read here.
 */
const DETAILS: { [Name in Detail]: (store: Store, order: Stored<Order>) => OrderAnswer[Name] } = {
  invoice(store, { id: orderId }) {
    const invoice = invoiceOf(store, orderId)
    return invoice ? invoiceAnswer(store, invoice) : null
  },
  /** Those of the invoice that is shown beside them: what is owed back of a withdrawn one stands on the deposit. */
  payments: (store, { id: orderId }) =>
    store.list(payments, { invoiceId: invoiceOf(store, orderId)?.id ?? '' }).map((payment) => {
      // `paymentMethod` is sent as `method`, the name it has in the details of an order.
      const { id, status, amount, paymentMethod, paidAt } = paymentAnswer(store, payment)
      return { id, status, amount, method: paymentMethod, paidAt }
    }),
  // `map` builds a new array, so the `reverse` that follows in place does not disturb the stored
  // events. An order without a history gives an empty list.
  activity: (store, { id }) =>
    (store.get(orderHistories, id)?.events ?? []).map((event) => ({ ...event, at: instantToWire(event.at) })).reverse(),
  // The full deposit answer, where an appointment carries only the summary.
  deposit(store, order) {
    const deposit = depositOf(store, order)
    return deposit ? depositAnswer(store, deposit) : null
  },
}

/** What `include` asks for; the history comes newest first. */
export function orderDetails(store: Store, order: Stored<Order>, include: string[]): Pick<OrderAnswer, Detail> {
  // Only the readers asked for are run, and a name that is not among them is ignored: ['invoice',
  // 'other'] yields the invoice alone.
  const asked = Object.entries(DETAILS).filter(([name]) => include.includes(name))
  // A detail that was not asked for has no key at all, while one that was asked for but does not
  // exist, such as a deposit, is null.
  return Object.fromEntries(asked.map(([name, read]) => [name, read(store, order)]))
}
