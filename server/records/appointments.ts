import type { AppointmentStatus, CancelReason } from '@/features/calendar/appointment-status'
import { defineKind } from '../platform/store'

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
}

export const appointments = defineKind<Appointment>('appointment', {
  missing: ['APPOINTMENT_NOT_FOUND', 'نوبت پیدا نشد.'],
})
