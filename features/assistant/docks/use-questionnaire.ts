import { useState } from 'react'
import type { Question, QuestionsPart } from '../model/message-parts'
import {
  EMPTY_QUESTION_ANSWER,
  hasAnswer,
  optionValue,
  type QuestionAnswer,
  type QuestionAnswers,
  type QuestionnaireAnswer,
  structuredAnswer,
  wordedAnswer,
} from '../model/question-answers'

interface QuestionnaireOptions {
  part: QuestionsPart
  disabled: boolean
  onSubmit: (text: string, answers?: QuestionnaireAnswer) => void
  /** Asked before each move: whether the next question's first option is to take the focus. */
  wantsFocus: () => boolean
  autoFocus: boolean
}

export type Questionnaire = ReturnType<typeof useQuestionnaire>

/** A form that is asked one question at a time. */
export function useQuestionnaire({ part, disabled, onSubmit, wantsFocus, autoFocus }: QuestionnaireOptions) {
  const [place, setPlace] = useState({ index: 0, wentBack: false, takesFocus: autoFocus })
  const [answers, setAnswers] = useState<QuestionAnswers>(new Map())
  const [isWriting, setIsWriting] = useState(false)

  const index = Math.min(place.index, part.questions.length - 1)
  // The reader drops a form without questions.
  const question = part.questions[index] as Question
  const answer = answers.get(question.id) ?? EMPTY_QUESTION_ANSWER
  const isLast = index === part.questions.length - 1

  function keep(next: QuestionAnswer) {
    const kept = new Map(answers).set(question.id, next)
    setAnswers(kept)
    return kept
  }

  function goTo(target: number, takesFocus: boolean) {
    setPlace({ index: target, wentBack: target < index, takesFocus })
    setIsWriting(false)
  }

  function moveOn(given = answers) {
    if (disabled || !hasAnswer(question, given.get(question.id))) return false
    if (isLast) onSubmit(wordedAnswer(part, given), structuredAnswer(part, given))
    else goTo(index + 1, autoFocus || wantsFocus())
    return true
  }

  /** Tells whether there was such an option. */
  function pick(position: number) {
    const option = question.options[position]
    if (disabled || !option) return false
    const value = optionValue(option)
    if (!question.multiple) return moveOn(keep({ values: [value], other: '' }))
    const others = answer.values.filter((picked) => picked !== value)
    keep({ ...answer, values: answer.values.includes(value) ? others : [...others, value] })
    return true
  }

  return {
    index,
    question,
    answer,
    isLast,
    isWriting,
    setIsWriting,
    pick,
    wentBack: place.wentBack,
    /** A new value for each move that is to take the focus along. */
    focusTurn: place.takesFocus ? place : null,
    pickCount: answer.values.length + (answer.other.trim() ? 1 : 0),
    moveOn: () => moveOn(),
    goBack: () => goTo(index - 1, true),
    /** Where one option is to be picked, an answer of one's own replaces it. */
    write: (other: string) => keep({ values: question.multiple ? answer.values : [], other }),
  }
}
