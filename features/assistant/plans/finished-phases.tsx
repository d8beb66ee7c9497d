// The four ends of a plan, and the way on that each of them offers.
import { ChevronLeft, Undo2 } from 'lucide-react'
import type { MouseEventHandler, ReactNode } from 'react'
import { Link } from '@/core/router'
import { Spinner } from '@/kit/feedback/spinner'
import { formatTime } from '@/kit/format/day-and-time'
import {
  PLAN_ACTION_COPY,
  PLAN_BANNER_COPY,
  PLAN_CARD_COPY,
  progressLabel,
  smsQueuedLabel,
  undoActionLabel,
  undoUntilLabel,
} from '../model/plan-copy'
import { hasIrreversibleDone, planProgress } from '../model/plan-rules'
import type { InactivePlanStatus, PlanView } from '../model/plan-view'
import { vorliApprovalText, vorliDoneStatusText } from '../model/status'
import { VORLI_STATUS_COPY, vorliStepFailedText } from '../vorli-copy'
import { ActionError, CardButton, CardHeading, type PhaseProps } from './card-parts'
import { StatusMark } from './plan-step-status-icon'
import { PlanTextButton, TEXT_LINK } from './plan-text-button'
import { recipientsOf } from './step-rows'

interface UndoProps {
  /** Absent while the plan cannot be undone. */
  onUndo?: () => unknown
}

/**
 * React draws nothing for false, so a row whose buttons are all absent is an empty div, and
 * empty:hidden takes it out of the layout. That happens in FailedPhase when there is neither a
 * failed step nor an undo.
 */
const ACTION_ROW = 'flex flex-wrap items-center gap-x-3 gap-y-2 empty:hidden'

/** The line under a heading that has a mark. */
const Remark = ({ children }: { children: ReactNode }) => (
  <p className="-mt-2 ps-9 text-body-sm text-ink-2">{children}</p>
)

/**
 * Joins up to two sentences and leaves out those with a count of zero. With no recipients and 2
 * skipped steps the list is [false, skipped(2)], and only the second is left. With neither the
 * result is an empty string, and SucceededPhase draws no remark.
 */
function doneSummary({ steps }: PlanView) {
  // Only steps that succeeded count, so the recipients of a skipped step are not reported as
  // queued.
  const queued = recipientsOf(steps.filter(({ status }) => status === 'succeeded'))
  const skipped = steps.filter(({ status }) => status === 'skipped').length
  return [queued > 0 && smsQueuedLabel(queued), skipped > 0 && PLAN_CARD_COPY.skipped(skipped)]
    .filter(Boolean)
    .join(' ')
}

/**
 * The button depends on onUndo alone. A null undoUntil leaves out just the time beside it, and
 * without onUndo the time is not shown either.
 */
export function SucceededPhase(props: PhaseProps & UndoProps & { undoUntil: number | null }) {
  const { plan, headingId, action, onUndo, undoUntil } = props
  const summary = doneSummary(plan)
  return (
    <>
      <CardHeading id={headingId} mark={<StatusMark status="succeeded" />}>
        {vorliDoneStatusText(plan)}
      </CardHeading>
      {summary && <Remark>{summary}</Remark>}
      <div className="-mt-2 flex flex-wrap gap-x-4 ps-9 empty:hidden">
        {plan.receiptLinks?.map(({ labelFa, path }) => (
          <Link key={path} href={path} className={TEXT_LINK}>
            {labelFa}
            <ChevronLeft aria-hidden />
          </Link>
        ))}
      </div>
      {onUndo && (
        <div className={ACTION_ROW}>
          <CardButton variant="outline" {...action.stateOf('undo')} onClick={() => action.run('undo', onUndo)}>
            <Undo2 aria-hidden className="rtl:-scale-x-100" />
            {undoActionLabel(plan)}
          </CardButton>
          {undoUntil !== null && (
            <span className="text-caption text-ink-2">{undoUntilLabel(formatTime(undoUntil))}</span>
          )}
        </div>
      )}
      <ActionError action={action} />
    </>
  )
}

