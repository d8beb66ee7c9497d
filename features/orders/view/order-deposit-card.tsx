/*
 * Shows a deposit as one list group: the sum with its deadline and hint, then the step that is
 * open to the viewer, then the proofs and refunds. The deposit's status and canManage decide which
 * step that is. The card changes nothing itself; it links to the review page or hands a refund
 * mode to onRefund, and the caller takes it from there. The countdown sits in a component of its
 * own, which is mounted only while a payment is awaited and has a due date.
 */
import { formatPersianTime } from '@/core/dates/display'
import { tehranNow } from '@/core/dates/tehran'
import { Link } from '@/core/router'
import { PERMISSION_COPY } from '@/core/shared-copy'
import { useNow } from '@/core/use-now'
import {
  type Deposit,
  type DepositProof,
  type DepositRefund,
  depositSum,
  type ProofStatus,
} from '@/features/payments/deposit'
import {
  describeDepositStatus,
  PROOF_REJECT_REASON_LABELS,
  PROOF_STATUS_LABELS,
} from '@/features/payments/deposit-labels'
import {
  formatDepositDateTime,
  formatTimeLeft,
  isWithinForgiveWindow,
  parseApiDate,
} from '@/features/payments/deposit-times'
import { toneToStatus } from '@/features/payments/tone-to-status'
import { Amount } from '@/kit/format/amount'
import { cn } from '@/kit/foundation/cn'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { StatusDot } from '@/kit/marks/status-dot'
import type { StatusTone } from '@/kit/marks/status-tone'
import { depositReviewPath } from '../order-paths'
import type { RefundMode } from './deposit-refund-sheet'
import { DEPOSIT_CARD_COPY } from './order-view-copy'

/**
 * Half a minute, given to useNow as the step of the countdown's clock.
 */
const COUNTDOWN_STEP_MS = 30_000

/**
 * A new proof status without a tone fails to compile, while ProofRow still falls back to neutral
 * for a value outside the type at run time.
 */
const PROOF_TONES = {
  accepted: 'success',
  rejected: 'danger',
  pending_review: 'warning',
} satisfies Record<ProofStatus, StatusTone>

interface OrderDepositCardProps {
  deposit: Deposit
  orderId: string
  canManage: boolean
  onRefund: (mode: RefundMode) => void
}

/**
 * A pending refund is offered without a time limit, a forfeited deposit only while resolvedAt lies
 * within the forgive window. Other statuses give null and therefore no refund row.
 */
function refundModeOf({ status, resolvedAt }: Deposit): RefundMode | null {
  if (status === 'refund_pending') return 'refund'
  return status === 'forfeited' && isWithinForgiveWindow(parseApiDate(resolvedAt)) ? 'forgive' : null
}

function hintOf({ status }: Deposit, proofs: DepositProof[], canManage: boolean) {
  if (status === 'refund_pending' && !canManage) return PERMISSION_COPY.depositRefundByOwner
  // Its own row says who reviews the receipt.
  if (status === 'under_review' && !canManage) return null
  // A rejected receipt sends the deposit back to waiting.
  if (status === 'awaiting_payment' && proofs.length > 0) return DEPOSIT_CARD_COPY.sendAgain
  // What is left gets the general hint of its status, for example an awaited payment for which no
  // proof was ever sent.
  return describeDepositStatus(status).hint
}

