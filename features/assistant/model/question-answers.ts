// The owner's answers to a form of questions: as words for the thread, and as values for the server.
import { faCount } from './fa-count'
import type { Question, QuestionOption, QuestionsPart } from './message-parts'

/** Starts the id of a form that was made of a choices part: the server knows no such form. */
export const LEGACY_CHOICES_PREFIX = 'legacy-choices:'

/** Marks the root of a conversation as "panel" or "page", which bounds the keys of its dock. */
export const CONVERSATION_ATTR = 'data-vorli-conversation'

export interface QuestionAnswer {
  values: string[]
  other: string
}

/** By question id. */
export type QuestionAnswers = ReadonlyMap<string, QuestionAnswer>

export interface QuestionnaireAnswer {
  partId: string
  items: { questionId: string; values: string[]; other?: string }[]
}

export const EMPTY_QUESTION_ANSWER: QuestionAnswer = { values: [], other: '' }

export const optionValue = (option: QuestionOption) => option.value ?? option.labelFa

export const questionCounter = (index: number, total: number) => `${faCount(index + 1)} از ${faCount(total)}`

/** What of an answer the question takes: its own options, in their order, and a text only where one is allowed. */
const accepted = (question: Question, answer = EMPTY_QUESTION_ANSWER) => ({
  options: question.options.filter((option) => answer.values.includes(optionValue(option))),
  other: question.allowOther ? answer.other.trim() : '',
})

export function answerLabels(question: Question, answer?: QuestionAnswer): string[] {
  const { options, other } = accepted(question, answer)
  return [...options.map(({ labelFa }) => labelFa.trim()), other].filter(Boolean)
}

export const hasAnswer = (question: Question, answer?: QuestionAnswer) => answerLabels(question, answer).length > 0

const answered = (part: QuestionsPart, answers: QuestionAnswers) =>
  part.questions.filter((question) => hasAnswer(question, answers.get(question.id)))

export const wordedAnswer = (part: QuestionsPart, answers: QuestionAnswers) =>
  answered(part, answers)
    .map((question) => {
      const labels = answerLabels(question, answers.get(question.id)).join('، ')
      return question.header.trim() ? `${question.header.trim()}: ${labels}` : labels
    })
    .join(' · ')

export function structuredAnswer(part: QuestionsPart, answers: QuestionAnswers): QuestionnaireAnswer | undefined {
  const items = answered(part, answers).map((question) => {
    const { options, other } = accepted(question, answers.get(question.id))
    return { questionId: question.id, values: options.map(optionValue), ...(other && { other }) }
  })
  return items.length > 0 && !part.id.startsWith(LEGACY_CHOICES_PREFIX) ? { partId: part.id, items } : undefined
}