interface FailedPhaseProps extends PhaseProps, UndoProps {
  onRetry: (stepId: string) => unknown
  /**
   * Absent when the step may not be skipped; retry has no such switch and is offered whenever
   * there is a failed step.
   */
  onSkip?: (stepId: string) => unknown
}

/**
 * Each text falls back in turn. The heading takes doneFa, or else the progress label with a full
 * stop. The remark takes the plan's error message, then a sentence naming the failed step, then
 * the general one.
 */
export function FailedPhase({ plan, headingId, action, onUndo, onRetry, onSkip }: FailedPhaseProps) {
  // May be absent. Retry and skip both need its id, so without it undo is the only way on that can
  // be drawn.
  const { failed } = planProgress(plan)
  // Undo is a PlanTextButton here and sets its own busy and disabled attributes. The "||
  // undefined" removes an attribute instead of writing it as false.
  return (
    <>
      <CardHeading id={headingId} mark={<StatusMark status="failed" />}>
        {plan.doneFa ?? `${progressLabel(plan)}.`}
      </CardHeading>
      <Remark>
        {plan.error?.messageFa ?? (failed ? vorliStepFailedText(failed.summaryFa) : VORLI_STATUS_COPY.planFailed)}
      </Remark>
      <ActionError action={action} />
      <div className={ACTION_ROW}>
        {failed && (
          <CardButton {...action.stateOf('retry')} onClick={() => action.run('retry', () => onRetry(failed.id))}>
            {PLAN_ACTION_COPY.retry}
          </CardButton>
        )}
        {failed && onSkip && (
          <CardButton
            variant="outline"
            {...action.stateOf('skip')}
            onClick={() => action.run('skip', () => onSkip(failed.id))}
          >
            {PLAN_ACTION_COPY.skip}
          </CardButton>
        )}
        {onUndo && (
          <PlanTextButton
            aria-busy={action.busy === 'undo' || undefined}
            aria-disabled={action.busy !== null || undefined}
            onClick={() => action.run('undo', onUndo)}
          >
            {action.busy === 'undo' && <Spinner size="sm" aria-hidden />}
            {undoActionLabel(plan)}
          </PlanTextButton>
        )}
      </div>
    </>
  )
}

/**
 * An end without buttons, so action goes unused. The remark is added only if something done cannot
 * be taken back, since the heading alone would suggest that everything was.
 */
export function CompensatedPhase({ plan, headingId }: PhaseProps) {
  return (
    <>
      <CardHeading id={headingId} mark={<StatusMark status="compensated" />}>
        {VORLI_STATUS_COPY.undoDone}
      </CardHeading>
      {hasIrreversibleDone(plan) && <Remark>{PLAN_CARD_COPY.sentSmsStay}</Remark>}
    </>
  )
}

interface InactivePhaseProps extends PhaseProps {
  status: InactivePlanStatus
  /**
   * Absent when no new proposal can be asked for. A cancelled plan does not offer it even when it
   * is given.
   */
  onRepropose?: () => void
  onShowDetails: MouseEventHandler<HTMLElement>
}

/**
 * Neither button goes through action.run, so this phase has no busy state and draws no
 * ActionError.
 */
export function InactivePhase({ plan, headingId, status, onRepropose, onShowDetails }: InactivePhaseProps) {
  const banner = PLAN_BANNER_COPY[status]
  // Shown only where it adds something: a reason equal to the banner would stand there twice, and
  // for an expired plan the banner is enough.
  const reason = plan.error?.messageFa
  return (
    <>
      <CardHeading id={headingId}>
        {vorliApprovalText(plan)} <span className="block font-normal text-body-sm text-ink-2">{banner}</span>
      </CardHeading>
      {reason && reason !== banner && status !== 'expired' && <p className="-mt-3 text-body-sm text-ink-2">{reason}</p>}
      <div className={ACTION_ROW}>
        {onRepropose && status !== 'cancelled' && (
          <CardButton variant="outline" onClick={() => onRepropose()}>
            {PLAN_ACTION_COPY.repropose}
          </CardButton>
        )}
        <PlanTextButton aria-haspopup="dialog" className="-my-1.5" onClick={onShowDetails}>
          {PLAN_ACTION_COPY.details}
        </PlanTextButton>
      </div>
    </>
  )
}
