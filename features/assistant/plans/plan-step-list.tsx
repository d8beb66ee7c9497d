/*
 * Draws plan steps as an ordered list whose rows are either a full step or a gap standing for a
 * number of hidden steps. The rows arrive already chosen, so nothing is collapsed here. The
 * showStatus flag travels from the list through each row to its mark; without it the steps read as
 * a numbered proposal. The visible mark is aria-hidden, so every step row also carries its number,
 * and its status when shown, as screen-reader text ahead of the summary.
 */
import { cn } from '@/kit/foundation/cn'
import { hiddenStepsLabel, PLAN_STEP_STATUS_COPY, stepNumberLabel } from '../model/plan-copy'
import { DetailValue } from './detail-value'
import { PlanSmsPreview } from './plan-sms-preview'
import { PlanStepStatusIcon, type StepProps } from './plan-step-status-icon'
import { type StepRow, stepRowKey } from './step-rows'

/**
 * Repeated lines are dropped because the text itself is the React key, and the first occurrence
 * keeps its place: a, b, a gives the two items a and b.
 */
export function Bullets({ lines, className }: { lines: string[]; className?: string }) {
  return (
    <ul className={cn('list-disc ps-5 text-body-sm text-ink-2', className)}>
      {[...new Set(lines)].map((line) => (
        <li key={line}>{line}</li>
      ))}
    </ul>
  )
}

/** What a screen reader hears in place of the step's mark. */
export function SpokenStepMark({ step, showStatus }: StepProps) {
  // The status goes between the number and the colon, so the summary that follows is heard as one
  // sentence. Without showStatus the number stands alone.
  const status = showStatus ? `، ${PLAN_STEP_STATUS_COPY[step.status]}` : ''
  return <span className="sr-only">{`${stepNumberLabel(step.seq)}${status}: `}</span>
}

export function PlanStepRow({ step, showStatus, className }: StepProps) {
  const { status, details, sms, notesFa, errorFa } = step
  // Dimming depends on showStatus, while data-status and aria-current below follow the real status
  // either way. An errorFa is shown whatever the status, but in the danger colour only for a
  // failed step.
  const isDimmed = showStatus && (status === 'skipped' || status === 'compensated')
  return (
    <li
      data-status={status}
      aria-current={status === 'running' ? 'step' : undefined}
      className={cn('flex gap-3', className)}
    >
      <PlanStepStatusIcon step={step} showStatus={showStatus} />
      <div className="flex min-w-0 flex-1 flex-col gap-1.5">
        <p className={cn('font-medium text-body-sm', isDimmed && 'text-ink-3')}>
          <SpokenStepMark step={step} showStatus={showStatus} />
          {step.summaryFa}
        </p>
        {details.length > 0 && (
          <dl className="flex flex-wrap gap-x-4 gap-y-0.5 text-caption">
            {details.map((detail) => (
              <div key={detail.labelFa + detail.valueFa} className="flex min-w-0 gap-1">
                <dt className="shrink-0 text-ink-2">{detail.labelFa}:</dt>
                <dd className="min-w-0">
                  <DetailValue step={step} detail={detail} />
                </dd>
              </div>
            ))}
          </dl>
        )}
        {sms && <PlanSmsPreview sms={sms} />}
        {notesFa && <Bullets lines={notesFa} className="text-caption" />}
        {errorFa && (
          <p className={cn('text-body-sm', status === 'failed' ? 'font-medium text-danger' : 'text-ink-2')}>
            {errorFa}
          </p>
        )}
      </div>
    </li>
  )
}

interface PlanStepListProps {
  rows: StepRow[]
  showStatus?: boolean
  className?: string
}

export function PlanStepList({ rows, showStatus, className }: PlanStepListProps) {
  return (
    <ol className={cn('flex flex-col gap-4', className)}>
      {rows.map((row, index) =>
        row.type === 'step' ? (
          <PlanStepRow key={stepRowKey(row, index)} step={row.step} showStatus={showStatus} />
        ) : (
          <li key={stepRowKey(row, index)} className="flex gap-3 text-caption text-ink-2">
            <span aria-hidden className="w-6 text-center">
              ⋮
            </span>
            {hiddenStepsLabel(row.count)}
          </li>
        ),
      )}
    </ol>
  )
}
