import type { AppointmentStatus, CancelReason } from '@/features/calendar/appointment-status'
import { defineKind, type Store } from '../platform/store'

/** The time of a visit. Its services are the items of its order, which is created with it. */
export interface Appointment {
  workspaceId: string
  customerId: string
  orderId: string
  /** Jalali wall clock with seconds, "1405-08-18T16:00:00": these texts sort and compare as they stand. */
  startTime: string
  endTime: string
  status: AppointmentStatus
  cancelReason: CancelReason | null
  notes: string
  /** The customer booked it herself, on the public page. */
  isOnline?: boolean
}

export const appointments = defineKind<Appointment>('appointment', {
  missing: ['APPOINTMENT_NOT_FOUND', 'نوبت پیدا نشد.'],
})

/** Of an order that is known to have one. */
export const appointmentOf = (store: Store, { appointmentId }: { appointmentId: string | null }) =>
  store.linked(appointments, appointmentId ?? '')

/** Earliest first; the id breaks ties, so that pages read side by side neither repeat nor skip. */
export function byStart(a: { startTime: string; id: string }, b: { startTime: string; id: string }) {
  if (a.startTime !== b.startTime) return a.startTime < b.startTime ? -1 : 1
  return a.id < b.id ? -1 : 1
}