export function OrderDepositCard({ deposit, orderId, canManage, onRefund }: OrderDepositCardProps) {
  const { label, tone } = describeDepositStatus(deposit.status)
  // A due date matters only while the payment is awaited. Without this check, a date still present
  // on a paid deposit would be shown as a deadline.
  const dueAt = deposit.status === 'awaiting_payment' ? parseApiDate(deposit.dueAt) : null
  // The mode is also the key of the row's title in DEPOSIT_CARD_COPY, so a new mode needs a text
  // there.
  const refundMode = canManage ? refundModeOf(deposit) : null
  // An empty proofs list wins over latestProof, since ?? passes over null and undefined alone.
  // When the list is missing, the latest proof stands in as a list of one.
  const proofs = deposit.proofs ?? (deposit.latestProof ? [deposit.latestProof] : [])
  // Gets the list worked out above, so a lone latestProof is enough to turn the hint of an awaited
  // payment into the one for sending again.
  const hint = hintOf(deposit, proofs, canManage)

  return (
    <ListGroup size="lg" title={DEPOSIT_CARD_COPY.title} action={<StatusDot tone={toneToStatus(tone)} label={label} />}>
      <li className="flex flex-col gap-0.5 py-3 not-last:border-b">
        <div className="flex flex-wrap items-baseline justify-between gap-x-3">
          <Amount value={depositSum(deposit)} />
          {dueAt && <Deadline dueAt={dueAt} />}
        </div>
        {hint && <p className="text-body-sm text-ink-2">{hint}</p>}
      </li>
      {deposit.status === 'under_review' &&
        (canManage ? (
          <ListRow asChild title={DEPOSIT_CARD_COPY.review}>
            <Link href={depositReviewPath(orderId)} />
          </ListRow>
        ) : (
          <ListRow title={<span className="whitespace-normal">{PERMISSION_COPY.depositReviewByOwner}</span>} />
        ))}
      {refundMode && <ListRow chevron title={DEPOSIT_CARD_COPY[refundMode]} onClick={() => onRefund(refundMode)} />}
      {proofs.map((proof) => (
        <ProofRow key={proof.id} proof={proof} />
      ))}
      {deposit.refunds?.map((refund) => (
        <RefundRow key={refund.id} refund={refund} />
      ))}
    </ListGroup>
  )
}

/**
 * Calls useNow here and not in the card, so a tick redraws this line without the rows around it.
 */
function Deadline({ dueAt }: { dueAt: Date }) {
  // An empty result is taken as overdue, and both the colour and the text switch on it.
  const timeLeft = formatTimeLeft(dueAt, tehranNow(useNow(COUNTDOWN_STEP_MS)))
  const due = formatPersianTime(dueAt)
  return (
    <span className={cn('font-semibold text-caption', timeLeft ? 'text-warning' : 'text-danger')}>
      {timeLeft ? DEPOSIT_CARD_COPY.timeLeft(timeLeft, due) : DEPOSIT_CARD_COPY.overdue(due)}
    </span>
  )
}

function ProofRow({ proof: { status, createdAt, rejectReason, rejectNote } }: { proof: DepositProof }) {
  // A reason without a label is shown as it came. Statuses other than rejected give no reason,
  // even if one is stored.
  const reason = status === 'rejected' && rejectReason && (PROOF_REJECT_REASON_LABELS[rejectReason] ?? rejectReason)
  // The note is added only behind a reason, as "reason: note"; without a reason the row shows just
  // the date.
  const why = reason && rejectNote ? `${reason}: ${rejectNote}` : reason
  return (
    <ListRow
      title={DEPOSIT_CARD_COPY.proof}
      description={[formatDepositDateTime(createdAt), why].filter(Boolean).join(' · ')}
      trailing={<StatusDot tone={PROOF_TONES[status] ?? 'neutral'} label={PROOF_STATUS_LABELS[status] ?? status} />}
    />
  )
}

function RefundRow({ refund: { createdAt, trackingCode, amount } }: { refund: DepositRefund }) {
  // Without a tracking code this part is falsy and filtered out below, so no separator is left
  // behind the date.
  const tracking = trackingCode && DEPOSIT_CARD_COPY.tracking(trackingCode)
  return (
    <ListRow
      title={DEPOSIT_CARD_COPY.refunded}
      description={[formatDepositDateTime(createdAt), tracking].filter(Boolean).join(' · ')}
      trailing={<Amount value={amount} size="sm" tone="muted" />}
    />
  )
}
