/*
 * Draws a survey's questions either as one long list or one to a step, while the answers stay with
 * the caller and go back to it as a whole new object on every change. Both views ask
 * shownQuestions again on each render, so the set of questions may change under them as answers
 * come in. The list lets its button be pressed at any time and then marks what is missing. The
 * stepper instead keeps its button disabled until the current question, if required, is complete.
 */
import { useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { Button, type ButtonProps } from '@/kit/actions/button'
import { StickyFooter, StickyFooterSpacer } from '@/kit/chrome/sticky-footer'
import { StepProgress } from '@/kit/setup/step-progress'
import {
  answerIsComplete,
  requiredMissing,
  type SurveyAnswer,
  type SurveyAnswers,
  shownQuestions,
} from '../model/survey-answers'
import type { SurveyDefinition, SurveyQuestion } from '../model/survey-definition'
import { ANSWERING_COPY } from './answering-copy'
import { QuestionField } from './question-field'

interface SurveyRendererProps {
  /** With its placeholders filled. */
  definition: SurveyDefinition
  answers: SurveyAnswers
  onChange: (answers: SurveyAnswers) => void
  onFinish?: () => void
  /**
   * Left out, it gives the stepper: only 'list' is tested for.
   */
  mode?: 'list' | 'stepper'
  busy?: boolean
  finishLabel?: string
  /** Only the list can do without its button. */
  showFinish?: boolean
  /** Told after each of the stepper's moves; the index counts from 0. */
  onStepChange?: (index: number, total: number) => void
}

/** Asks a survey's questions, all at once or one per step. The answers are the caller's. */
export function SurveyRenderer(props: SurveyRendererProps) {
  return props.mode === 'list' ? <QuestionList {...props} /> : <QuestionSteps {...props} />
}

function fieldOf(question: SurveyQuestion, { answers, onChange, busy }: SurveyRendererProps) {
  // Works on a copy, so the caller's object is never changed in place. A cleared answer loses its
  // key instead of staying as undefined, so no empty entry is left among the answers.
  function answer(value?: SurveyAnswer) {
    const next = { ...answers }
    if (value === undefined) delete next[question.id]
    else next[question.id] = value
    onChange(next)
  }
  return { question, value: answers[question.id], onChange: answer, disabled: busy }
}

/**
 * The spread comes after the defaults, so a caller can replace the type, size or class. The
 * children are taken out first, which lets the hidden busy text stand beside the label and not
 * instead of it.
 */
function MainButton({ children, ...props }: ButtonProps) {
  return (
    <Button type="button" size="lg" className="w-full" {...props}>
      {props.busy && <span className="sr-only">{ANSWERING_COPY.finishing}</span>}
      {children}
    </Button>
  )
}

function QuestionList(props: SurveyRendererProps) {
  const { definition, answers, onFinish, busy, finishLabel = ANSWERING_COPY.finish, showFinish = true } = props
  // Errors stay away until the first press. After that each one goes as soon as its question
  // leaves `missing`, which is worked out again on every render.
  const [isFinishTried, setFinishTried] = useState(false)
  const missing = requiredMissing(definition, answers)
  const list = useRef<HTMLDivElement>(null)

  function finish() {
    // The alerts must be in the DOM before the query below looks for the first field that holds
    // one. A plain state update would be drawn only after this handler, and the first press would
    // find nothing to scroll to.
    flushSync(() => setFinishTried(true))
    if (missing.length === 0) return onFinish?.()
    // The button is at the end of the list, and the question that holds it back may be screens above.
    list.current?.querySelector('[data-slot=question-field]:has([role=alert])')?.scrollIntoView({ block: 'center' })
  }

  return (
    <div ref={list} data-slot="survey-renderer" className="flex flex-col gap-3">
      {shownQuestions(definition, answers).map((question) => (
        <QuestionField
          key={question.id}
          className="rounded-card bg-surface p-5 shadow-card"
          error={isFinishTried && missing.includes(question.id) ? ANSWERING_COPY.missing : undefined}
          {...fieldOf(question, props)}
        />
      ))}
      {showFinish && (
        <MainButton busy={busy} onClick={finish}>
          {finishLabel}
        </MainButton>
      )}
    </div>
  )
}

function QuestionSteps(props: SurveyRendererProps) {
  const { definition, answers, onFinish, onStepChange, busy, finishLabel = ANSWERING_COPY.finish } = props
  const questions = shownQuestions(definition, answers)
  // Kept by id and not by position, so the same question stays on screen when questions before it
  // appear or drop out.
  const [currentId, setCurrentId] = useState(questions[0]?.id)
  const title = useRef<HTMLHeadingElement>(null)

  // A current question that is no longer shown sends the stepper back to the first one, and a
  // survey with none to show draws nothing.
  const question = questions.find(({ id }) => id === currentId) ?? questions[0]
  if (!question) return null
  const index = questions.indexOf(question)
  const isLast = index === questions.length - 1

  function moveTo(step: number) {
    // The field is keyed by question id, so a move mounts a new heading. It has to be there before
    // focus is called, or the focus would go to the heading that is about to be removed.
    flushSync(() => setCurrentId(questions[step]?.id))
    title.current?.focus()
    onStepChange?.(step, questions.length)
  }

  return (
    <div data-slot="survey-renderer" className="flex flex-col gap-6">
      {questions.length > 1 && <StepProgress step={index + 1} total={questions.length} />}
      <QuestionField key={question.id} size="lg" titleRef={title} {...fieldOf(question, props)} />
      <StickyFooterSpacer className="h-32" />
      <StickyFooter className="lg:flex-col">
        <MainButton
          busy={busy}
          disabled={question.required && !answerIsComplete(question, answers[question.id])}
          onClick={() => (isLast ? onFinish?.() : moveTo(index + 1))}
        >
          {isLast ? finishLabel : ANSWERING_COPY.next}
        </MainButton>
        {index > 0 && (
          <Button type="button" variant="text" disabled={busy} onClick={() => moveTo(index - 1)}>
            {ANSWERING_COPY.previous}
          </Button>
        )}
      </StickyFooter>
    </div>
  )
}
