import { defineKind } from '../platform/store'

export const APPOINTMENT_STATUSES = ['pending', 'booked', 'in_progress', 'completed', 'cancelled'] as const
export const CANCEL_REASONS = [
  'by_customer',
  'by_business',
  'no_show',
  'rejected',
  'expired',
  'deposit_unpaid',
] as const

export type AppointmentStatus = (typeof APPOINTMENT_STATUSES)[number]
export type CancelReason = (typeof CANCEL_REASONS)[number]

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
