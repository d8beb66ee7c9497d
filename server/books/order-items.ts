import { instantToWire, wireToInstant } from '@/core/dates/tehran'
import { refuse } from '../platform/answers'
import { MINUTE } from '../platform/clock'
import { newId } from '../platform/ids'
import type { Stored } from '../platform/store'
import { appointments } from '../records/appointments'
import type { Order, OrderItem } from '../records/orders'
import type { Service } from '../records/services'
import { type Act, noteEvent } from './act'
import type { Span } from './availability'
import { reprice, requireOpen } from './order-credit'

const ITEMS_COPY = { missing: 'این خدمت در نوبت پیدا نشد.' }

/** What is left out of a change stays, and of a new line comes from the service. An empty note is none. */
export type ItemFields = Partial<Pick<OrderItem, 'staffId' | 'duration' | 'quantity' | 'notes'> & { price: number }>

export type Line = ItemFields & { service: Stored<Service> }

function withFields(item: OrderItem, fields: ItemFields): OrderItem {
  const { staffId = item.staffId, duration = item.duration, quantity = item.quantity, notes = item.notes } = fields
  return { ...item, staffId, duration, quantity, unitPrice: fields.price ?? item.unitPrice, notes: notes || null }
}

export function itemOf({ service, ...fields }: Line) {
  const offered = {
    serviceId: service.id,
    serviceName: service.name,
    duration: service.estimatedDuration,
    unitPrice: service.estimatedPrice,
  }
  return withFields({ id: newId(), ...offered, staffId: null, quantity: 1, discountAmount: 0, notes: null }, fields)
}

function findItem({ items }: Order, itemId: string) {
  return items.find(({ id }) => id === itemId) ?? refuse(404, 'ORDER_ITEM_NOT_FOUND', ITEMS_COPY.missing)
}

/** When each service of a visit is given: one follows the other. */
export function spansOf(startTime: string, items: OrderItem[]): Span[] {
  let next = startTime
  return items.map(({ duration }) => {
    const start = next
    next = instantToWire((wireToInstant(start) ?? 0) + duration * MINUTE)
    return { startTime: start, endTime: next }
  })
}

export const endOfServices = (startTime: string, items: OrderItem[]) => spansOf(startTime, items).at(-1)?.endTime

/** What the services of a visit to come take of the calendar must not look free. One that has begun ends when it ends. */
export const leastEndOf = ({ now }: Act, startTime: string, items: OrderItem[]) =>
  startTime > instantToWire(now) ? endOfServices(startTime, items) : undefined

/** A visit without a service keeps its time for the next. A new price or note moves no end. */
function fitVisit(act: Act, order: Order, items: OrderItem[]) {
  const visit = act.store.get(appointments, order.appointmentId)
  const endTime = visit && leastEndOf(act, visit.startTime, items)
  if (endTime && endTime !== leastEndOf(act, visit.startTime, order.items))
    act.store.put(appointments, { ...visit, endTime })
}

function putItems(act: Act, order: Stored<Order>, items: OrderItem[], event: string, item: OrderItem) {
  requireOpen(order)
  noteEvent(act, order, 'order', event, { serviceName: item.serviceName })
  fitVisit(act, order, items)
  reprice(act, { ...order, items })
  return item
}

export function addItem(act: Act, order: Stored<Order>, line: Line) {
  const item = itemOf(line)
  return putItems(act, order, [...order.items, item], 'item_added', item)
}

export function changeItem(act: Act, order: Stored<Order>, itemId: string, fields: ItemFields) {
  const item = withFields(findItem(order, itemId), fields)
  const items = order.items.map((other) => (other.id === itemId ? item : other))
  return putItems(act, order, items, 'item_updated', item)
}

export function removeItem(act: Act, order: Stored<Order>, itemId: string) {
  const rest = order.items.filter(({ id }) => id !== itemId)
  putItems(act, order, rest, 'item_removed', findItem(order, itemId))
}
