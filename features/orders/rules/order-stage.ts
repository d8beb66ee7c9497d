/*
 * Condenses appointment status, open state, deposit and start time into one stage: its label, its
 * tone, the main action and what else is allowed. The checks run in a fixed order, with
 * cancellation first, then a closed order, then the status itself. The result depends on the input
 * alone once `now` is given.
 */
import { endOfDay } from '@/core/dates/days'
import { tehranNow } from '@/core/dates/tehran'
import {
  APPOINTMENT_STATUS_LABELS,
  type AppointmentStatus,
  type CancelReason,
} from '@/features/calendar/appointment-status'
import type { DepositStatus } from '@/features/payments/deposit'
import type { ToneWord } from '@/features/payments/tone-to-status'

/**
 * The flags stand beside `primary`: they tell what may be done, while `primary` names the one
 * action to put forward.
 */
export interface OrderStage {
  key: 'request' | 'booked' | 'in_progress' | 'done_open' | 'closed' | 'cancelled'
  label: string
  tone: ToneWord
  /** The main action that a screen offers. */
  primary: 'confirm' | 'arrived' | 'close' | 'rebook' | null
  canNoShow: boolean
  canCancel: boolean
  canReject: boolean
  canEdit: boolean
}

/** Both times are wall-clock `Date`s. */
export interface OrderStageInput {
  /** The appointment's status, or the order's own when it has no appointment. */
  status?: AppointmentStatus | null
  isOpen?: boolean
  cancelReason?: CancelReason | null
  depositStatus?: DepositStatus | null
  startTime?: Date | null
  now?: Date
}

const STAGE_LABELS = {
  request: 'منتظر تأیید شما',
  doneOpen: 'انجام شد · بسته نشده',
  closed: 'بسته شد',
}

/**
 * Reasons missing here, such as by_customer, fall back to the general cancelled label.
 */
const CANCELLED_LABELS: Partial<Record<CancelReason, string>> = {
  no_show: 'نیامد',
  rejected: 'رد شد',
  expired: 'منقضی شد',
  deposit_unpaid: 'بیعانه نرسید',
}

const REQUEST_LABELS: Partial<Record<DepositStatus, string>> = {
  awaiting_payment: 'منتظر بیعانه',
  under_review: 'رسید بیعانه رسید',
}

/**
 * Spread first in each result, so that a stage names just the flags it turns on.
 */
const NOTHING_ALLOWED = { canNoShow: false, canCancel: false, canReject: false, canEdit: false }

export function getOrderStage(input: OrderStageInput): OrderStage {
  // An order whose open state is unknown counts as open.
  const { isOpen = true, cancelReason, depositStatus, startTime, now = tehranNow() } = input
  // Null and undefined both read as pending, so an empty input is a request awaiting confirmation.
  const status = input.status ?? 'pending'

  // Has to come before the isOpen check: a no-show whose order is closed must read as cancelled,
  // not as merely closed.
  if (status === 'cancelled') {
    const label = (cancelReason && CANCELLED_LABELS[cancelReason]) || APPOINTMENT_STATUS_LABELS.cancelled
    return { ...NOTHING_ALLOWED, key: 'cancelled', label, tone: 'red', primary: 'rebook' }
  }
  // A closed order outranks its status: booked with isOpen false is closed, and nothing but
  // rebooking is offered.
  if (!isOpen) return { ...NOTHING_ALLOWED, key: 'closed', label: STAGE_LABELS.closed, tone: 'gray', primary: 'rebook' }

  const editable = { ...NOTHING_ALLOWED, canEdit: true }
  switch (status) {
    case 'pending': {
      const label = (depositStatus && REQUEST_LABELS[depositStatus]) || STAGE_LABELS.request
      // A request is rejected rather than cancelled, so canCancel stays off.
      return { ...editable, key: 'request', label, tone: 'amber', primary: 'confirm', canReject: true }
    }
    case 'booked':
      return {
        ...editable,
        key: 'booked',
        label: APPOINTMENT_STATUS_LABELS.booked,
        tone: 'green',
        // People come early, so the whole day counts; but nobody has failed to come before the start.
        primary: startTime && startTime <= endOfDay(now) ? 'arrived' : null,
        canNoShow: Boolean(startTime && startTime <= now),
        canCancel: true,
      }
    case 'in_progress': {
      const label = APPOINTMENT_STATUS_LABELS.in_progress
      return { ...editable, key: 'in_progress', label, tone: 'blue', primary: 'close', canCancel: true }
    }
    case 'completed':
      // The visit is over, so it can no longer be cancelled; closing and editing remain.
      return { ...editable, key: 'done_open', label: STAGE_LABELS.doneOpen, tone: 'blue', primary: 'close' }
    default:
      // A status of a newer server.
      return { ...NOTHING_ALLOWED, key: 'request', label: String(status), tone: 'gray', primary: null }
  }
}
