/*
 * Lists what waits for a decision: deposit receipts first, then appointment requests, three rows
 * at most in all. PendingApprovals takes both groups from one useActionRequired read, drops the
 * receipts for users who do not manage deposits, and turns the rest into ReceiptRow and
 * RequestRow, which both draw a VisitRow. Appointments that still wait for the customer's deposit
 * get no rows, just a count in a link beneath. When all three groups are empty, nothing is
 * rendered.
 */
import { toPersianDigits } from '@/core/digits'
import { Link } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { type Appointment, appointmentMinutes, mapApiAppointmentToStore } from '@/features/calendar/appointment'
import type { DepositToReview } from '@/features/orders/action-required'
import { appointmentPath, orderPath } from '@/features/orders/order-paths'
import { useActionRequired } from '@/features/orders/use-action-required'
import { formatToman, proofFlagLines } from '@/features/payments/deposit-labels'
import { useManagesDeposits } from '@/features/payments/use-manages-deposits'
import { formatJalaliDay } from '@/kit/format/day-and-time'
import { formatDurationCompact } from '@/kit/format/duration'
import { ListGroup } from '@/kit/lists/list-group'
import { HOME_COPY } from '../home-copy'
import { trackHomeEvent } from '../track-home-event'
import { customerNameOf, serviceNamesOf } from './today'
import { MoreLink, VisitRow } from './visit-row'

const PENDING_COPY = {
  title: 'منتظر تأیید شما',
  all: 'همه',
  receipt: 'رسید بیعانه رسیده',
  flaggedReceipt: 'رسید بیعانه با هشدار',
  awaiting: (count: number) => `${toPersianDigits(count)} نوبت منتظر بیعانهٔ مشتری`,
}

const PENDING_PATH = '/appointments/pending/'
/**
 * A limit for both groups together: 2 receipts and 4 requests give two receipt rows and one
 * request row, and 3 receipts leave no room for requests.
 */
const ROWS_SHOWN = 3

/** "Today", "tomorrow", "yesterday" or the weekday: either way the first word of the day's label. */
const dayWordOf = (startTime = '') => formatJalaliDay(startTime).split(' ')[0]

/**
 * The appointment, the customer and the proof may each be missing. A blank name gives way to the
 * general word for a customer, and a single line from proofFlagLines is enough to switch to the
 * wording with a warning.
 */
function ReceiptRow({ receipt }: { receipt: DepositToReview }) {
  const startTime = receipt.appointment?.startTime
  const isFlagged = proofFlagLines(receipt.latestProof?.flags).length > 0
  return (
    <VisitRow
      href={orderPath(receipt.orderId)}
      name={receipt.customer?.fullName?.trim() || HOME_COPY.customer}
      startTime={startTime}
      underTime={dayWordOf(startTime)}
      description={`${isFlagged ? PENDING_COPY.flaggedReceipt : PENDING_COPY.receipt} · ${formatToman(receipt.amount)}`}
    />
  )
}

/**
 * filter(Boolean) drops an empty list of services and a duration that is not above zero, so no
 * separator is left dangling.
 */
function RequestRow({ request }: { request: Appointment }) {
  const minutes = appointmentMinutes(request)
  return (
    <VisitRow
      href={appointmentPath(request)}
      name={customerNameOf(request)}
      startTime={request.startTime}
      underTime={dayWordOf(request.startTime)}
      description={[serviceNamesOf(request), minutes > 0 && formatDurationCompact(minutes)].filter(Boolean).join(' · ')}
    />
  )
}

export function PendingApprovals() {
  // Without data the empty object leaves all three groups undefined, their totals count as 0, and
  // the component renders nothing.
  const { pending, depositReview: receipts, awaitingDeposit } = useActionRequired(useWorkspaceId()).data ?? {}
  // Dropping the receipts at this point takes them out of the total and the rows alike, so the
  // title cannot count something the user is not shown.
  const depositReview = useManagesDeposits() ? receipts : undefined
  const waiting = (pending?.total ?? 0) + (depositReview?.total ?? 0)
  const awaiting = awaitingDeposit?.total ?? 0
  // Awaited deposits count here too: with nothing to decide and 2 deposits awaited, just the link
  // beneath appears.
  if (waiting + awaiting === 0) return null

  // Requests arrive in the API's shape and are mapped first, as RequestRow and its helpers work on
  // the store's Appointment.
  const rows = [
    ...(depositReview?.items ?? []).map((receipt) => <ReceiptRow key={receipt.id} receipt={receipt} />),
    ...(pending?.items ?? []).map((item) => <RequestRow key={item.id} request={mapApiAppointmentToStore(item)} />),
  ].slice(0, ROWS_SHOWN)
  const allLink = (
    <Link href={PENDING_PATH} onClick={() => trackHomeEvent('pending_all')} className="touch-target">
      {PENDING_COPY.all}
    </Link>
  )

  // The link to the full list needs more waiting than rows: 5 waiting with 3 rows has it, 3 with 3
  // does not.
  return (
    <div className="flex flex-col gap-1">
      {waiting > 0 && (
        <ListGroup
          title={PENDING_COPY.title}
          aria-label={PENDING_COPY.title}
          count={waiting}
          action={waiting > rows.length && allLink}
        >
          {rows}
        </ListGroup>
      )}
      {awaiting > 0 && <MoreLink href={PENDING_PATH}>{PENDING_COPY.awaiting(awaiting)}</MoreLink>}
    </div>
  )
}
