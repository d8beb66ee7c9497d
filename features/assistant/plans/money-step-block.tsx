/*
 * Draws a step that gives customers credit: its recipe, its rows, an optional sample of the
 * message and an optional box to confirm it. The block and the checkbox both read the step through
 * moneyBlockOf, so they name the same recipe. Whether the box is ticked belongs to the caller and
 * comes in through MoneyConfirm; only the opening of the sample is kept here.
 */
import { ArrowLeft, Gift } from 'lucide-react'
import { type Ref, useId, useState } from 'react'
import { Checkbox } from '@/kit/forms/checkbox'
import { cn } from '@/kit/foundation/cn'
import {
  isManualCreditOp,
  MONEY_CONFIRM_LABEL,
  moneyBlockEyebrow,
  moneyConfirmText,
  PLAN_ACTION_COPY,
  PLAN_CARD_COPY,
} from '../model/plan-copy'
import type { PlanStep } from '../model/plan-view'
import { type MoneyRow, moneyBlockOf } from './money-block'
import { PlanSmsPreview } from './plan-sms-preview'
import { PlanTextButton } from './plan-text-button'

export interface MoneyConfirm {
  checked: boolean
  onChange: (checked: boolean) => void
  /**
   * Lets the caller move the focus to the box when an approval is refused.
   */
  checkboxRef?: Ref<HTMLButtonElement>
}

interface MoneyConfirmCheckProps extends MoneyConfirm {
  step: PlanStep
  className?: string
}

/**
 * The label's after layer covers the whole relative row, so a tap anywhere in it toggles the box,
 * while z-1 keeps the checkbox above that layer. The id comes from useId and not from the step,
 * because the same step may be confirmed in two places at once.
 */
export function MoneyConfirmCheck({ step, checked, onChange, checkboxRef, className }: MoneyConfirmCheckProps) {
  const id = useId()
  return (
    <div
      data-money-confirm={step.id}
      className={cn('relative flex min-h-11 items-center gap-3 text-body-sm', className)}
    >
      {/* The ring also shows after a tap: a refused approval sends the focus here to point at what is missing. */}
      <Checkbox
        id={id}
        ref={checkboxRef}
        checked={checked}
        onCheckedChange={onChange}
        className="z-1 scroll-my-16 ring-brand/60 not-data-checked:focus:ring-3"
      />
      <label htmlFor={id} className="flex-1 cursor-pointer after:absolute after:inset-0">
        <b>{MONEY_CONFIRM_LABEL}:</b> {moneyConfirmText(moneyBlockOf(step).recipeFa, step.op)}
      </label>
    </div>
  )
}

/**
 * The strike and the arrow say nothing reliable to a screen reader, so hidden words stand in for
 * them: a value of 10 with 5 before it is read as from 5 to 10. Without an earlier value the text
 * stands alone.
 */
function MoneyValue({ valueFa, beforeFa }: MoneyRow) {
  if (!beforeFa) return valueFa
  return (
    <>
      <span className="sr-only">{PLAN_CARD_COPY.from} </span>
      <s className="text-ink-2">{beforeFa}</s>
      <ArrowLeft aria-hidden className="mx-1.5 inline size-4 text-ink-2" />
      <span className="sr-only"> {PLAN_CARD_COPY.to} </span>
      <span className="font-medium">{valueFa}</span>
    </>
  )
}

interface MoneyStepBlockProps {
  step: PlanStep
  warning?: string
  /**
   * Without it the block is for reading only and has no checkbox.
   */
  confirm?: MoneyConfirm
  className?: string
}

/**
 * A manual credit step has no recipe, so its heading falls back to the step's summary, and it gets
 * no sample even if it carries a message.
 */
export function MoneyStepBlock({ step, warning, confirm, className }: MoneyStepBlockProps) {
  const headingId = useId()
  const [showsSample, setShowsSample] = useState(false)
  const { recipeFa, rows, sampleNoteFa } = moneyBlockOf(step)
  // The note is added in brackets only when there is one. This label shows while the sample is
  // closed; once open, the button offers to hide it.
  const sampleLabel = PLAN_CARD_COPY.customerSample + (sampleNoteFa ? ` (${sampleNoteFa})` : '')
  return (
    <section
      aria-labelledby={headingId}
      data-money-step={step.id}
      className={cn('flex flex-col gap-2 rounded-xl bg-canvas p-3', className)}
    >
      <div className="flex items-center gap-3">
        <span className="grid size-9 shrink-0 place-items-center rounded-full bg-money-soft text-money-ink">
          <Gift aria-hidden />
        </span>
        <div className="min-w-0">
          <p className="text-ink-2 text-micro">{moneyBlockEyebrow(step.op)}</p>
          <h3 id={headingId} className="truncate font-semibold text-body-sm">
            {recipeFa ?? step.summaryFa}
          </h3>
        </div>
      </div>
      {rows.length > 0 && (
        <dl className="grid grid-cols-[fit-content(40%)_1fr] gap-x-4 gap-y-1 text-body-sm">
          {rows.map((row) => (
            <div key={row.labelFa + row.valueFa} className="contents">
              <dt className="text-ink-2">{row.labelFa}</dt>
              <dd className="nums-price min-w-0">
                <MoneyValue {...row} />
              </dd>
            </div>
          ))}
        </dl>
      )}
      {warning && <p className="text-caption text-ink-2">{warning}</p>}
      {step.sms && !isManualCreditOp(step.op) && (
        <>
          <PlanTextButton
            aria-expanded={showsSample}
            className="self-start"
            onClick={() => setShowsSample(!showsSample)}
          >
            {showsSample ? PLAN_ACTION_COPY.hideSmsText : sampleLabel}
          </PlanTextButton>
          {showsSample && <PlanSmsPreview sms={{ ...step.sms, sample: true }} />}
        </>
      )}
      {confirm && <MoneyConfirmCheck step={step} {...confirm} className="border-t pt-2" />}
    </section>
  )
}
