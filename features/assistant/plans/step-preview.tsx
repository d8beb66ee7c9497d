/*
 * Shows the first steps of a plan, one line each, with a few of their detail values beside the
 * summary. Values are drawn by DetailValue, which receives onRevise. When steps remain beyond the
 * preview limit, a button counts them and calls onShowAll, which the parent handles.
 */
import { ChevronLeft } from 'lucide-react'
import { Fragment, type MouseEventHandler } from 'react'
import { moreLinesLabel, PLAN_PREVIEW_LINES } from '../model/plan-copy'
import type { PlanStep } from '../model/plan-view'
import { DetailValue, type ReviseProps } from './detail-value'
import { PlanTextButton } from './plan-text-button'

/**
 * Details flagged as more are removed before this limit applies, so they never use up a place:
 * with the first of three flagged, the second and third are shown.
 */
const VALUES_PER_LINE = 2

interface StepPreviewProps extends ReviseProps {
  steps: PlanStep[]
  onShowAll: MouseEventHandler<HTMLElement>
}

/** The first steps of a waiting plan, a line each. */
export function StepPreview({ steps, onRevise, onShowAll }: StepPreviewProps) {
  // No steps means no wrapper either, so the parent gets no empty block.
  if (steps.length === 0) return null
  return (
    <div>
      <ul className="divide-y">
        {steps.slice(0, PLAN_PREVIEW_LINES).map((step) => (
          <li
            key={step.id}
            className="flex flex-wrap items-baseline justify-between gap-x-4 py-2 text-body-sm first:pt-0"
          >
            <span className="min-w-0 font-medium">{step.summaryFa}</span>
            <span className="min-w-0 text-ink-2">
              {step.details
                .filter(({ more }) => !more)
                .slice(0, VALUES_PER_LINE)
                .map((detail, index) => (
                  <Fragment key={detail.labelFa + detail.valueFa}>
                    {index > 0 && '، '}
                    <DetailValue step={step} detail={detail} onRevise={onRevise} />
                  </Fragment>
                ))}
            </span>
          </li>
        ))}
      </ul>
      {steps.length > PLAN_PREVIEW_LINES && (
        <PlanTextButton aria-haspopup="dialog" onClick={onShowAll}>
          {moreLinesLabel(steps.length - PLAN_PREVIEW_LINES)}
          <ChevronLeft aria-hidden />
        </PlanTextButton>
      )}
    </div>
  )
}
