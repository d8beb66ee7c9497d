import { ChevronLeft } from 'lucide-react'
import { Fragment, type KeyboardEvent, type MouseEventHandler, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { Input } from '@/kit/forms/input'
import { cn } from '@/kit/foundation/cn'
import { GUESS_HINT, isGuessDetail, moreLinesLabel, PLAN_PREVIEW_LINES } from '../model/plan-copy'
import type { PlanStep, PlanStepDetail } from '../model/plan-view'
import { GUESSED } from './plan-step-list'
import { PlanTextButton } from './plan-text-button'
import { useTypedValue } from './typed-values'

const VALUES_PER_LINE = 2

interface ValueProps {
  step: PlanStep
  detail: PlanStepDetail
  /** Sends what was typed over the guesses. */
  onRevise?: () => void
}

const selectAll = (input: HTMLInputElement | null) => {
  input?.focus()
  input?.select()
}

function ReviseControl({ step, detail, onRevise }: Required<ValueProps>) {
  const { labelFa, valueFa } = detail
  const { typed = valueFa, setTyped } = useTypedValue(step, detail)
  const [isEditing, setIsEditing] = useState(false)
  const button = useRef<HTMLButtonElement>(null)

  function onKeyDown(event: KeyboardEvent<HTMLInputElement>) {
    if (event.nativeEvent.isComposing || (event.key !== 'Enter' && event.key !== 'Escape')) return
    // Or Enter would press the button that gets the focus back.
    event.preventDefault()
    flushSync(() => setIsEditing(false))
    button.current?.focus()
    if (event.key === 'Enter') onRevise()
    else setTyped()
  }

  if (isEditing) {
    return (
      <Input
        ref={selectAll}
        defaultValue={typed}
        placeholder={valueFa}
        aria-label={`${labelFa}، ${step.summaryFa}`}
        enterKeyHint="send"
        className="h-9 w-36 px-2"
        onChange={(event) => setTyped(event.target.value)}
        onKeyDown={onKeyDown}
        onBlur={() => setIsEditing(false)}
      />
    )
  }
  return (
    <button
      ref={button}
      type="button"
      title={GUESS_HINT}
      aria-label={`${typed}. ${GUESS_HINT}`}
      className={cn('touch-target rounded-sm text-ink', GUESSED)}
      onClick={() => setIsEditing(true)}
    >
      {typed}
    </button>
  )
}

function DetailValue({ step, detail, onRevise }: ValueProps) {
  if (!isGuessDetail(detail.labelFa)) return detail.valueFa
  if (!onRevise) return <span className={GUESSED}>{detail.valueFa}</span>
  return <ReviseControl step={step} detail={detail} onRevise={onRevise} />
}

interface StepPreviewProps extends Pick<ValueProps, 'onRevise'> {
  steps: PlanStep[]
  onShowAll: MouseEventHandler<HTMLElement>
}

/** The first steps of a waiting plan, a line each. */
export function StepPreview({ steps, onRevise, onShowAll }: StepPreviewProps) {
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
