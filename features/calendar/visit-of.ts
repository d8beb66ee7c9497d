import { sameJson } from '@/core/same-json'
import {
  type ApiAppointment,
  type Appointment,
  type AppointmentCreateBody,
  mapApiAppointmentToStore,
} from './appointment'

/**
 * What can be read both in a booking and in its visit, whose notes the server trims. Where nobody was `asked` for,
 * whoever was free took the service.
 */
export function visitOf(visit: Appointment | AppointmentCreateBody, asked: AppointmentCreateBody) {
  const { customerId, startTime, endTime } = visit
  const notes = visit.notes?.trim() ?? ''
  const services = visit.services.map(({ serviceId, staffId, price, duration, notes = '' }, index) => ({
    serviceId,
    staffId: asked.services[index]?.staffId && staffId,
    price,
    duration,
    notes: notes.trim(),
  }))
  return { customerId, startTime: startTime.slice(0, 16), endTime: endTime.slice(0, 16), notes, services }
}

export const isBookedAsAsked = (visit: ApiAppointment, asked: AppointmentCreateBody) =>
  sameJson(visitOf(mapApiAppointmentToStore(visit), asked), visitOf(asked, asked))
