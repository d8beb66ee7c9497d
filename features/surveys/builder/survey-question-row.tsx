/*
 * Shows one question in the builder's list, as a large button that opens it, two buttons that move
 * it and the lines of its issues. The row holds no state: it reports a step up or down, and the
 * parent reorders the list and passes a new position back. Moving also looks after the keyboard
 * focus, which relies on the parent keying the rows by question id, so that the pressed button
 * travels with its question.
 */
import { ArrowDown, ArrowUp, ChevronLeft } from 'lucide-react'
import type { MouseEvent } from 'react'
import { flushSync } from 'react-dom'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import type { SurveyQuestion } from '../model/survey-definition'
import { faNumber } from '../model/survey-numbers'
import { BUILDER_COPY, QUESTION_SWITCH_COPY } from './builder-copy'
import { IssueLines } from './issue-lines'
import { QUESTION_TYPE_LABELS } from './question-type-labels'

interface SurveyQuestionRowProps {
  question: SurveyQuestion
  /** From 1. */
  position: number
  /**
   * Needed beside the position because the row does not know how long the list is. It disables
   * moving down.
   */
  isLast: boolean
  issues: string[]
  onOpen: () => void
  /**
   * The parent adds the number to the question's index, so -1 is one place up.
   */
  onMove: (places: -1 | 1) => void
}

export function SurveyQuestionRow({ question, position, isLast, issues, onOpen, onMove }: SurveyQuestionRowProps) {
  const title = question.title.trim()
  // Names the question in the labels of the move buttons. A blank title is replaced by the ordinal
  // here and not by the "untitled" text, so that the buttons of two untitled rows can be told
  // apart.
  const name = title || BUILDER_COPY.nthQuestion(position)
  // Traits that do not apply are false or undefined and are filtered out before joining. A scored
  // question with a rule shows three parts, an unscored one without a rule just its type.
  const traits = [
    QUESTION_TYPE_LABELS[question.type],
    question.scored && QUESTION_SWITCH_COPY.scored.title,
    question.visibleIf && BUILDER_COPY.conditional,
  ]

  const mover = (places: -1 | 1) => (click: MouseEvent<HTMLButtonElement>) => {
    const button = click.currentTarget
    // The new order must be rendered before `disabled` is read, or it would still tell of the old
    // place. Moving the second question up puts it first: its up button is now disabled, and the
    // focus goes to the down button beside it.
    flushSync(() => onMove(places))
    // At the end of the list the pressed button is disabled, and would drop the focus.
    if (button.disabled) button.parentElement?.querySelector<HTMLElement>('button:enabled')?.focus()
  }

  return (
    <li data-slot="survey-question-row" className="py-1">
      <div className="flex items-center gap-1 large-text:flex-wrap">
        <button
          type="button"
          className="pressable focus-inset -ms-3 flex min-h-14 min-w-0 flex-1 items-center gap-3 rounded-lg py-1.5 ps-3 pe-1 text-start large-text:basis-full [--press-scale:0.99] hover:bg-sunken/50"
          onClick={() => onOpen()}
        >
          <span aria-hidden className="w-4 shrink-0 text-center text-body-sm text-ink-3">
            {faNumber(position)}
          </span>
          <span className="flex min-w-0 flex-1 flex-col">
            <span
              className={cn(
                'wrap-anywhere line-clamp-3 font-medium text-body large-text:line-clamp-none',
                !title && 'text-ink-3',
              )}
            >
              {title || BUILDER_COPY.untitled}
            </span>
            <span className="text-caption text-ink-2">{traits.filter(Boolean).join(' · ')}</span>
          </span>
          <ChevronLeft aria-hidden className="size-4 shrink-0 text-ink-3 large-text:hidden" />
        </button>
        <div className="ms-auto -me-2 flex">
          <Button
            type="button"
            variant="text"
            size="icon"
            aria-label={BUILDER_COPY.moveUp(name)}
            disabled={position === 1}
            onClick={mover(-1)}
          >
            <ArrowUp />
          </Button>
          <Button
            type="button"
            variant="text"
            size="icon"
            aria-label={BUILDER_COPY.moveDown(name)}
            disabled={isLast}
            onClick={mover(1)}
          >
            <ArrowDown />
          </Button>
        </div>
      </div>
      <IssueLines messages={issues} className="pb-2" />
    </li>
  )
}
