/*
 * Shows a plan while it runs: a heading, a progress bar, and a shortened list of steps with their
 * live status. Rider steps are filtered out first and the rest goes through collapsedStepRows,
 * which keeps the first few plus any that run, failed or wait for their own approval.
 */
import { Progress } from '@/kit/feedback/progress'
import { cn } from '@/kit/foundation/cn'
import { moreLinesLabel, PLAN_CARD_COPY, progressLabel } from '../model/plan-copy'
import { planProgress } from '../model/plan-rules'
import { vorliExecutingStatusText } from '../model/status'
import { VorliMark } from '../vorli-mark'
import { CardHeading, type PhaseProps } from './card-parts'
import { SpokenStepMark } from './plan-step-list'
import { PlanStepStatusIcon } from './plan-step-status-icon'
import { collapsedStepRows, isRiderStep, stepRowKey } from './step-rows'

/**
 * Up to seven steps are listed in full, as a gap must stand for more than one. With eight quiet
 * steps, six are listed and a gap counts the other two.
 */
const LISTED_STEPS = 6

export function RunningPhase({ plan, headingId }: PhaseProps) {
  // The bar takes a percentage, but its aria value is the count: 2 of 4 gives a value of 50 and an
  // aria-valuenow of 2. A total of 0 yields 0 and avoids dividing by it.
  const { succeeded, total } = planProgress(plan)
  // The test needs the whole plan, since a staff_services.assign step is a rider only beside a
  // services.create step.
  const steps = plan.steps.filter((step) => !isRiderStep(step, plan.steps))
  return (
    <>
      <CardHeading id={headingId} mark={<VorliMark state="executing" size={18} />}>
        {vorliExecutingStatusText(plan)}
      </CardHeading>
      <Progress
        value={total && (succeeded / total) * 100}
        max={total}
        aria-label={PLAN_CARD_COPY.progress}
        aria-valuenow={succeeded}
        aria-valuetext={progressLabel(plan)}
        className="h-1.5 *:duration-500"
      />
      <ol className="flex flex-col gap-2 text-body-sm empty:hidden">
        {collapsedStepRows(steps, LISTED_STEPS).map((row, index) =>
          row.type === 'gap' ? (
            <li key={stepRowKey(row, index)} className="ps-9 text-caption text-ink-2">
              {moreLinesLabel(row.count)}
            </li>
          ) : (
            <li key={stepRowKey(row, index)} data-status={row.step.status} className="flex gap-3">
              <PlanStepStatusIcon step={row.step} showStatus />
              <span className={cn('relative truncate', row.step.status === 'pending' && 'text-ink-3')}>
                <SpokenStepMark step={row.step} showStatus />
                {row.step.summaryFa}
              </span>
            </li>
          ),
        )}
      </ol>
    </>
  )
}
