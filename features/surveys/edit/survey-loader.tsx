import { Fragment, type ReactNode } from 'react'
import { Redirect, useRouter } from '@/core/router'
import { type SurveyRecord, surveyValueOf } from '../model/survey'
import type { SurveyValue } from '../model/survey-definition'
import { OwnerOnly } from '../parts/owner-only'
import { SurveysLoadError } from '../parts/surveys-load-error'
import { SurveysSkeleton } from '../parts/surveys-skeleton'
import { SURVEYS_PATH } from '../survey-paths'
import { useSurvey } from './use-survey'

export interface LoadedSurvey {
  workspaceId: string
  survey: SurveyRecord
  stored: SurveyValue
  /** Shows what a write has answered. */
  apply: (survey: SurveyRecord) => void
}

interface SurveyLoaderProps {
  /** Null when the address does not say what to show. */
  surveyId: string | null
  what: string
  blocks?: 2 | 3
  children: (loaded: LoadedSurvey) => ReactNode
}

/** What a page about one survey shows until the viewer is known to be the owner and the survey is there. */
export function SurveyLoader({ surveyId, what, blocks, children }: SurveyLoaderProps) {
  const router = useRouter()
  const { survey, isMissing, isLoading, reload, apply } = useSurvey(surveyId)
  const stored = survey && surveyValueOf(survey)
  const skeleton = <SurveysSkeleton blocks={blocks} />

  return (
    <OwnerOnly skeleton={skeleton}>
      {(workspaceId) => {
        if (!surveyId) return <SurveysLoadError what={what} onRetry={() => router.push(SURVEYS_PATH)} />
        if (isLoading) return skeleton
        if (isMissing) return <Redirect to={SURVEYS_PATH} />
        if (!survey || !stored) return <SurveysLoadError what={what} onRetry={reload} />
        return <Fragment key={surveyId}>{children({ workspaceId, survey, stored, apply })}</Fragment>
      }}
    </OwnerOnly>
  )
}
