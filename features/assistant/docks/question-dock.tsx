/*
 * Shows a questionnaire one question at a time, with a way back, a way on and a way out.
 * `useQuestionnaire` holds the position, the picks and the focus turn; this component draws that
 * state and passes the same `form` to the options and to the keyboard hook. Each change of `index`
 * slides the heading and options, while the header and the bottom row stay in place.
 */
import { ArrowRight } from 'lucide-react'
import { useId, useRef } from 'react'
import { Button } from '@/kit/actions/button'
import { faCount } from '../model/fa-count'
import type { QuestionsPart } from '../model/message-parts'
import { type QuestionnaireAnswer, questionCounter } from '../model/question-answers'
import { PlanTextButton } from '../plans/plan-text-button'
import { QUESTION_COPY } from './dock-copy'
import { DockFrame, DockHeading, DockSlide, useDockFocus } from './dock-frame'
import { QuestionOptions } from './question-options'
import { useQuestionKeys } from './use-question-keys'
import { useQuestionnaire } from './use-questionnaire'

interface QuestionDockProps {
  part: QuestionsPart
  disabled?: boolean
  autoFocus?: boolean
  /**
   * The answers are optional, so a receiver must cope with the text alone.
   */
  onSubmit: (text: string, answers?: QuestionnaireAnswer) => void
  /** The owner would rather write freely. */
  onSkip: () => void
  className?: string
}

/**
 * Draws the button that moves on for `multiple` questions only, so any other question has to
 * advance through its options or the keys. That button waits for at least one pick and shows the
 * count, and it reads "send" on the last question. Without a prompt the heading is kept for screen
 * readers only, with a general text, because the frame still takes its name from it.
 */
export function QuestionDock({
  part,
  disabled = false,
  autoFocus = false,
  onSubmit,
  onSkip,
  className,
}: QuestionDockProps) {
  const dock = useRef<HTMLElement>(null)
  // Passed as a function, so the form can ask at the moment it matters, not at render time. The
  // comparison turns the undefined of an unmounted dock into false.
  const wantsFocus = () => dock.current?.contains(document.activeElement) === true
  const form = useQuestionnaire({ part, disabled, onSubmit, wantsFocus, autoFocus })
  const { index, question, pickCount } = form
  // The index makes the id differ for each question, so the label points to the current heading
  // even if the one sliding out is still in the page.
  const headingId = useId() + index
  // With a single question there is no counter, and without a header either the whole top row is
  // left out.
  const total = part.questions.length
  useQuestionKeys(dock, form, onSkip, disabled)
  // Aims at the first option row instead of the first button, which could be the one that goes
  // back. `autoFocus` goes to the form, whose `focusTurn` decides when the focus moves.
  useDockFocus(dock, form.focusTurn, '[data-row]')

  return (
    <DockFrame ref={dock} aria-labelledby={headingId} className={className}>
      {(question.header || total > 1) && (
        <div className="-mb-2 flex min-h-6 items-center gap-1 text-caption text-ink-2">
          {index > 0 && (
            <Button
              type="button"
              variant="text"
              size="icon-sm"
              aria-label={QUESTION_COPY.previous}
              disabled={disabled}
              className="-my-1.5 -ms-1"
              onClick={form.goBack}
            >
              <ArrowRight aria-hidden />
            </Button>
          )}
          <span className="flex-1 truncate">{question.header}</span>
          {total > 1 && (
            <span className="relative">
              <span className="sr-only">{QUESTION_COPY.question} </span>
              {questionCounter(index, total)}
            </span>
          )}
        </div>
      )}
      <DockSlide step={index} back={form.wentBack}>
        <DockHeading id={headingId} className={question.prompt ? 'mb-2' : 'sr-only'}>
          {question.prompt || QUESTION_COPY.options}
        </DockHeading>
        <QuestionOptions form={form} disabled={disabled} labelId={headingId} />
      </DockSlide>
      <div className="-my-1 flex items-center justify-between gap-3 large-text:flex-wrap">
        <PlanTextButton disabled={disabled} onClick={() => onSkip()}>
          {QUESTION_COPY.skip}
        </PlanTextButton>
        {question.multiple && (
          <Button type="button" disabled={disabled || pickCount === 0} onClick={form.moveOn}>
            {form.isLast ? QUESTION_COPY.send : QUESTION_COPY.next}
            {pickCount > 0 && ` (${faCount(pickCount)})`}
          </Button>
        )}
      </div>
    </DockFrame>
  )
}
