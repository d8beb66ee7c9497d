import { mutate } from 'swr'
import { isNetworkError } from '@/core/errors/app-error'
import type { SurveySettingsPatch } from '../survey'
import { surveySettingsKey } from '../survey-keys'
import { surveysApi } from '../surveys-api'

/** Saves a change and puts the server's answer in the cache. */
export async function storeSettings(workspaceId: string, patch: SurveySettingsPatch) {
  const key = surveySettingsKey(workspaceId)
  try {
    await mutate(key, await surveysApi.saveSettings(workspaceId, patch), { revalidate: false })
  } catch (error) {
    // Perhaps only the answer was lost, and the cache would show the old settings until the next reload.
    if (isNetworkError(error)) void mutate(key)
    throw error
  }
}
