import { TIME_OF_DAY, timeToMinutes } from '@/core/dates/time-of-day'
import { getBodyChoice, getChoiceBody, NO_CREDIT } from '@/features/automations/credit-choice'
import type { Service } from '@/features/services/service'
import { serviceStaffOptions } from '@/features/services/service-staff-options'
import { formatDuration } from '@/kit/format/duration'
import { readAmount } from '@/kit/format/numbers'
import { type AppointmentCreateBody, minutesAfter } from '../appointment'
import type { AppointmentFormValues, ServiceRow } from './appointment-schema'

export type BookingDraft = Pick<AppointmentFormValues, 'services' | 'notes' | 'sendNotif' | 'credit'>

export const DURATION_OPTIONS = Array.from({ length: 18 }, (_, index) => (index + 1) * 15)

export const EMPTY_ROW: ServiceRow = { serviceId: '', staffId: '', price: 0, duration: 0, notes: '' }

/** Embedded right to left, so that the leading number keeps its side wherever the text stands. */
export const getDurationLabel = (minutes: number) => `\u202b${formatDuration(minutes)}\u202c`

/** Where a chosen day starts when the next half hour lies past midnight. */
const MORNING = '09:00'

/** The day and time on which the form opens: what was asked for, else the next whole half hour from `now`. */
export function defaultStart(now: string, asked: { day?: string; time?: string }) {
  const today = now.slice(0, 10)
  if (asked.time && TIME_OF_DAY.test(asked.time)) return { day: asked.day || today, time: asked.time.padStart(5, '0') }
  const next = minutesAfter(`${today}T00:00`, Math.ceil(timeToMinutes(now.slice(11, 16)) / 30) * 30)
  if (asked.day && !next.startsWith(today)) return { day: asked.day, time: MORNING }
  return { day: asked.day || next.slice(0, 10), time: next.slice(11, 16) }
}

export const hasStaff = (service: Service) => serviceStaffOptions(service).length > 0

/** What choosing the service writes into a row. */
export function rowOfService(service: Service, ownStaffId?: string) {
  const staff = serviceStaffOptions(service)
  const chosen = staff.length === 1 ? staff[0] : staff.find(({ id }) => id === ownStaffId)
  return {
    serviceId: service.id,
    staffId: chosen?.id ?? '',
    price: service.priceType === 'in_person' ? 0 : readAmount(service.estimatedPrice),
    duration: readAmount(service.estimatedDuration),
  }
}

const minutesOf = (rows: ServiceRow[]) => rows.reduce((sum, row) => sum + (row.serviceId ? row.duration : 0), 0)

/** When the rows are over, one following the other; empty while no duration is known. */
export function endOfRows(start: string, rows: ServiceRow[]): string {
  const minutes = minutesOf(rows)
  return minutes > 0 ? minutesAfter(start, minutes) : ''
}

export const calculateTotalPrice = (rows: ServiceRow[]) => rows.reduce((sum, { price }) => sum + readAmount(price), 0)

/** What the form held when it sent this. */
export function draftOfBody(body: AppointmentCreateBody): BookingDraft {
  const { notes, sendNotif } = body
  const services = body.services.map(({ serviceId, staffId = '', price, duration, notes = '' }) => ({
    serviceId,
    staffId,
    price,
    duration,
    notes,
  }))
  return { services, notes, sendNotif, credit: getBodyChoice(body) }
}

export function toCreateBody(values: AppointmentFormValues): AppointmentCreateBody {
  const { customerId, startTime, endTime, notes = '', sendNotif, credit = NO_CREDIT } = values
  const services = values.services.map(({ serviceId, staffId, duration, price, notes }) => ({
    serviceId,
    ...(staffId && { staffId }),
    duration,
    price,
    unitPrice: String(price),
    totalPrice: String(price),
    ...(notes && { notes }),
  }))
  return { customerId, startTime, endTime, notes, services, sendNotif, ...getChoiceBody(credit) }
}
