/*
 * Shows one question's options as numbered rows inside a fieldset, plus a row for an answer of
 * one's own when the question allows it. The answers live in the questionnaire handed in as form:
 * a press goes to form.pick, typing goes to form.write, and the picked look is read back from
 * form.answer on the next render. While form.isWriting holds, the last row is replaced by a text
 * field. One key handler on the fieldset serves every element marked data-row.
 */
import { ArrowUp, Check } from 'lucide-react'
import { type FormEvent, type KeyboardEvent, useEffect, useRef } from 'react'
import { Button } from '@/kit/actions/button'
import { Input } from '@/kit/forms/input'
import { cn } from '@/kit/foundation/cn'
import { faCount } from '../model/fa-count'
import { optionValue } from '../model/question-answers'
import { isFocusLost } from '../thread/swap'
import { QUESTION_COPY } from './dock-copy'
import type { Questionnaire } from './use-questionnaire'

const OWN_ANSWER_MAX = 200
const ARROW_STEPS: Record<string, number> = { ArrowDown: 1, ArrowUp: -1 }

const ROW =
  'pressable focus-inset flex min-h-11 w-full items-center gap-3 rounded-lg px-2 py-1.5 text-start [--press-scale:0.99] hover:bg-canvas disabled:opacity-45'
const PICKED_ROW = 'bg-identity-soft hover:bg-identity-soft'
const SQUARE = 'icons-4 grid size-7 shrink-0 place-items-center rounded-md text-caption'

interface RowProps {
  form: Questionnaire
  disabled: boolean
}

function moveByArrow(event: KeyboardEvent<HTMLElement>) {
  const step = ARROW_STEPS[event.key]
  const rows = [...event.currentTarget.querySelectorAll<HTMLElement>('[data-row]')]
  const at = rows.indexOf(event.target as HTMLElement)
  // The text field carries no data-row, so a key pressed in it gives -1 here and keeps its usual
  // effect.
  if (!step || at < 0) return
  event.preventDefault()
  // There is no wrapping: with three rows, ArrowUp on the first asks for rows[-1] and ArrowDown on
  // the last for rows[3], both undefined, so the focus stays put.
  rows[at + step]?.focus()
}

function OwnAnswer({ form, disabled }: RowProps) {
  const { question, answer, isLast, isWriting } = form
  // One ref serves both the button and the input, of which one is mounted at a time; the
  // intersection type lets it fit either.
  const control = useRef<HTMLInputElement & HTMLButtonElement>(null)
  // Remembers isWriting from the last run of the effect, so a first render with the row closed
  // does not pull the focus.
  const wasWriting = useRef(false)
  // Spaces alone count as no answer. The field itself keeps the untrimmed text, or a space between
  // two words could not be typed.
  const typed = answer.other.trim()

  // The row and the field take each other's place, and the focus goes along.
  useEffect(() => {
    if (isWriting || (wasWriting.current && isFocusLost())) control.current?.focus({ preventScroll: true })
    wasWriting.current = isWriting
  }, [isWriting])

  function submit(event: FormEvent) {
    event.preventDefault()
    // Opening the field does not clear an earlier pick, so on a single-choice question Enter in a
    // blank field would move on with that pick. With several picks a blank field is fine, as
    // moveOn itself refuses a question without an answer.
    if (question.multiple || typed) form.moveOn()
  }

  if (!isWriting) {
    return (
      <button
        ref={control}
        type="button"
        data-row=""
        disabled={disabled}
        className={cn(ROW, typed ? PICKED_ROW : 'text-ink-2')}
        onClick={() => form.setIsWriting(true)}
      >
        <span aria-hidden className={cn(SQUARE, 'border border-line-strong border-dashed')}>
          …
        </span>
        <span className="truncate">{typed || QUESTION_COPY.other}</span>
      </button>
    )
  }
  return (
    <form className="flex items-center gap-2 px-2 py-0.5" onSubmit={submit}>
      <Input
        ref={control}
        value={answer.other}
        aria-label={QUESTION_COPY.ownAnswer}
        placeholder={QUESTION_COPY.write}
        maxLength={OWN_ANSWER_MAX}
        autoComplete="off"
        enterKeyHint={isLast ? 'send' : 'next'}
        className="h-11"
        onChange={(event) => form.write(event.target.value)}
      />
      {!question.multiple && (
        <Button
          type="submit"
          size="icon"
          aria-label={isLast ? QUESTION_COPY.send : QUESTION_COPY.next}
          disabled={disabled || !typed}
        >
          <ArrowUp aria-hidden className={cn(!isLast && '-rotate-90')} />
        </Button>
      )}
    </form>
  )
}

export function QuestionOptions({ form, disabled, labelId }: RowProps & { labelId: string }) {
  const { options, multiple, allowOther } = form.question
  return (
    <fieldset aria-labelledby={labelId} className="-mx-2 flex min-w-0 flex-col gap-0.5" onKeyDown={moveByArrow}>
      {options.map((option, position) => {
        const isPicked = form.answer.values.includes(optionValue(option))
        // Positions count from 0 while the row shows position + 1, the digit that useQuestionKeys
        // turns back: key 1 leads to pick(0).
        const pick = () => form.pick(position)
        return (
          <button
            key={optionValue(option) + option.labelFa}
            type="button"
            data-row=""
            disabled={disabled}
            aria-keyshortcuts={String(position + 1)}
            {...(multiple ? { role: 'checkbox', 'aria-checked': isPicked } : { 'aria-current': isPicked || undefined })}
            className={cn(ROW, isPicked && PICKED_ROW)}
            onClick={pick}
          >
            <span aria-hidden className={cn(SQUARE, isPicked ? 'bg-ink text-on-ink' : 'bg-sunken text-ink-2')}>
              {multiple && isPicked ? <Check /> : faCount(position + 1)}
            </span>
            <span className="min-w-0 font-medium">
              {option.labelFa}
              {option.descriptionFa && (
                <span className="block font-normal text-caption text-ink-2">{option.descriptionFa}</span>
              )}
            </span>
          </button>
        )
      })}
      {allowOther && <OwnAnswer form={form} disabled={disabled} />}
    </fieldset>
  )
}
