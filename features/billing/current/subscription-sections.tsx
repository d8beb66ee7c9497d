/*
 * Draws the three parts of a loaded subscription: the plan with its remaining time, the details of
 * the term, and the term that waits in the queue. They keep no state and read nothing themselves;
 * the card passes in the answer or one of its terms. Dates go through one shared formatter, and
 * rows without a value worth showing are left out.
 */
import { formatPersianDate } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import { ON_OFF_LABELS } from '@/core/shared-copy'
import { Card, CardContent } from '@/kit/containers/card'
import { Progress } from '@/kit/feedback/progress'
import { Amount } from '@/kit/format/amount'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { StatusDot } from '@/kit/marks/status-dot'
import { BILLING_COPY, joinParts } from '../billing-copy'
import { getBillingCycleLabel } from '../billing-cycles'
import { RENEW_WINDOW_DAYS } from '../money-card-views'
import type { SubscriptionTerm, WorkspaceSubscription } from '../subscription'
import { getSubscriptionStatusText, getSubscriptionStatusTone } from '../subscription-status'
import { PER_CYCLE_LABELS, SUBSCRIPTION_COPY } from './subscription-copy'

/**
 * Keyed by workspace.mode, so a new mode needs its entry here.
 */
const MODE_LABELS = { team: BILLING_COPY.team, solo: SUBSCRIPTION_COPY.solo }

/**
 * The formatter gets a string even when the date is null. Digits are converted last, on the
 * finished text.
 */
const formatDay = (text: string | null) => toPersianDigits(formatPersianDate(text ?? '', 'dd MMMM yyyy'))

/**
 * The call to renew needs three things at once: the subscription is active, no term is queued, and
 * the days left are at most RENEW_WINDOW_DAYS, the limit itself included. With a queued term the
 * access goes on anyway, so nothing is asked of the user.
 */
export function CurrentPlanSummary({ answer }: { answer: WorkspaceSubscription }) {
  const { subscription: term, plan, workspace, daysRemaining, isActive } = answer
  // The term's own status comes first. Only where it is missing or empty does isActive choose
  // between 'active' and 'expired'.
  const status = term?.status || (isActive ? 'active' : 'expired')
  // The count leaves out the owner, so 0 reads as the owner alone, just like a missing count,
  // while 3 gives the text for three colleagues.
  const seats = term?.userCount ? BILLING_COPY.staffCount(term.userCount) : SUBSCRIPTION_COPY.ownerAlone
  // Formatted ahead of the markup because the result also decides whether the line with the end
  // date appears.
  const endDay = formatDay(answer.endDate)
  return (
    <Card>
      <CardContent>
        <p className="text-caption text-ink-2">{BILLING_COPY.currentSubscription}</p>
        <div className="flex items-center justify-between gap-3">
          <h2 className="min-w-0 text-title-1">{plan?.displayName || SUBSCRIPTION_COPY.noPlan}</h2>
          <StatusDot tone={getSubscriptionStatusTone(status)} label={getSubscriptionStatusText(status)} />
        </div>
        <p className="text-body-sm text-ink-2">{joinParts(workspace && MODE_LABELS[workspace.mode], seats)}</p>
      </CardContent>
      <div className="mx-5 flex flex-col gap-2 border-t pt-3">
        <p className="flex items-baseline justify-between gap-3">
          <span className="text-body-sm text-ink-2">{SUBSCRIPTION_COPY.daysLeft}</span>
          <span className="font-extrabold text-title-2">{toPersianDigits(daysRemaining)}</span>
        </p>
        <Progress className="h-2" value={answer.remainingPercentage} aria-label={SUBSCRIPTION_COPY.timeLeft} />
        {endDay && <p className="text-caption text-ink-2">{BILLING_COPY.until(endDay)}</p>}
        {isActive && !answer.reservedSubscription && daysRemaining <= RENEW_WINDOW_DAYS && (
          <p className="font-medium text-body-sm text-warning">{SUBSCRIPTION_COPY.endsSoon(daysRemaining)}</p>
        )}
      </div>
    </Card>
  )
}

/**
 * The price is followed by the wording for its cycle, and a cycle that has no entry in
 * PER_CYCLE_LABELS falls back to the yearly one instead of leaving a gap.
 */
export function SubscriptionStatus({ subscription: term }: { subscription: SubscriptionTerm }) {
  // The discount comes as text, so it is parsed before it is compared. '0' hides the row, and so
  // does text that is no number, since NaN is not greater than 0; '5000' shows it with a minus
  // sign.
  const { billingCycle, lastPaymentDate, discountAmount, notes } = term
  return (
    <ListGroup title={SUBSCRIPTION_COPY.details}>
      <ListRow
        title={BILLING_COPY.amount}
        description={getBillingCycleLabel(billingCycle)}
        trailing={
          <span className="flex items-baseline gap-1">
            <Amount size="sm" value={term.finalAmount} />
            <span className="text-xs">{PER_CYCLE_LABELS[billingCycle] ?? PER_CYCLE_LABELS.yearly}</span>
          </span>
        }
      />
      <ListRow title={SUBSCRIPTION_COPY.autoRenew} trailing={term.autoRenew ? ON_OFF_LABELS.on : ON_OFF_LABELS.off} />
      <ListRow title={SUBSCRIPTION_COPY.start} trailing={formatDay(term.startDate)} />
      {lastPaymentDate && <ListRow title={SUBSCRIPTION_COPY.lastPayment} trailing={formatDay(lastPaymentDate)} />}
      {Number.parseFloat(discountAmount) > 0 && (
        <ListRow
          title={BILLING_COPY.discount}
          trailing={<Amount size="sm" tone="success" sign="minus" value={discountAmount} />}
        />
      )}
      {notes && <ListRow title={BILLING_COPY.notes} description={notes} />}
    </ListGroup>
  )
}

/**
 * startsAt is the end of the current term, which the card takes from the answer's endDate, and not
 * a date of the queued term itself. Here a count of 0 reads as no staff, without the mention of
 * the owner that the summary makes.
 */
export function QueuedTerm({ term, startsAt }: { term: SubscriptionTerm; startsAt: string | null }) {
  return (
    <ListGroup title={SUBSCRIPTION_COPY.queued} description={SUBSCRIPTION_COPY.queuedStarts(formatDay(startsAt))}>
      <ListRow title={BILLING_COPY.subscription} trailing={term.plan?.displayName || BILLING_COPY.unnamed} />
      <ListRow
        title={BILLING_COPY.staff}
        trailing={term.userCount ? BILLING_COPY.staffCount(term.userCount) : SUBSCRIPTION_COPY.noStaff}
      />
      <ListRow title={SUBSCRIPTION_COPY.cycle} trailing={getBillingCycleLabel(term.billingCycle)} />
    </ListGroup>
  )
}
