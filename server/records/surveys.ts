import type { SurveySettings, SurveyStatus } from '@/features/surveys/model/survey'
import type { SurveyAnswers } from '@/features/surveys/model/survey-answers'
import type { SurveyDefinition } from '@/features/surveys/model/survey-definition'
import { DEFAULT_AFTER_VISIT_DELAY } from '@/features/surveys/model/survey-vocabulary'
import { defineKind, type Store } from '../platform/store'

export interface Survey {
  workspaceId: string
  title: string
  status: SurveyStatus
  draft: SurveyDefinition
  /** Everything that was ever published, version 1 first: an answer is read by the version that asked for it. */
  versions: SurveyDefinition[]
}

export const surveys = defineKind<Survey>('survey', { missing: ['SURVEY_NOT_FOUND', 'نظرسنجی پیدا نشد.'] })

/** Names one published version of a survey. */
export interface SurveyVersion {
  surveyId: string
  version: number
}

export function definitionOf(store: Store, { surveyId, version }: SurveyVersion) {
  const definition = store.linked(surveys, surveyId).versions[version - 1]
  if (!definition) throw new Error(`Version ${version} of survey ${surveyId} is referred to but not stored`)
  return definition
}

/** Stored under the workspace's id, from the first change on. */
export const surveySettings = defineKind<{ workspaceId: string; settings: SurveySettings }>('surveySettings')

const USUAL_SETTINGS: SurveySettings = {
  afterVisit: { enabled: false, surveyId: null, delay: DEFAULT_AFTER_VISIT_DELAY },
  customerCooldownDays: 30,
  showSection: true,
  publishMode: 'auto_all',
  autoPublishAfterDays: 2,
  pageSurveyId: null,
  mapLinks: null,
}

export const surveySettingsOf = (store: Store, workspaceId: string) =>
  store.get(surveySettings, workspaceId)?.settings ?? USUAL_SETTINGS

export const putSurveySettings = (store: Store, workspaceId: string, settings: SurveySettings) =>
  store.put(surveySettings, { id: workspaceId, workspaceId, settings }).settings

/** What a survey asks about. The names are copied, so later edits leave past reviews alone. */
export interface SurveyedVisit {
  workspaceId: string
  customerId: string
  services: string[]
  staff: { id: string; name: string }[]
}

/** A visit whose survey is still to go out. */
export const plannedInvitations = defineKind<SurveyedVisit & { dueAt: number }>('plannedInvitation')

/** A survey that reached a customer, at its `createdAt`. */
export interface SurveyInvitation extends SurveyedVisit, SurveyVersion {
  progress: 'sent' | 'opened' | 'finished'
}

export const surveyInvitations = defineKind<SurveyInvitation>('surveyInvitation', {
  missing: ['SURVEY_INVITATION_NOT_FOUND', 'دعوت نظرسنجی پیدا نشد.'],
})

/** The platform's own survey, addressed to one owner about one of her businesses. */
export interface OwnerInvitation {
  workspaceId: string
  accountId: string
  title: string
  definition: SurveyDefinition
  answers: SurveyAnswers
  progress: SurveyInvitation['progress']
  /** She has put it off until then. */
  hiddenUntil: number
}

export const ownerInvitations = defineKind<OwnerInvitation>('ownerInvitation', { missing: surveyInvitations.missing })
