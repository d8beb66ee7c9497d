import { surveyValueOf } from '../model/survey'
import type { SurveyValue } from '../model/survey-definition'
import { surveysApi } from '../surveys-api'
import type { LoadedSurvey } from './survey-loader'

/**
 * Lays a change over the draft as it is stored by now. A draft is saved whole, and what is on screen may be older than a
 * question that another device has added.
 */
export async function changeDraft(
  { workspaceId, survey, stored, apply }: LoadedSurvey,
  change: (stored: SurveyValue) => SurveyValue,
) {
  const newest = surveyValueOf(await surveysApi.get(workspaceId, survey.id)) ?? stored
  apply(await surveysApi.saveDraft(workspaceId, survey.id, change(newest)))
}
