/*
 * Turns the activity events of an order into Persian texts and thins out the list. An event is
 * looked up by its entity type and action, while deposit events go by a table of their own. An
 * entry is either a fixed text or a function that reads the event's details. Those details are
 * untyped, so an unknown action, status or reason falls back to a general text instead of leaving
 * a row empty.
 */
import { readFields, readText } from '@/core/api/read-answer'
import { APPOINTMENT_STATUS_LABELS, CANCEL_REASON_LABELS } from '@/features/calendar/appointment-status'
import type { DepositStatus } from '@/features/payments/deposit'
import type { OrderActivityEvent } from '../order'

type Details = Record<string, unknown>

export const ACTIVITY_COPY = {
  title: 'تاریخچه',
  unknown: 'تغییر در نوبت',
  unknownOfDeposit: 'تغییر در بیعانه',
  proofRejected: 'رسید بیعانه رد شد',
}

const ACTIVITY_ACTOR_LABELS = { owner: 'شما', staff: 'همکار', agent: 'راهنما', customer: 'مشتری', system: 'ورلا' }

/**
 * Looked up by the action of a deposit event, which is named like the status. The satisfies clause
 * makes a new status without a text a compile error.
 */
const DEPOSIT_LABELS = {
  awaiting_payment: 'بیعانه درخواست شد',
  under_review: 'رسید بیعانه رسید',
  paid: 'رسید بیعانه تأیید شد',
  applied: 'بیعانه روی فاکتور حساب شد',
  refund_pending: 'بیعانه باید برگردد',
  refunded: 'بیعانه برگردانده شد',
  forfeited: 'بیعانه ضبط شد',
  waived: 'بدون بیعانه تأیید شد',
  expired: 'بیعانه در مهلت نرسید',
  cancelled: 'درخواست بیعانه برداشته شد',
} satisfies Record<DepositStatus, string>

/**
 * Object.hasOwn keeps an inherited name such as toString from passing as a label. Keys that are
 * not strings give undefined, so callers can add their fallback with ??.
 */
const labelIn = (labels: Record<string, string>, key: unknown) =>
  typeof key === 'string' && Object.hasOwn(labels, key) ? labels[key] : undefined

/**
 * Approval is told by both ends: pending to booked is an approval, but booked reached from any
 * other status falls through to the general status text.
 */
function statusChange({ from, to }: Details) {
  if (from === 'pending' && to === 'booked') return 'نوبت تأیید شد'
  if (to === 'in_progress') return 'مشتری آمد'
  if (to === 'completed') return 'نوبت انجام شد'
  const status = labelIn(APPOINTMENT_STATUS_LABELS, to)
  return status ? `وضعیت: ${status}` : 'وضعیت نوبت تغییر کرد'
}

const cancellation = ({ cancelReason }: Details) => labelIn(CANCEL_REASON_LABELS, cancelReason) ?? 'نوبت لغو شد'
const EDITED = 'یادداشت یا جزئیات ویرایش شد'
const CREDIT_RETURNED = 'اعتبار به مشتری برگردانده شد'
const PAYMENT_RECORDED = 'پرداخت ثبت شد'

/**
 * The keys must be spelled exactly as kindOf builds them. The space in each key also keeps a
 * lookup from hitting an inherited object name, so no hasOwn check is needed here.
 */
const EVENT_LABELS: Record<string, string | ((details: Details, event: OrderActivityEvent) => string)> = {
  'appointment created': (_, { actor }) => (actor?.kind === 'customer' ? 'نوبت آنلاین گرفته شد' : 'نوبت ثبت شد'),
  'appointment status_changed': statusChange,
  'appointment cancelled': cancellation,
  'appointment rescheduled': 'زمان نوبت عوض شد',
  'appointment updated': EDITED,
  'order created': 'سفارش ساخته شد',
  'order cancelled': cancellation,
  'order updated': EDITED,
  'order item_added': ({ serviceName }) => (readText(serviceName) ? `«${serviceName}» اضافه شد` : 'خدمت اضافه شد'),
  'order item_updated': 'قیمت یا جزئیات یک خدمت عوض شد',
  'order item_removed': ({ serviceName }) => (readText(serviceName) ? `«${serviceName}» حذف شد` : 'یک خدمت حذف شد'),
  'order items_replaced': 'خدمات نوبت عوض شد',
  'order repriced': 'مبلغ نوبت دوباره حساب شد',
  'order closed': 'نوبت بسته شد',
  'order credit_attached': 'اعتبار مشتری استفاده شد',
  'order credit_detached': CREDIT_RETURNED,
  'order credit_released': CREDIT_RETURNED,
  'payment created': PAYMENT_RECORDED,
  'payment started': PAYMENT_RECORDED,
  'sms sent': ({ title }) => (readText(title) ? `${title} رفت` : 'پیامک رفت'),
  'sms failed': ({ title }) => (readText(title) ? `${title} نرسید` : 'پیامک نرسید'),
}

const kindOf = ({ entityType, action }: OrderActivityEvent) => `${entityType} ${action}`

function depositLabel(action: string, details: Details) {
  // A rejected receipt sends the deposit back to waiting, and only these two facts tell that from the first request.
  const namesProof = [details, readFields(details.after)].some(({ reason, proofId }) => reason || proofId)
  // The two facts may stand in the details themselves or in their after field. With neither, the
  // same action gets the text of a plain request from the table.
  if (action === 'awaiting_payment' && namesProof) return ACTIVITY_COPY.proofRejected
  return labelIn(DEPOSIT_LABELS, action) ?? ACTIVITY_COPY.unknownOfDeposit
}

export function activityLabel(event: OrderActivityEvent): string {
  const details = readFields(event.details)
  // Deposits branch off before the general lookup: EVENT_LABELS has no deposit keys, so they would
  // all end as an unknown change.
  if (event.entityType === 'deposit') return depositLabel(event.action, details)
  const label = EVENT_LABELS[kindOf(event)] ?? ACTIVITY_COPY.unknown
  return typeof label === 'string' ? label : label(details, event)
}

export function activityActor({ actor }: OrderActivityEvent): string {
  // Names are shown for staff and customers alone. An owner gets the fixed label even when the
  // event carries a name.
  if (actor?.name && (actor.kind === 'staff' || actor.kind === 'customer')) return actor.name
  // A missing actor, or a kind without a label, is told as the system.
  return labelIn(ACTIVITY_ACTOR_LABELS, actor?.kind) ?? ACTIVITY_ACTOR_LABELS.system
}

/** Drops what the server logs twice for one act, and the runs that a self-saving note or a repricing leaves. */
export function collapseActivity(events: OrderActivityEvent[]): OrderActivityEvent[] {
  // Collected before filtering, so the pair is found whichever of the two events comes first. An
  // order cancellation without an appointment cancellation at the same time stays.
  const cancelledAt = new Set(events.filter((event) => kindOf(event) === 'appointment cancelled').map(({ at }) => at))
  return events.filter((event, index) => {
    const kind = kindOf(event)
    if (kind === 'order cancelled') return !cancelledAt.has(event.at)
    // Compares with the neighbour in the full list, so the first of a run stays: repriced,
    // repriced, repriced, updated becomes repriced, updated. An event of another kind in between
    // ends the run.
    const previous = events[index - 1]
    return !(previous && kindOf(previous) === kind && (kind === 'order repriced' || kind === 'order updated'))
  })
}
