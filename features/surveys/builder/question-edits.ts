/*
 * Creates, cleans and places questions as plain values: the functions return new objects and leave
 * their arguments unchanged. A new question starts in `createSurveyQuestion`, passes through
 * `tidyQuestion` when it is saved, and enters the definition through `withQuestion`.
 * `issuesOfQuestion` takes those last two steps as a trial, so it judges what a save in the dialog
 * would store and not the raw text in the fields.
 */
import {
  hasChoices,
  newSurveyId,
  type QuestionType,
  type SurveyAudience,
  type SurveyDefinition,
  type SurveyQuestion,
  type SurveyRow,
} from '../model/survey-definition'
import { validateDefinitionDetailed } from '../model/survey-validation'

export const idsOf = (items: { id: string }[]) => items.map(({ id }) => id)

export const withBlankItem = <Item extends SurveyRow>(items: Item[], prefix: 'r_' | 'c_') => [
  ...items,
  { id: newSurveyId(prefix, idsOf(items)), label: '' },
]

/**
 * The second call gets the first item in its list, so its id is made with the first one's id known
 * as taken.
 */
const twoBlankItems = (prefix: 'r_' | 'c_') => withBlankItem(withBlankItem([], prefix), prefix)

/**
 * Ratings start out scored, while a type with choices starts unscored with two blank choices.
 */
export function createSurveyQuestion(type: QuestionType, takenIds: readonly string[] = []): SurveyQuestion {
  const question = { id: newSurveyId('q_', takenIds), type, title: '' }
  if (type === 'rating' || type === 'nps') return { ...question, scored: true }
  if (type === 'rating_matrix') return { ...question, scored: true, rows: twoBlankItems('r_') }
  return hasChoices(type) ? { ...question, choices: twoBlankItems('c_') } : question
}

const trimmed = (text?: string) => text?.trim() || undefined

/**
 * Drops the keys whose value is undefined, at the top level alone. False, 0 and '' are kept: { a:
 * 0, b: undefined } becomes { a: 0 }.
 */
const withoutUnset = <Fields extends object>(fields: Fields) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined)) as Fields

/** A question as it is stored. The points of its choices outlast switching the scoring off. */
export function tidyQuestion(question: SurveyQuestion): SurveyQuestion {
  // With low ' ' and high ' x ' this gives { high: 'x' }. If both are blank, the question loses
  // its `labels` altogether instead of keeping an empty object.
  const labels = withoutUnset({ low: trimmed(question.labels?.low), high: trimmed(question.labels?.high) })
  // The spread comes first so that the cleaned fields override it. The unit is tested trimmed but
  // stored as typed, with its outer spaces. Weight and good answer go when the question is not
  // scored: a weight of 9 without `scored` is dropped.
  return withoutUnset({
    ...question,
    title: question.title.trim(),
    help: trimmed(question.help),
    labels: labels.low || labels.high ? labels : undefined,
    unit: trimmed(question.unit) && question.unit,
    weight: question.scored ? question.weight : undefined,
    good: question.scored ? question.good : undefined,
  })
}

/**
 * The index of the first question with this id, or -1 if there is none.
 */
const placeOf = ({ questions }: SurveyDefinition, questionId: string) => idsOf(questions).indexOf(questionId)

/** In the place of the question with its id, or else at the end. */
export function withQuestion(definition: SurveyDefinition, question: SurveyQuestion): SurveyDefinition {
  const place = placeOf(definition, question.id)
  const { questions } = definition
  return {
    ...definition,
    questions: place < 0 ? [...questions, question] : questions.map((old, at) => (at === place ? question : old)),
  }
}

/** Of two questions that share an id only the first goes. */
export function withoutQuestion(definition: SurveyDefinition, questionId: string): SurveyDefinition {
  // For an unknown id the place is -1, which matches no index, so all questions stay.
  const place = placeOf(definition, questionId)
  return { ...definition, questions: definition.questions.filter((_, at) => at !== place) }
}

/** What would be wrong with a question if it were saved into the definition. */
export function issuesOfQuestion(definition: SurveyDefinition, question: SurveyQuestion, audience: SurveyAudience) {
  // The whole definition is validated because a question can be wrong through its surroundings, as
  // when its rule points to a question that does not come before it. A new question is judged at
  // the end of the list, where it would be added.
  return validateDefinitionDetailed(withQuestion(definition, tidyQuestion(question)), { audience })
    .filter(({ questionId }) => questionId === question.id)
    .map(({ message }) => message)
}
