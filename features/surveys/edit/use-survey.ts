import useSWR, { mutate } from 'swr'
import { isNetworkError } from '@/core/errors/app-error'
import type { SurveyRecord } from '../survey'
import { surveyReportKey, surveysListKey } from '../survey-keys'
import { surveysApi } from '../surveys-api'
import { useSurveyViewer } from '../use-survey-viewer'

const surveyKey = (workspaceId: string, surveyId: string) => ['workspace-survey', workspaceId, surveyId] as const

/** Hands the answer of a write to the pages that show the survey, and renews the list. Never rejects. */
export async function applySurvey(workspaceId: string, survey: SurveyRecord) {
  await mutate(surveyKey(workspaceId, survey.id), survey, { revalidate: false })
  // Its lines are the questions of the published version.
  void mutate(surveyReportKey(workspaceId, survey.id), undefined)
  // A list that cannot be read now is dropped: kept, it would go on telling the old state.
  const list = await surveysApi.list(workspaceId).catch(() => undefined)
  void mutate(surveysListKey(workspaceId), list, { revalidate: !list })
}

/** A write whose answer was lost may have been saved, and nothing else would read the cached survey again. */
export async function rereadIfLost(workspaceId: string, surveyId: string, write: Promise<SurveyRecord>) {
  try {
    return await write
  } catch (error) {
    if (isNetworkError(error)) {
      void mutate(surveyKey(workspaceId, surveyId))
      for (const key of [surveysListKey(workspaceId), surveyReportKey(workspaceId, surveyId)])
        void mutate(key, undefined)
    }
    throw error
  }
}

/** One cached record for the builder, the question page and the preview. */
export function useSurvey(surveyId?: string | null) {
  const viewer = useSurveyViewer()
  const { workspaceId, isOwner } = viewer
  const read = useSWR(workspaceId && surveyId && isOwner ? surveyKey(workspaceId, surveyId) : null, ([, ...ids]) =>
    surveysApi.get(...ids),
  )

  return {
    ...viewer,
    survey: read.data,
    error: read.error as unknown,
    isLoading: read.isLoading,
    reload: () => read.mutate(),
    async apply(survey: SurveyRecord) {
      if (workspaceId) await applySurvey(workspaceId, survey)
    },
  }
}
