export const QUESTION_TYPES = [
  'rating',
  'rating_matrix',
  'nps',
  'single',
  'multi',
  'dropdown',
  'boolean',
  'number',
  'text',
  'date',
] as const

export type QuestionType = (typeof QUESTION_TYPES)[number]

export const SCORABLE_TYPES: readonly QuestionType[] = [
  'rating',
  'rating_matrix',
  'nps',
  'boolean',
  'number',
  'single',
  'multi',
  'dropdown',
]

export const SURVEY_LIMITS = {
  questions: 15,
  title: 200,
  help: 120,
  rows: { min: 2, max: 8 },
  choices: { min: 2, max: 12 },
  weight: { max: 5 },
  maxLength: 1000,
  defaultMaxLength: 500,
  defaultMinCoverage: 0.5,
} as const

export const OVERALL_ID = 'q_overall'
export const QUESTION_ID_RE = /^q_[a-z0-9_]{1,40}$/
export const ROW_ID_RE = /^r_[a-z0-9_]{1,40}$/
export const CHOICE_ID_RE = /^c_[a-z0-9_]{1,40}$/

/** Who answers: a customer after her visit, or the owner when the platform asks. */
export type SurveyAudience = 'customer' | 'owner'

/** The captions of a scale's two ends. For a boolean question `high` words true and `low` false. */
export interface SurveyLabels {
  low?: string
  high?: string
}

export interface SurveyRow {
  id: string
  label: string
}

export interface SurveyChoice extends SurveyRow {
  points?: number
}

export interface VisibilityRule {
  /** An earlier question, or the overall one. */
  q: string
  op: 'eq' | 'neq' | 'lte' | 'gte' | 'in'
  value: string | number | (string | number)[]
}

/** What is off or empty is absent. */
export interface SurveyQuestion {
  /** Never changes: answers and visibility rules name it. */
  id: string
  type: QuestionType
  title: string
  help?: string
  required?: boolean
  scored?: boolean
  weight?: number
  labels?: SurveyLabels
  allowNa?: boolean
  rows?: SurveyRow[]
  choices?: SurveyChoice[]
  allowOther?: boolean
  min?: number
  max?: number
  unit?: string
  /** A lower number is the better one. */
  invert?: boolean
  good?: 'yes' | 'no'
  maxLength?: number
  long?: boolean
  /** With the customer's consent the answer stands on the public page. */
  publicComment?: boolean
  /** Asked once for each member who served the visit. */
  perStaff?: boolean
  visibleIf?: VisibilityRule
}

export interface SurveyOverall {
  enabled: boolean
  title: string
  labels?: SurveyLabels
}

export interface SurveyDefinition {
  overall: SurveyOverall
  questions: SurveyQuestion[]
  /** The least share of the possible weight that must be answered for a computed score. */
  scoring?: { minCoverage?: number }
  public?: { consentQuestion?: boolean }
  ending?: { text?: string }
}

/** What the builder edits: a survey's name and its content. */
export interface SurveyValue {
  title: string
  definition: SurveyDefinition
}

export const isQuestionType = (value: unknown): value is QuestionType => QUESTION_TYPES.some((type) => type === value)

export const isScorable = (type: QuestionType) => SCORABLE_TYPES.includes(type)
export const hasChoices = (type: QuestionType) => type === 'single' || type === 'multi' || type === 'dropdown'
export const mayAllowNa = (type: QuestionType) => type === 'rating' || type === 'rating_matrix'
export const mayAllowOther = (type: QuestionType) => type === 'single' || type === 'multi'

export function overallQuestion({ overall }: SurveyDefinition): SurveyQuestion {
  return { id: OVERALL_ID, type: 'rating', title: overall.title, labels: overall.labels, required: true }
}

export function newSurveyId(prefix: 'q_' | 'r_' | 'c_', taken: readonly string[] = []): string {
  const id = prefix + Math.random().toString(36).slice(2, 8).padEnd(6, '0')
  return id === OVERALL_ID || taken.includes(id) ? newSurveyId(prefix, taken) : id
}
