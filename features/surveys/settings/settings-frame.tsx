import type { ReactNode } from 'react'
import { OwnerOnly } from '../owner-only'
import type { SurveySettings } from '../survey'
import { SURVEY_PAGE_TITLES } from '../survey-paths'
import { SurveysLoadError } from '../surveys-load-error'
import { SurveysSkeleton } from '../surveys-skeleton'
import { useSurveySettings } from '../use-survey-reads'
import { useSurveyViewer } from '../use-survey-viewer'

export interface LoadedSettings {
  workspaceId: string
  settings: SurveySettings
}

interface SettingsFrameProps {
  blocks: 2 | 3
  children: (loaded: LoadedSettings) => ReactNode
}

/** Draws its children for the owner, once the settings are there. */
export function SettingsFrame({ blocks, children }: SettingsFrameProps) {
  const viewer = useSurveyViewer()
  const { data: settings, isLoading, mutate } = useSurveySettings(viewer.workspaceId, viewer.isOwner)
  const skeleton = <SurveysSkeleton blocks={blocks} />

  return (
    <OwnerOnly skeleton={skeleton}>
      {(workspaceId) => {
        if (settings) return children({ workspaceId, settings })
        return isLoading ? skeleton : <SurveysLoadError what={SURVEY_PAGE_TITLES.settings} onRetry={mutate} />
      }}
    </OwnerOnly>
  )
}
