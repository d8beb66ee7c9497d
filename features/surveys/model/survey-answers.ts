import { isRecord } from '@/core/is-record'
import { overallQuestion, type SurveyDefinition, type SurveyQuestion, type VisibilityRule } from './survey-definition'

export const NO_OPINION = 'na'
export const OTHER_CHOICE = 'other'
export const OTHER_PREFIX = 'other:'
/** Joins a question's id and a member's in the key of an answer about that member. */
export const STAFF_MARK = '@'

const MAX_RULE_DEPTH = 16

export type RatingAnswer = number | typeof NO_OPINION
export type MatrixAnswer = Record<string, RatingAnswer>
export type OtherAnswer = { choice: typeof OTHER_CHOICE; other: string }
export type SurveyAnswer = number | string | boolean | string[] | MatrixAnswer | OtherAnswer

/** By question id; a question without an answer has no key. A value of the wrong kind counts as no answer. */
export type SurveyAnswers = Record<string, SurveyAnswer>

export const isFiniteNumber = (value: unknown): value is number => Number.isFinite(value)

export const isNumberBetween = (value: unknown, least: number, most: number): value is number =>
  isFiniteNumber(value) && value >= least && value <= most

export const isMatrixAnswer = (value: unknown): value is MatrixAnswer => isRecord(value) && !('choice' in value)

export const isOtherAnswer = (value: unknown): value is OtherAnswer =>
  isRecord(value) && value.choice === OTHER_CHOICE && typeof value.other === 'string'

export const isOtherEntry = (entry: unknown): entry is string =>
  typeof entry === 'string' && entry.startsWith(OTHER_PREFIX)

/** The text typed beside "other" in an answer of several choices; null when "other" is not among them. */
export function otherFromMulti(answer: unknown): string | null {
  const entry = Array.isArray(answer) ? answer.find(isOtherEntry) : undefined
  return entry === undefined ? null : entry.slice(OTHER_PREFIX.length)
}

export const staffKeysOf = (questionId: string, answers: SurveyAnswers) =>
  Object.keys(answers).filter((key) => key.startsWith(questionId + STAFF_MARK))

function meetsRule({ op, value }: VisibilityRule, stored: unknown): boolean {
  if (stored === undefined || stored === null || stored === NO_OPINION) return false
  const answer = isRecord(stored) && 'choice' in stored ? stored.choice : stored
  const equals = Array.isArray(answer) ? answer.includes(String(value)) : answer === value
  const wanted: unknown[] = Array.isArray(value) ? value : [value]

  switch (op) {
    case 'eq':
      return equals
    case 'neq':
      return !equals
    case 'lte':
      return isFiniteNumber(answer) && isFiniteNumber(value) && answer <= value
    case 'gte':
      return isFiniteNumber(answer) && isFiniteNumber(value) && answer >= value
    case 'in':
      if (Array.isArray(answer)) return answer.some((entry) => wanted.includes(entry))
      return (typeof answer === 'string' || typeof answer === 'number') && wanted.includes(answer)
    default:
      return false
  }
}

/** With the definition, a hidden question hides those that depend on it. The depth ends a circle of rules. */
export function isVisible(
  { visibleIf: rule }: SurveyQuestion,
  answers: SurveyAnswers,
  definition?: SurveyDefinition,
  depth = 0,
): boolean {
  if (!rule) return true
  const source = depth < MAX_RULE_DEPTH ? definition?.questions.find(({ id }) => id === rule.q) : undefined
  if (source && !isVisible(source, answers, definition, depth + 1)) return false
  return meetsRule(rule, answers[rule.q])
}

/** What the respondent is asked, given her answers so far: the overall question first. */
export function shownQuestions(definition: SurveyDefinition, answers: SurveyAnswers): SurveyQuestion[] {
  const visible = definition.questions.filter((question) => isVisible(question, answers, definition))
  return definition.overall.enabled ? [overallQuestion(definition), ...visible] : visible
}

export function answerIsComplete({ type, allowNa, rows = [], choices = [] }: SurveyQuestion, value: unknown): boolean {
  const abstains = (entry: unknown) => Boolean(allowNa) && entry === NO_OPINION

  switch (type) {
    case 'rating':
      return abstains(value) || (Number.isInteger(value) && isNumberBetween(value, 1, 5))
    case 'nps':
      return Number.isInteger(value) && isNumberBetween(value, 0, 10)
    case 'rating_matrix':
      return (
        isMatrixAnswer(value) &&
        rows.length > 0 &&
        rows.every(({ id }) => abstains(value[id]) || isNumberBetween(value[id], 1, 5))
      )
    case 'boolean':
      return typeof value === 'boolean'
    case 'single':
    case 'dropdown':
      return isOtherAnswer(value) ? value.other.trim() !== '' : choices.some(({ id }) => id === value)
    case 'multi':
      return Array.isArray(value) && value.length > 0 && otherFromMulti(value)?.trim() !== ''
    case 'number':
      return isFiniteNumber(value)
    case 'text':
      return typeof value === 'string' && value.trim() !== ''
    case 'date':
      return typeof value === 'string' && /^\d{4}-\d{2}-\d{2}$/.test(value)
    default:
      return false
  }
}

function isAnswered(question: SurveyQuestion, answers: SurveyAnswers): boolean {
  const { id, perStaff } = question
  const isAskedPerMember = perStaff && !id.includes(STAFF_MARK) && answers[id] === undefined
  const keys = isAskedPerMember ? staffKeysOf(id, answers) : [id]
  return keys.length > 0 && keys.every((key) => answerIsComplete(question, answers[key]))
}

/** The ids of the required questions that still wait for an answer, in the order in which they are asked. */
export function requiredMissing(definition: SurveyDefinition, answers: SurveyAnswers): string[] {
  return shownQuestions(definition, answers)
    .filter((question) => question.required && !isAnswered(question, answers))
    .map(({ id }) => id)
}
