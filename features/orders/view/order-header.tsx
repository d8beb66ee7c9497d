/*
 * Draws the top of an order: avatar, customer name, a line with stage and time, and a row of
 * actions. `OrderHeader` takes its data from the view model, builds `meta` and `actions` as
 * fragments and hands both to `ProfileHeader`. One ref ties that header to `ProfileBarTitle`,
 * which is rendered on the full page but not in the side panel. Phone, customer, payments and the
 * desktop app each decide whether their action appears.
 */
import { Phone, ReceiptText, UserRound } from 'lucide-react'
import { type ReactNode, useRef } from 'react'
import { isDesktopApp } from '@/core/app-info'
import { formatPersianDate, formatPersianTime } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import { lazyPart } from '@/core/lazy-part'
import { Link } from '@/core/router'
import { trackEvent } from '@/core/telemetry/session-recording'
import { customerPath } from '@/features/customers/customer'
import type { ToneWord } from '@/features/payments/tone-to-status'
import { DetailAction } from '@/kit/chrome/detail-action'
import { ProfileHeader } from '@/kit/chrome/profile-header'
import { Avatar } from '@/kit/marks/avatar'
import { Badge, type BadgeVariant } from '@/kit/marks/badge'
import { StatusDisc } from '@/kit/marks/status-dot'
import { ProfileBarTitle } from '@/shell/base/page-header'
import { RecordPaymentButton } from '../completion/record-payment-button'
import { getOrderCustomerPhone, getSuccessfulPayments, type OrderAppointment } from '../order'
import { getDayDistanceLabel } from '../rules/day-distance-label'
import type { OrderStage } from '../rules/order-stage'
import { VIEW_COPY } from './order-view-copy'
import type { OrderViewModel } from './use-order-view'

/**
 * Deferred behind a dynamic import: the element is created only in the desktop app and only once a
 * successful payment exists, so other visits need not load the printing action.
 */
const OrderReceiptPrintAction = lazyPart(
  async () => (await import('./order-receipt-print-action')).OrderReceiptPrintAction,
)

/**
 * `satisfies` makes a new tone word without a variant a type error here, instead of a badge with
 * an undefined variant.
 */
const STAGE_BADGE_VARIANTS = {
  amber: 'warning',
  green: 'success',
  blue: 'info',
  gray: 'neutral',
  red: 'destructive',
} satisfies Record<ToneWord, BadgeVariant>

/**
 * A null `distance` drops the dot together with the text, so the badge never ends in a loose
 * separator.
 */
function OrderStageBadge({ stage, distance }: { stage: OrderStage; distance: string | null }) {
  return (
    <Badge variant={STAGE_BADGE_VARIANTS[stage.tone]} className="gap-1.5">
      <StatusDisc />
      {stage.label}
      {distance && (
        <span className="font-normal">
          {/* Close to a figure, the dot reads as a Persian zero: three days would become thirty. */}
          <span className="me-1.5">·</span> {distance}
        </span>
      )}
    </Badge>
  )
}

/**
 * The day comes from the start alone, so a visit that runs past midnight still names only its
 * first day.
 */
function describeTime({ startTime, endTime }: OrderAppointment) {
  const day = toPersianDigits(formatPersianDate(startTime, 'EEEE d MMMM'))
  return VIEW_COPY.when(day, formatPersianTime(startTime), formatPersianTime(endTime))
}

interface OrderHeaderProps {
  view: OrderViewModel
  isPanel: boolean
  menu: ReactNode
}

export function OrderHeader({ view, isPanel, menu }: OrderHeaderProps) {
  const { order, stage, startTime, customerName } = view
  const { customer, appointment } = order
  const header = useRef<HTMLDivElement>(null)
  const phone = getOrderCustomerPhone(customer)
  const payments = getSuccessfulPayments(order)

  // The distance is worked out only for an order that has a start and is not finished; otherwise
  // the badge gets null. Without an appointment the walk-in text takes the place of the time.
  const meta = (
    <>
      <OrderStageBadge stage={stage} distance={startTime && !view.isFinished ? getDayDistanceLabel(startTime) : null} />
      <span>{appointment ? describeTime(appointment) : VIEW_COPY.walkIn}</span>
    </>
  )
  // The order here is the order on screen, with `menu` last. The payments are tested with `> 0`
  // because React would print a bare 0.
  const actions = (
    <>
      {phone && (
        <DetailAction asChild section="customers" icon={<Phone />} label={VIEW_COPY.call}>
          <Link href={`tel:${phone}`} aria-label={VIEW_COPY.callTo(customerName)} />
        </DetailAction>
      )}
      {customer && (
        <DetailAction asChild icon={<UserRound />} label={VIEW_COPY.customer}>
          <Link href={customerPath(customer.id)} />
        </DetailAction>
      )}
      {view.collectsInHeader && (
        <RecordPaymentButton
          variant="round"
          orderId={order.id}
          icon={<ReceiptText />}
          onOpen={() => trackEvent('settle_payment_open')}
        />
      )}
      {isDesktopApp() && payments.length > 0 && <OrderReceiptPrintAction order={order} payments={payments} />}
      {menu}
    </>
  )

  // An order without a customer passes null to the avatar, while `customerName` still serves as
  // the heading.
  return (
    <>
      {!isPanel && <ProfileBarTitle headerRef={header} title={customerName} />}
      <ProfileHeader
        ref={header}
        // Beside the calendar a laptop's height must leave room for the services.
        className={isPanel ? 'gap-0.5 pt-0 *:last:pt-2' : undefined}
        media={<Avatar size="lg" name={customer ? customerName : null} decorative />}
        name={customerName}
        meta={meta}
        actions={actions}
      />
    </>
  )
}
