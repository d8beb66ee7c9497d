import { keepAnswer } from '@/core/follow-changes'
import type { SurveySettingsPatch } from '../model/survey'
import { surveySettingsKey } from '../survey-keys'
import { surveysApi } from '../surveys-api'

/** Saves a change and puts the server's answer in the cache. */
export const storeSettings = async (workspaceId: string, patch: SurveySettingsPatch) =>
  keepAnswer(surveySettingsKey(workspaceId), await surveysApi.saveSettings(workspaceId, patch))
