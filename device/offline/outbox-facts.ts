// What the owner must know of a queued write to act on it: about whom, why it was refused, and where it can be mended.
import { readFields, readList, readText } from '@/core/api/read-answer'
import { toPersianDigits } from '@/core/digits'
import { ERROR_COPY } from '@/core/errors/error-copy'
import { NEW_APPOINTMENT_PATH } from '@/features/calendar/appointment-paths'
import { customerPath, NEW_CUSTOMER_PATH } from '@/features/customers/customer'
import { appointmentPath, orderPath } from '@/features/orders/order-paths'
import { isPending, type OutboxError, type OutboxItem } from '../offline-store'
import { redoQuery } from '../redo'
import { OUTBOX_COPY } from './connection-copy'

export interface Mending {
  label: string
  href: string
}

/**
 * The record that stands in place of the refused one, and by now also has what was done to that: the customer with the
 * newcomer's phone number, or what was stored before it was corrected.
 */
export function holderOf({ op, error }: OutboxItem): Mending | null {
  const details = readFields(error?.details)
  const customerId = op === 'customer.create' && readText(details.customerId)
  const orderId = op === 'appointment.create' && readText(details.orderId)
  if (customerId) return { label: OUTBOX_COPY.openCustomer, href: customerPath(customerId) }
  return orderId ? { label: OUTBOX_COPY.openVisit, href: orderPath(orderId) } : null
}

const clockOf = (time = '') => toPersianDigits(time.slice(11, 16))

export function refusalText(error: OutboxError | null) {
  const [other] = readList<{ startTime?: string; endTime?: string }>(readFields(error?.details).conflicts)
  if (other?.startTime) return OUTBOX_COPY.conflict(clockOf(other.startTime), clockOf(other.endTime))
  return error?.message && error.message !== ERROR_COPY.unknown ? error.message : OUTBOX_COPY.refused
}

/** The screen on which the owner can do what the server refused, with all that was typed. */
export function mendingOf(item: OutboxItem, items: OutboxItem[]): Mending {
  const { id, op, entityId, status, payload, error } = item
  const { body = {}, record } = payload
  const holder = holderOf(item)
  if (holder) return holder
  if (op === 'customer.create') {
    return { label: OUTBOX_COPY.correct, href: `${NEW_CUSTOMER_PATH}?${new URLSearchParams(redoQuery(id))}` }
  }
  if (op === 'appointment.create') {
    // Once there is a customer, the booking goes out by itself.
    const unmade = items.find((other) => other.op === 'customer.create' && other.entityId === body.customerId)
    if (unmade && !isPending(unmade)) return mendingOf(unmade, items)
    const start = String(body.startTime)
    const query = new URLSearchParams({ date: start.slice(0, 10), time: start.slice(11, 16), ...redoQuery(id) })
    // A newcomer who was discarded is added by the form, together with the visit.
    if (unmade || error?.code !== 'CUSTOMER_NOT_FOUND') query.set('customerId', String(body.customerId))
    return {
      label: status === 'conflict' ? OUTBOX_COPY.bookAnew : OUTBOX_COPY.correct,
      href: `${NEW_APPOINTMENT_PATH}/?${query}`,
    }
  }
  return { label: OUTBOX_COPY.openVisit, href: appointmentPath({ id: entityId, orderId: readText(record?.orderId) }) }
}
