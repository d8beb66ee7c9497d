/*
 * Draws the numbered scales: a rating from 1 to 5, a score from 0 to 10, and a matrix that repeats
 * the rating for each row. All are built from the same radio mark, and each scale is controlled,
 * so the chosen value comes from the caller and goes back through onChange. The matrix keeps no
 * state either; it merges a row's rating into the answer it was given.
 */
import { Radio } from '@base-ui/react/radio'
import { RadioGroup } from '@base-ui/react/radio-group'
import { useId } from 'react'
import { ariaTrue } from '@/kit/forms/aria'
import { cn } from '@/kit/foundation/cn'
import { type MatrixAnswer, NO_OPINION, type RatingAnswer } from '../model/survey-answers'
import type { SurveyLabels, SurveyRow } from '../model/survey-definition'
import { faNumber } from '../model/survey-numbers'
import type { AnswerControlProps } from './answer-control'
import { ANSWERING_COPY } from './answering-copy'

/**
 * The invalid border relies on the enclosing radio group carrying the "group/scale" class; without
 * that class an error would not colour the marks.
 */
const MARK_CLASSES = [
  'pressable flex shrink-0 select-none items-center justify-center rounded-full border border-line-control bg-surface text-ink',
  'hover:bg-sunken disabled:pointer-events-none disabled:opacity-50 group-aria-invalid/scale:border-danger',
  'data-checked:border-action data-checked:bg-action data-checked:text-on-action data-checked:hover:bg-action-press',
]

function Mark({
  className,
  ...props
}: {
  value: RatingAnswer
  className: string
  'aria-label'?: string
  children: string
}) {
  // A real button is rendered, with type "button" so that choosing a mark does not submit a
  // surrounding form.
  return (
    <Radio.Root nativeButton render={<button type="button" />} className={cn(MARK_CLASSES, className)} {...props} />
  )
}

function ScaleMarks({
  from,
  to,
  labels,
  className,
}: {
  from: number
  to: number
  labels?: SurveyLabels
  className: string
}) {
  // Keyed by the two end marks, so looking up a mark in between finds no caption.
  const captions = { [from]: labels?.low, [to]: labels?.high }
  // Both ends are included: from 0 to 10 gives 11 marks. The spoken name is the position, such as
  // 1 out of 5, followed by the caption if that mark has one.
  return Array.from({ length: to - from + 1 }, (_, step) => from + step).map((mark) => (
    <Mark
      key={mark}
      value={mark}
      aria-label={[ANSWERING_COPY.outOf(mark, to), captions[mark]].filter(Boolean).join('، ')}
      className={cn('text-headline', className)}
    >
      {faNumber(mark)}
    </Mark>
  ))
}

/** For the eye only: the names of the two end marks carry the captions. */
function Captions({ low, high }: SurveyLabels) {
  // With one caption, both spans are still drawn, which keeps the caption at its own end.
  if (!low && !high) return null
  return (
    <div aria-hidden className="flex justify-between gap-6 text-caption text-ink-2">
      <span>{low}</span>
      <span className="text-end">{high}</span>
    </div>
  )
}

interface ScaleProps<Value> extends AnswerControlProps {
  value?: Value
  onChange: (value: Value) => void
  labels?: SurveyLabels
}

interface RatingInputProps extends ScaleProps<RatingAnswer> {
  allowNa?: boolean
  naLabel?: string
}

export function RatingInput({
  value,
  onChange,
  labels,
  allowNa,
  naLabel = ANSWERING_COPY.noOpinion,
  ...control
}: RatingInputProps) {
  // Null, unlike undefined, keeps the radio group controlled while nothing is chosen, so an answer
  // that is removed also clears the marks.
  return (
    <RadioGroup
      data-slot="rating-input"
      dir="rtl"
      value={value ?? null}
      onValueChange={(chosen) => onChange(chosen as RatingAnswer)}
      className="group/scale flex w-full max-w-84 flex-col gap-2"
      {...control}
    >
      <div className="flex justify-between gap-1 large-text:flex-wrap">
        <ScaleMarks from={1} to={5} labels={labels} className="size-12" />
      </div>
      <Captions {...labels} />
      {allowNa && (
        <Mark value={NO_OPINION} className="mt-1 h-11 self-start px-5 font-medium text-body-sm">
          {naLabel}
        </Mark>
      )}
    </RadioGroup>
  )
}

export function NpsInput({ value, onChange, labels, ...control }: ScaleProps<number>) {
  // The marks wrap, so a caption's place does not tell which end it belongs to.
  const numbered = (mark: number, caption?: string) => caption && `${faNumber(mark)}: ${caption}`
  // The value falls back with ??, so a score of 0 stays selected instead of turning into no
  // answer.
  return (
    <RadioGroup
      data-slot="nps-input"
      dir="rtl"
      value={value ?? null}
      onValueChange={(chosen) => onChange(chosen as number)}
      className="group/scale flex w-fit max-w-full flex-col gap-2"
      {...control}
    >
      <div className="flex flex-wrap gap-2">
        <ScaleMarks from={0} to={10} labels={labels} className="size-11" />
      </div>
      <Captions low={numbered(0, labels?.low)} high={numbered(10, labels?.high)} />
    </RadioGroup>
  )
}

interface RatingMatrixProps extends ScaleProps<MatrixAnswer> {
  rows: SurveyRow[]
  allowNa?: boolean
  /**
   * Ids of the rows to mark as invalid; the other rows keep their normal look.
   */
  invalidRows?: string[]
}

export function RatingMatrix({
  rows,
  value,
  onChange,
  labels,
  allowNa,
  disabled,
  invalidRows,
  ...link
}: RatingMatrixProps) {
  // Prefixed to the row ids, so two matrices with equal row ids on one page do not share element
  // ids.
  const id = useId()
  // A change copies the current answer and replaces one row's rating; the first rating starts from
  // an undefined value, which spreads to nothing. Disabled is handed to each row's radio group,
  // while the remaining aria attributes describe the fieldset as a whole.
  return (
    <fieldset data-slot="rating-matrix" className="flex min-w-0 flex-col divide-y" {...link}>
      {rows.map((row) => (
        <div key={row.id} className="flex flex-col gap-2 not-first:pt-4 not-last:pb-4">
          <p id={id + row.id} className="font-medium text-body">
            <bdi>{row.label}</bdi>
          </p>
          <RatingInput
            aria-labelledby={id + row.id}
            aria-invalid={ariaTrue(invalidRows?.includes(row.id))}
            value={value?.[row.id]}
            onChange={(rating) => onChange({ ...value, [row.id]: rating })}
            labels={labels}
            allowNa={allowNa}
            disabled={disabled}
          />
        </div>
      ))}
    </fieldset>
  )
}
