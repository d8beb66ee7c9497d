/*
 * Picks the input that fits a question's type and translates between the stored answer and what
 * that input works with. AnswerInput narrows the value or passes it to a small adapter, and each
 * adapter reports changes through the same onChange. Answers of the wrong kind are turned into
 * "nothing chosen" on the way in, so a control does not receive a value it cannot show. The aria
 * attributes and the disabled flag travel along in the rest props.
 */
import { useId } from 'react'
import { formatPersianDateWithWeekday } from '@/core/dates/display'
import { gregorianDayKey, parseServerDay } from '@/core/dates/server-dates'
import { DatePicker } from '@/kit/dates/date-picker'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { Textarea } from '@/kit/forms/textarea'
import { answerIsComplete, isMatrixAnswer, NO_OPINION } from '../model/survey-answers'
import { SURVEY_LIMITS } from '../model/survey-definition'
import type { AnswerInputProps } from './answer-control'
import { ANSWERING_COPY, fitSideBySide } from './answering-copy'
import { ChoiceQuestion } from './choice-question'
import { NumberTextInput } from './number-text-input'
import { NpsInput, RatingInput, RatingMatrix } from './rating-inputs'

export interface BooleanTexts {
  yesLabel?: string
  noLabel?: string
}

/**
 * Zero passes, as it must for a scale that starts at 0; the no-opinion answer does not, so the
 * rating case lets it through by itself.
 */
const asNumber = (value: unknown) => (typeof value === 'number' ? value : undefined)
const asText = (value: unknown) => (typeof value === 'string' ? value : '')

/** The input of a question's type. A value of another type's kind is shown as no answer. */
export function AnswerInput({ yesLabel, noLabel, ...props }: AnswerInputProps & BooleanTexts) {
  // The two scales get question and value taken apart, while the other inputs receive props whole.
  // The yes and no texts are already split off and reach the boolean input alone.
  const { question, value, ...rest } = props
  const { labels, allowNa } = question

  switch (question.type) {
    case 'rating':
      return (
        <RatingInput
          value={value === NO_OPINION ? value : asNumber(value)}
          labels={labels}
          allowNa={allowNa}
          {...rest}
        />
      )
    case 'nps':
      return <NpsInput value={asNumber(value)} labels={labels} {...rest} />
    case 'rating_matrix':
      return <MatrixInput {...props} />
    case 'single':
    case 'multi':
    case 'dropdown':
      return <ChoiceQuestion {...props} />
    case 'boolean':
      return <BooleanInput yesLabel={yesLabel} noLabel={noLabel} {...props} />
    case 'number':
      return <NumberInput {...props} />
    case 'text':
      return <TextInput {...props} />
    case 'date':
      return <DateInput {...props} />
  }
}

function MatrixInput({ question, value, ...props }: AnswerInputProps) {
  const { rows = [], labels, allowNa } = question
  // Tests each row by cutting the question down to that row, so the completeness rule stays in
  // answerIsComplete and is not repeated here. The open rows are marked only once the whole
  // question is flagged invalid.
  const openRows = rows.filter((row) => !answerIsComplete({ ...question, rows: [row] }, value))
  return (
    <RatingMatrix
      rows={rows}
      value={isMatrixAnswer(value) ? value : undefined}
      labels={labels}
      allowNa={allowNa}
      invalidRows={props['aria-invalid'] ? openRows.map(({ id }) => id) : undefined}
      {...props}
    />
  )
}

function BooleanInput({
  question: { labels },
  value,
  onChange,
  yesLabel = ANSWERING_COPY.yes,
  noLabel = ANSWERING_COPY.no,
  ...control
}: AnswerInputProps & BooleanTexts) {
  // The high label stands for yes and the low one for no. An empty label also falls back to the
  // default text, which ?? would not do.
  const yes = labels?.high || yesLabel
  const no = labels?.low || noLabel
  // Reads "no" for a missing answer too, so it counts only behind the boolean check below; an
  // unanswered question passes null and selects neither tile.
  const chosen = value ? 'yes' : 'no'
  return (
    <ChoiceGroup
      layout={fitSideBySide([yes, no]) ? 'grid' : 'list'}
      value={typeof value === 'boolean' ? chosen : null}
      onValueChange={(tile: string) => onChange(tile === 'yes')}
      {...control}
    >
      <ChoiceTile value="yes" label={yes} />
      <ChoiceTile value="no" label={no} />
    </ChoiceGroup>
  )
}

function NumberInput({ question: { min, max, unit }, value, ...props }: AnswerInputProps) {
  // Compares with undefined so that a bound of 0 still counts. With min 0 and max 10 the hint
  // shows the range; with one bound alone there is no hint. A minus sign needs a min below zero,
  // such as -5.
  const hasRange = min !== undefined && max !== undefined
  return (
    <div className="flex items-center gap-3">
      <NumberTextInput
        allowDecimal
        allowNegative={min !== undefined && min < 0}
        placeholder={hasRange ? ANSWERING_COPY.range(min, max) : undefined}
        // The field runs left to right for its digits; the hint is a Persian phrase.
        className="max-w-40 text-center placeholder-shown:[direction:rtl]"
        value={asNumber(value)}
        {...props}
      />
      {unit && <span className="text-body text-ink-2">{unit}</span>}
    </div>
  )
}

function TextInput({ question, value, onChange, ...control }: AnswerInputProps) {
  // An emptied field reports undefined rather than an empty string, which removes the answer.
  // Spaces are reported as typed.
  const text = asText(value)
  const maxLength = question.maxLength ?? SURVEY_LIMITS.defaultMaxLength
  return (
    <div className="flex flex-col gap-1.5">
      <Textarea
        // Browsers lay an empty "auto" field out from the left.
        dir={text ? 'auto' : undefined}
        rows={question.long ? 4 : 1}
        className={question.long ? 'min-h-32' : 'min-h-12 py-2.25'}
        maxLength={maxLength}
        value={text}
        onChange={({ target }) => onChange(target.value || undefined)}
        {...control}
      />
      <p aria-live="polite" className="self-end text-caption text-ink-2">
        {ANSWERING_COPY.outOf(text.length, maxLength)}
      </p>
    </div>
  )
}

/**
 * The answer is kept as a day key in text form, parsed for the picker and formatted again on
 * change. A cleared picker gives no day, and that empty value is passed on without formatting. The
 * question is taken out here so that it does not reach DatePicker with the rest.
 */
function DateInput({ question: _question, value, onChange, ...control }: AnswerInputProps) {
  const id = useId()
  return (
    <DatePicker
      clearable
      format={formatPersianDateWithWeekday}
      value={parseServerDay(asText(value))}
      onChange={(day) => onChange(day && gregorianDayKey(day))}
      {...control}
      id={id}
      // A button has no value: its own text, the day, must follow the question in its name.
      aria-labelledby={`${control['aria-labelledby']} ${id}`}
    />
  )
}
