/*
 * Turns one order into the props of the shared `AppointmentCard`. `OrderCard` works out the time,
 * the stage and the payment label, then passes them to `listLines` or `customerLines`, which
 * decide what the card's name line, time note and meta line say. The time, services, amount,
 * status, link and action come out the same way for both perspectives.
 */
import { formatPersianDate, formatPersianDateWithWeekday, formatPersianTime } from '@/core/dates/display'
import { toJalali } from '@/core/dates/jalali'
import { tehranNow } from '@/core/dates/tehran'
import { readJalaliDateTime } from '@/core/dates/wire'
import { toPersianDigits } from '@/core/digits'
import { Link } from '@/core/router'
import { customerInitials } from '@/features/customers/customer'
import type { Invoice } from '@/features/payments/invoice'
import { toneToStatus } from '@/features/payments/tone-to-status'
import { serviceColorVar } from '@/features/services/service-color'
import { Amount } from '@/kit/format/amount'
import { cn } from '@/kit/foundation/cn'
import { AppointmentCard } from '@/kit/services/appointment-card'
import { RecordPaymentButton } from './completion/record-payment-button'
import { getOrderCardPaymentLabel, getOrderCustomerName, getOrderItemStaffName, type Order } from './order'
import { orderPath } from './order-paths'
import { ORDERS_COPY } from './orders-copy'
import { getOrderStage } from './rules/order-stage'

interface OrderCardProps {
  order: Order
  invoice?: Invoice | null
  showPaymentStatus?: boolean
  /** Stands in place of the label of a closed order. */
  closedLabel?: string
  /** In a list the card names the customer; among one customer's own visits it names the day. */
  perspective?: 'list' | 'customer'
}

const UNKNOWN = '—'

function listLines({ customer }: Order, time: Date | null, paymentLabel?: string) {
  // Both years are Jalali and "now" is Tehran's, so the year is left out of the note until the
  // Jalali new year, not until January. Without a time there is no note at all.
  const isThisYear = time && toJalali(time).year === toJalali(tehranNow()).year
  return {
    timeNote: time && toPersianDigits(formatPersianDate(time, isThisYear ? 'EEEE d MMMM' : 'EEEE d MMMM yyyy')),
    client: getOrderCustomerName({ customer }),
    initials: customerInitials(customer),
    meta: paymentLabel,
  }
}

function customerLines({ appointment, items }: Order, time: Date | null, paymentLabel?: string) {
  const end = readJalaliDateTime(appointment?.endTime)
  // An item without a staff name adds nothing, because `flatMap` drops the empty array. The set
  // compares names, not ids, and keeps the order of the items: سارا, نگار, سارا becomes two names.
  const staffNames = new Set(items.flatMap(({ staff }) => getOrderItemStaffName(staff) ?? []))
  // The heading is the day here, as the customer is the same on each card, and the note gives the
  // end of the visit. Empty parts are filtered out of `meta` so that the dot stands only between
  // staff and payment.
  return {
    timeNote: end && ORDERS_COPY.until(formatPersianTime(end)),
    client: time ? toPersianDigits(formatPersianDateWithWeekday(time)) : UNKNOWN,
    meta: [[...staffNames].join('، '), paymentLabel].filter(Boolean).join(' · '),
  }
}

/** One item of a list of orders. */
export function OrderCard({
  order,
  invoice,
  showPaymentStatus = true,
  closedLabel,
  perspective = 'list',
}: OrderCardProps) {
  const { appointment } = order
  const startTime = readJalaliDateTime(appointment?.startTime)
  // A sale without an appointment shows when it was created. Only the display uses this value: the
  // stage below gets `startTime`, so a creation time is not mistaken for the start of a visit.
  const time = startTime ?? readJalaliDateTime(order.createdAt)
  // The appointment's status wins over the order's own, which counts only when there is no
  // appointment.
  const stage = getOrderStage({
    status: appointment?.status ?? order.orderStatus,
    isOpen: order.isOpen,
    cancelReason: appointment?.cancelReason,
    startTime,
  })
  const isCancelled = stage.key === 'cancelled'
  // Nothing is due for a cancelled visit, and what was paid is seldom its price.
  const paymentLabel = showPaymentStatus && !isCancelled ? getOrderCardPaymentLabel(invoice) : undefined
  const linesOf = perspective === 'list' ? listLines : customerLines

  // `closedLabel` replaces the label of the closed stage alone, and a missing or empty one falls
  // back to the stage's own. Items without a service name are left out of the services, though
  // `customerLines` still names their staff. The payment button appears only when the stage's
  // primary action is "close".
  return (
    <li data-slot="order-card" className="list-none">
      <AppointmentCard
        {...linesOf(order, time, paymentLabel)}
        time={time ? formatPersianTime(time) : UNKNOWN}
        services={order.items
          .filter(({ serviceName }) => serviceName)
          .map(({ serviceName, serviceId }) => ({ name: serviceName, color: serviceColorVar(serviceId) }))}
        trailing={<Amount value={order.totalAmount} size="sm" className="font-bold" />}
        status={{ tone: toneToStatus(stage.tone), label: (stage.key === 'closed' && closedLabel) || stage.label }}
        dimmed={isCancelled}
        renderLink={(content, className) => (
          <Link href={orderPath(order.id)} className={cn(className, 'pressable [--press-scale:0.99]')}>
            {content}
          </Link>
        )}
        actions={
          stage.primary === 'close' && <RecordPaymentButton orderId={order.id} variant="tonal" className="w-full" />
        }
      />
    </li>
  )
}
