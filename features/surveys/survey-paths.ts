/*
 * Builds the addresses of the survey pages on the catalog's href for the tool and finds their
 * titles under the same paths. Both are worked out from SURVEYS_PATH on import, so a new href
 * moves the addresses and the title lookups together.
 */
import { PAGE_TITLE_LABELS } from '@/shell/base/navigation/breadcrumb-copy'
import { getTool } from '@/shell/base/navigation/catalog'
import type { QuestionType } from './model/survey-definition'

export const SURVEYS_PATH = getTool('surveys').href
export const SURVEYS_REVIEWS_PATH = `${SURVEYS_PATH}/reviews`
export const SURVEYS_SETTINGS_PATH = `${SURVEYS_PATH}/settings`
export const SURVEYS_MAP_LINKS_PATH = `${SURVEYS_PATH}/map-links`
export const SURVEYS_OWNER_PATH = `${SURVEYS_PATH}/owner`

/**
 * Takes the page first and the id later: for 'report' and 'a b' the address ends in
 * /report?id=a%20b. Encoding keeps an & or # in an id from cutting the query short.
 */
const pathById = (page: string) => (id: string) => `${SURVEYS_PATH}/${page}?id=${encodeURIComponent(id)}`

export const surveyBuilderPath = pathById('builder')
export const surveyReportPath = pathById('report')
export const surveyPreviewPath = pathById('preview')
export const surveyReplyPath = pathById('reply')
export const surveyFollowupPath = pathById('followup')

/** Stands for the question's id while it is being added; the type then says what to make. */
export const NEW_QUESTION = 'new'

/**
 * With NEW_QUESTION as the id the query has q=new, and the type follows it; without a type that
 * parameter is left out.
 */
export function surveyQuestionPath(surveyId: string, questionId: string, type?: QuestionType) {
  const path = `${SURVEYS_PATH}/question?survey=${encodeURIComponent(surveyId)}&q=${encodeURIComponent(questionId)}`
  return type ? `${path}&type=${encodeURIComponent(type)}` : path
}

/**
 * The labels are keyed without the leading slash, hence the slice. A page that has no label gets
 * an empty title.
 */
const titleOf = (page: string) => PAGE_TITLE_LABELS[`${SURVEYS_PATH.slice(1)}/${page}`] ?? ''

/** A link reads as the header of the page that it opens. */
export const SURVEY_PAGE_TITLES = {
  reviews: titleOf('reviews'),
  settings: titleOf('settings'),
  builder: titleOf('builder'),
  report: titleOf('report'),
  preview: titleOf('preview'),
  question: titleOf('question'),
  reply: titleOf('reply'),
  followup: titleOf('followup'),
  mapLinks: titleOf('map-links'),
  owner: titleOf('owner'),
}
