import type { ApiAppointment } from '@/features/calendar/appointment'
import type { DepositProof } from '@/features/payments/deposit'
import type { AmountValue } from '@/kit/format/numbers'
import type { Order } from './order'

export interface DepositToRefund {
  id: string
  orderId: string
  amount: AmountValue
  customer?: { fullName: string } | null
}

export interface DepositToReview extends DepositToRefund {
  appointment?: { startTime: string } | null
  latestProof?: Partial<DepositProof> | null
}

/** What waits for the business. Each `total` may be above the number of its items. */
export interface ActionRequiredSummary {
  /** Booking requests; `mapApiAppointmentToStore` makes them fit to show. */
  pending: { total: number; items: ApiAppointment[] }
  /** Open orders whose appointment has ended. */
  unclosed: { total: number; items: Order[] }
  depositReview?: { total: number; items: DepositToReview[] }
  awaitingDeposit?: { total: number }
  depositRefund?: { total: number; items: DepositToRefund[] }
  /** Visits that their customers have called off since yesterday, while nobody else has the time. */
  calledOff?: { total: number; items: ApiAppointment[] }
}
