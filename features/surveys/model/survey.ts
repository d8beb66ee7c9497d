import type { SurveyAnswers } from './survey-answers'
import type { SurveyDefinition, SurveyValue } from './survey-definition'

export type SurveyStatus = 'draft' | 'active' | 'paused' | 'archived'

export interface SurveyRecord {
  id: string
  title: string
  status: SurveyStatus
  /** The working copy; only publishing hands it to customers. */
  draft?: { definition: SurveyDefinition }
  published: { definition: SurveyDefinition } | null
  currentVersion: number | null
  /** `headlineAvg` is out of 5. */
  stats: { answered: number; headlineAvg: number | null }
}

export interface SurveyTemplate {
  key: string
  title: string
  description: string
}

export type SurveyCreateBody = { title: string; templateKey: string } | SurveyValue

/** Minutes after the visit was closed, or the next morning. */
export type AfterVisitDelay = '60' | '120' | '240' | 'next_morning'
export type PublishMode = 'auto_all' | 'auto_high' | 'manual'
export type MapService = 'balad' | 'neshan' | 'google'
export type MapLinks = Partial<Record<MapService, string>>

export interface SurveySettings {
  afterVisit: { enabled: boolean; surveyId: string | null; delay: AfterVisitDelay | null }
  /** The least number of days between two surveys to one customer. */
  customerCooldownDays: number
  /** The public page shows its reviews section. */
  showSection: boolean
  publishMode: PublishMode
  autoPublishAfterDays: number | null
  /** The survey whose sub-scores stand under the public page's overall score. */
  pageSurveyId: string | null
  mapLinks: MapLinks | null
}

/** `afterVisit` is merged field by field; `mapLinks` is replaced whole. */
export type SurveySettingsPatch = Partial<Omit<SurveySettings, 'afterVisit'>> & {
  afterVisit?: Partial<SurveySettings['afterVisit']>
}

export interface SurveyReportItem {
  id: string
  title: string
  count: number
  avg: number | null
  choices?: { label: string; count: number }[]
  /** `score` runs from -100 to 100. */
  nps?: { promoters: number; passives: number; detractors: number; score: number }
}

export interface SurveyReportText {
  responseId: string
  questionId: string
  text: string
  /** An ISO instant. */
  at: string
}

export interface SurveyReport {
  funnel: { invited: number; opened: number; finished: number }
  /** `histogram` holds five counts, for the scores 1 to 5. */
  headline: { count: number; avg: number | null; histogram: number[] }
  items: SurveyReportItem[]
  texts: SurveyReportText[]
}

/** A survey that the platform addresses to the owner. */
export interface PendingOwnerSurvey {
  invitationId: string
  title: string
  definition: SurveyDefinition
  /** What was saved so far. */
  answers?: SurveyAnswers
}

const UNNAMED_COPY = 'بدون نام'

/** A draft can be saved without a name, also that of a survey that is being sent. */
export const surveyNameOf = ({ title }: SurveyRecord) => title || UNNAMED_COPY

/** What the owner edits: the draft, or without one what is published. */
export function surveyValueOf({ title, draft, published }: SurveyRecord): SurveyValue | null {
  const definition = draft?.definition ?? published?.definition
  return definition ? { title, definition } : null
}
