/*
 * Opens, closes and deletes orders, and carries the effects of each step to the appointment,
 * credit, rewards and messages. `closeOrder` and `quickComplete` differ only in what they demand
 * first; both hand over to `finish`, which does the closing once. Records are passed in as copies,
 * so a step that follows another write has to work from the newest one. Deleting undoes credit and
 * rewards before the records themselves go.
 */
import { instantToWire } from '@/core/dates/tehran'
import { refuse } from '../platform/answers'
import type { Stored } from '../platform/store'
import { appointments } from '../records/appointments'
import { depositOf } from '../records/deposits'
import { invoices, liveInvoiceOf } from '../records/invoices'
import { orderHistories } from '../records/order-histories'
import { nextOrderNumber, type Order, orders } from '../records/orders'
import { type Act, noteEvent } from './act'
import { changeStatus, hasEnded } from './appointments'
import { fire } from './automations'
import { rewardVisit, takeBackRewards } from './credit-rules'
import { releaseCredit, spendCredit } from './order-credit'
import { itemOf, type Line } from './order-items'
import { planInvitation } from './surveys'

const ORDERS_COPY = {
  notPaid: 'برای بستن نوبت، اول همهٔ مبلغ فاکتور را دریافت و ثبت کنید.',
  cancelled: 'این نوبت لغو شده است و بسته نمی‌شود.',
  notEnded: 'وقت این نوبت هنوز تمام نشده است.',
  withoutAppointment: 'این سفارش نوبت ندارد.',
  mismatch: 'اطلاعات این نوبت با سفارشش نمی‌خواند.',
  hasMoney: 'نوبتی که فاکتور، بیعانه یا اعتبار مصرف‌شده دارد حذف نمی‌شود.',
}

type Sale = Pick<Order, 'workspaceId' | 'customerId'> & { lines: Line[]; notes?: string; id?: string }

/** An order for somebody who came without an appointment. */
export function openSale(act: Act, { lines, notes = '', ...sale }: Sale) {
  // The caller's fields are spread first, so the fixed ones below win. An `id` given in the sale
  // is carried into the record.
  const order = act.store.put(orders, {
    ...sale,
    orderNumber: nextOrderNumber(act.store, sale.workspaceId),
    appointmentId: null,
    orderStatus: 'in_progress',
    isOpen: true,
    notes,
    items: lines.map(itemOf),
    createdAt: act.now,
  })
  noteEvent(act, order, 'order', 'created')
  return order
}

export function changeOrderNotes(act: Act, order: Stored<Order>, notes: string) {
  // Unchanged notes leave no event and cause no write.
  if (notes === order.notes) return order
  noteEvent(act, order, 'order', 'updated')
  return act.store.put(orders, { ...order, notes })
}

function requireNotCancelled({ orderStatus }: Order) {
  if (orderStatus === 'cancelled') refuse(409, 'APPOINTMENT_STATUS_TRANSITION_INVALID', ORDERS_COPY.cancelled)
}

/** Both ways of closing end here. A closed order stays as it is, so a repeated request does no harm. */
function finish(act: Act, order: Stored<Order>) {
  const { store } = act
  // This also keeps rewards, the thank-you message and the survey from going out twice.
  if (!order.isOpen) return order
  const appointment = store.get(appointments, order.appointmentId)
  if (appointment) changeStatus(act, appointment, { status: 'completed' })
  // The order is read again because `order` was fetched before the status change and may be out of
  // date.
  const settled = spendCredit(act, store.linked(orders, order.id))
  noteEvent(act, order, 'order', 'closed')
  // Building on `settled` matters: it holds the credit as spent, and spreading `order` would write
  // back the held one.
  const closed = store.put(orders, { ...settled, orderStatus: 'completed', isOpen: false })
  rewardVisit(act, closed)
  // A sale without a customer has nobody to thank.
  if (closed.customerId) fire(act, closed.workspaceId, 'visit_thanks_sms', { customerId: closed.customerId })
  planInvitation(act, closed)
  return closed
}

/**
 * An order with no live invoice counts as unpaid, even if its total is zero.
 */
const isPaid = ({ store }: Act, order: Stored<Order>) => liveInvoiceOf(store, order.id)?.status === 'PAID'

export function closeOrder(act: Act, order: Stored<Order>) {
  requireNotCancelled(order)
  // An order already closed skips the payment check and comes back unchanged from `finish`.
  if (order.isOpen && !isPaid(act, order)) refuse(409, 'ORDER_NOT_PAID', ORDERS_COPY.notPaid)
  return finish(act, order)
}

/**
 * Closes a visit whose time is over without asking about the money: it issues and pays no invoice. A visit that is
 * paid may end early, and the order view offers that.
 */
export function quickComplete(act: Act, order: Stored<Order>) {
  const appointment = act.store.get(appointments, order.appointmentId)
  if (!appointment) refuse(409, 'ORDER_WITHOUT_APPOINTMENT', ORDERS_COPY.withoutAppointment)
  // The link must hold from both sides, since `finish` completes the appointment along with the
  // order.
  if (appointment.orderId !== order.id) refuse(409, 'ORDER_APPOINTMENT_MISMATCH', ORDERS_COPY.mismatch)
  requireNotCancelled(order)
  // Either an ended visit or a paid invoice is enough. A visit until 15:00 can't be closed unpaid
  // at 14:30, but can be once it has ended.
  if (order.isOpen && !hasEnded(appointment, instantToWire(act.now)) && !isPaid(act, order))
    refuse(409, 'APPOINTMENT_NOT_ENDED', ORDERS_COPY.notEnded)
  return finish(act, order)
}

/** Takes back an order that was written by mistake, with its appointment. Where money is involved it has to stay. */
export function deleteOrder(act: Act, order: Stored<Order>) {
  const { store } = act
  // Any invoice blocks deletion, not just the live one. A credit that is merely held does not, as
  // it can be given back.
  if (
    store.list(invoices, { orderId: order.id }).length > 0 ||
    depositOf(store, order) ||
    order.credit?.status === 'used'
  )
    refuse(409, 'ORDER_HAS_MONEY', ORDERS_COPY.hasMoney)
  // This must come before the removals: releasing a credit reprices the order and stores it again,
  // which would bring a removed order back.
  releaseCredit(act, order)
  takeBackRewards(act, order)
  if (order.appointmentId) store.remove(appointments, order.appointmentId)
  store.remove(orderHistories, order.id)
  store.remove(orders, order.id)
}
