import { statusOf } from '@/core/errors/app-error'
import { useLiveRead, useRefreshOnReturn } from '@/core/use-changes'
import { surveysApi } from '../surveys-api'
import { useSurveyViewer } from '../use-survey-viewer'

/** Read at every visit and return: a save from an old copy would undo what another device has stored since. */
export function useSurvey(surveyId: string | null) {
  const { workspaceId, isOwner } = useSurveyViewer()
  const read = useLiveRead(['surveys'], surveysApi.get, isOwner ? workspaceId : null, surveyId)
  useRefreshOnReturn(read)

  return {
    survey: read.data,
    /** Another business has been chosen, or the address is wrong. */
    isMissing: statusOf(read.error) === 404,
    isLoading: read.status === 'loading' && !read.data,
    reload: read.reload,
    apply: read.setData,
  }
}
