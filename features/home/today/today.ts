import { HOUR_MS } from '@/core/dates/jalali'
import { readInstant } from '@/core/dates/tehran'
import { toPersianDigits } from '@/core/digits'
import type { Appointment } from '@/features/calendar/appointment'
import type { AppointmentStatus } from '@/features/calendar/appointment-status'
import { formatCustomerName } from '@/features/customers/customer'
import { HOME_COPY } from '../home-copy'

export interface HomeTodayEntry {
  item: Appointment
  /** Epoch milliseconds. */
  start: number
  started: boolean
}

const TIME_LEFT_COPY = {
  now: 'همین حالا',
  minutes: (minutes: number) => `${toPersianDigits(minutes)} دقیقهٔ دیگر`,
  hours: (hours: number) => `${toPersianDigits(hours)} ساعت دیگر`,
}

const OPEN: AppointmentStatus[] = ['booked', 'in_progress']
const SOLD: AppointmentStatus[] = [...OPEN, 'completed']

/** A booking that waits for the network is "pending" like a request, but has no order yet. */
export const asBooked = (visit: Appointment): Appointment =>
  visit.status === 'pending' && !visit.orderId ? { ...visit, status: 'booked' } : visit

/** What is still to come or under way. One that nobody closed leaves an hour after its start, unless it lasts longer. */
export function todayEntries(rows: Appointment[], now: number): HomeTodayEntry[] {
  return rows
    .flatMap((item) => {
      const start = readInstant(item.startTime)
      if (start === null || !OPEN.includes(item.status)) return []
      if (now - start > HOUR_MS && (readInstant(item.endTime) ?? now) <= now) return []
      return { item, start, started: start <= now || item.status === 'in_progress' }
    })
    .sort((a, b) => a.start - b.start)
}

export const todaySales = (rows: Appointment[]) =>
  rows
    .filter(({ status }) => SOLD.includes(status))
    .flatMap(({ services }) => services)
    .reduce((sum, { price, quantity = 1 }) => (Number.isFinite(price) && price > 0 ? sum + price * quantity : sum), 0)

export function timeLeftLabel(start: number, now: number) {
  const minutes = Math.round((start - now) / 60_000)
  if (minutes <= 0) return TIME_LEFT_COPY.now
  return minutes < 60 ? TIME_LEFT_COPY.minutes(minutes) : TIME_LEFT_COPY.hours(Math.floor(minutes / 60))
}

/** Before which of the entries the present moment is marked; their number for "after the last", null for nowhere. */
export function nowMarkerIndex(entries: Pick<HomeTodayEntry, 'started'>[]) {
  if (!entries.some(({ started }) => started)) return null
  const firstAhead = entries.findIndex(({ started }) => !started)
  return firstAhead < 0 ? entries.length : firstAhead
}

export const customerNameOf = ({ customer }: Appointment) =>
  (customer && formatCustomerName(customer.firstName, customer.lastName)) || HOME_COPY.customer

export const serviceNamesOf = ({ services }: Appointment) =>
  services.map(({ serviceName }) => serviceName || HOME_COPY.service).join('، ')
