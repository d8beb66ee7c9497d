// How a customer would fill in a survey, given only how she liked her visit.

import { STAFF_MARK, type SurveyAnswer, type SurveyAnswers } from '@/features/surveys/model/survey-answers'
import { OVERALL_ID, type SurveyDefinition, type SurveyQuestion } from '@/features/surveys/model/survey-definition'
import type { SurveyedVisit } from '../records/surveys'

export interface Opinion {
  /** From 1 to 5. */
  score: number
  comment?: string
}

const RESPONDENT_COPY = { nothingToAdd: 'نکته‌ای ندارم.' }

/** `turn` tells respondents of the same opinion apart, so that not all pick the same. */
function answerTo(question: SurveyQuestion, { score, comment }: Opinion, turn: number): SurveyAnswer | undefined {
  const { type, rows = [], choices = [], required, min = 0, max = min + 10 } = question
  // The turn walks round the choices: with three of them, turn 4 picks index 1. Without choices
  // the remainder is NaN, so the lookup finds nothing and the fallback stands in.
  const choice = choices[turn % choices.length]?.id ?? ''
  // Takes one point off at every fourth place, shifted by the turn: turn 0 is stern at places 0
  // and 4, turn 1 at 3 and 7.
  const sternness = (place: number) => Number((turn + place) % 4 === 0)

  switch (type) {
    case 'rating':
      return score
    case 'rating_matrix':
      return Object.fromEntries(rows.map(({ id }, place) => [id, Math.max(1, score - sternness(place))]))
    case 'nps':
      // A score of 5 gives 10, or 9 when the turn is a multiple of 4.
      return 2 * score - sternness(0)
    case 'single':
    case 'dropdown':
      return choice
    case 'multi':
      return [choice]
    case 'boolean':
      // The comparison binds before the equality: a score of 4 answers true, but false where "no"
      // is the good answer.
      return score > 3 === (question.good !== 'no')
    case 'number':
      return Math.round((min + max) / 2)
    case 'text':
      return comment || (required ? RESPONDENT_COPY.nothingToAdd : undefined)
    case 'date':
      return '2026-03-21'
  }
}

export function answersOf(definition: SurveyDefinition, { staff }: SurveyedVisit, opinion: Opinion, turn: number) {
  const answers: SurveyAnswers = { [OVERALL_ID]: opinion.score }
  for (const question of definition.questions) {
    const answer = answerTo(question, opinion, turn)
    // Up to one staff member, the plain question id is the key; with more, each gets a copy of the
    // same answer.
    const keys = question.perStaff && staff.length > 1 ? staff.map(({ id }) => STAFF_MARK + id) : ['']
    if (answer !== undefined) for (const key of keys) answers[question.id + key] = answer
  }
  return answers
}
