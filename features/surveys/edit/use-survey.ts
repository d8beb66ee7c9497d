import { useLiveRead } from '@/core/use-changes'
import { surveysApi } from '../surveys-api'
import { useSurveyViewer } from '../use-survey-viewer'

/** Read at every visit: a save from an old copy would undo what another device has stored since. */
export function useSurvey(surveyId: string | null) {
  const { workspaceId, isOwner } = useSurveyViewer()
  const read = useLiveRead(['surveys'], surveysApi.get, isOwner ? workspaceId : null, surveyId)
  return {
    survey: read.data,
    isLoading: read.status === 'loading' && !read.data,
    reload: read.reload,
    apply: read.setData,
  }
}
