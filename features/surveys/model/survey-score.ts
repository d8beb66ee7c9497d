import {
  isFiniteNumber,
  isMatrixAnswer,
  isNumberBetween,
  isVisible,
  STAFF_MARK,
  type SurveyAnswers,
  staffKeysOf,
} from './survey-answers'
import { OVERALL_ID, SURVEY_LIMITS, type SurveyDefinition, type SurveyQuestion } from './survey-definition'

export interface ScoredItem {
  /** The answer's key; for a row of a matrix followed by "#" and the row's id. */
  itemId: string
  /** From 0, the worst, to 1. */
  normalized: number
  weight: number
}

/** Scores are on the scale of 1 to 5, times 100. */
export interface SurveyScore {
  overallX100: number | null
  computedX100: number | null
  headlineX100: number | null
  /** The share of the possible weight that was answered. */
  coverage: number
  items: ScoredItem[]
}

export interface ScoreOptions {
  /** By question id: how many members the question was asked about. */
  staffCount?: Partial<Record<string, number>>
}

/** Weights are split into thirds and sevenths, whose sums miss the exact share by a hair. */
const COVERAGE_TOLERANCE = 1e-9

/** From an answer to its worth between 0 and 1; null for what is no answer to the question. */
type Scale = (answer: unknown) => number | null

const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0)
const clamp = (share: number) => Math.min(1, Math.max(0, share))
const ratingScale: Scale = (answer) => (isNumberBetween(answer, 1, 5) ? (answer - 1) / 4 : null)

/** Null for a question that cannot tell a good answer from a bad one. */
function scaleOf({ type, choices = [], good, min, max, invert }: SurveyQuestion): Scale | null {
  const points = choices.map((choice) => choice.points ?? 0)

  switch (type) {
    case 'rating':
    case 'rating_matrix':
      return ratingScale
    case 'nps':
      return (answer) => (isNumberBetween(answer, 0, 10) ? answer / 10 : null)
    case 'boolean':
      return (answer) => (typeof answer === 'boolean' ? Number(answer === (good !== 'no')) : null)
    case 'single':
    case 'dropdown': {
      const lowest = Math.min(...points)
      const span = Math.max(...points) - lowest
      if (!(span > 0)) return null
      return (answer) => {
        const chosen = choices.find(({ id }) => id === answer)
        return chosen ? ((chosen.points ?? 0) - lowest) / span : null
      }
    }
    case 'multi': {
      const best = sum(points.filter((point) => point > 0))
      if (best === 0) return null
      return (answer) => {
        if (!Array.isArray(answer) || answer.length === 0) return null
        return clamp(sum(choices.filter(({ id }) => answer.includes(id)).map((choice) => choice.points ?? 0)) / best)
      }
    }
    case 'number':
      if (!isFiniteNumber(min) || !isFiniteNumber(max) || max <= min) return null
      return (answer) => {
        if (!isFiniteNumber(answer)) return null
        const share = clamp((answer - min) / (max - min))
        return invert ? 1 - share : share
      }
    default:
      return null
  }
}

/** The keys that may hold a question's answers, and among how many members its weight is shared. */
function askingsOf(
  { id, perStaff }: SurveyQuestion,
  { questions }: SurveyDefinition,
  answers: SurveyAnswers,
  { staffCount }: ScoreOptions,
): { keys: string[]; members: number; unanswered: number } {
  if (id.includes(STAFF_MARK)) {
    const baseId = id.slice(0, id.indexOf(STAFF_MARK))
    const copies = questions.filter((other) => other.id.startsWith(baseId + STAFF_MARK)).length
    return { keys: [id], members: staffCount?.[baseId] || copies, unanswered: 0 }
  }
  if (!perStaff) return { keys: [id], members: 1, unanswered: 0 }

  const staffKeys = staffKeysOf(id, answers)
  const keys = staffKeys.length > 0 ? staffKeys : [id]
  const members = Math.max(1, staffCount?.[id] ?? staffKeys.length)
  return { keys, members, unanswered: Math.max(0, members - keys.length) }
}

/** A matrix is scored row by row, each row with an equal part of the weight. */
function partsOf({ type, rows = [] }: SurveyQuestion, key: string, answer: unknown, weight: number) {
  if (type !== 'rating_matrix') return [{ itemId: key, answer, weight }]
  return rows.map((row) => ({
    itemId: `${key}#${row.id}`,
    answer: isMatrixAnswer(answer) ? answer[row.id] : undefined,
    weight: weight / rows.length,
  }))
}

export function scoreResponse(
  definition: SurveyDefinition,
  answers: SurveyAnswers,
  options: ScoreOptions = {},
): SurveyScore {
  const items: ScoredItem[] = []
  let possible = 0

  for (const question of definition.questions) {
    const scale = question.scored ? scaleOf(question) : null
    const fullWeight = question.weight ?? 1
    if (!scale || !(fullWeight > 0) || !isVisible(question, answers, definition)) continue

    const { keys, members, unanswered } = askingsOf(question, definition, answers, options)
    const keyWeight = fullWeight / members
    possible += keyWeight * unanswered
    for (const { itemId, answer, weight } of keys.flatMap((key) => partsOf(question, key, answers[key], keyWeight))) {
      possible += weight
      const normalized = scale(answer)
      if (normalized !== null) items.push({ itemId, normalized, weight })
    }
  }

  const answered = sum(items.map(({ weight }) => weight))
  const coverage = possible > 0 ? answered / possible : 0
  const minCoverage = definition.scoring?.minCoverage ?? SURVEY_LIMITS.defaultMinCoverage
  const isCovered = answered > 0 && coverage + COVERAGE_TOLERANCE >= minCoverage
  const earned = sum(items.map(({ normalized, weight }) => normalized * weight))
  const computedX100 = isCovered ? Math.round(100 * (1 + 4 * (earned / answered))) : null

  const overall = answers[OVERALL_ID]
  const overallX100 = definition.overall.enabled && isNumberBetween(overall, 1, 5) ? Math.round(overall * 100) : null
  return { overallX100, computedX100, headlineX100: overallX100 ?? computedX100, coverage, items }
}
