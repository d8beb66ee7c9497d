/*
 * Stands between a settings page and its data. OwnerOnly supplies the workspace id and
 * useSurveySettings the settings, and the children are called with both; until then a skeleton
 * shows, or an error with a retry.
 */
import type { ReactNode } from 'react'
import type { SurveySettings } from '../model/survey'
import { OwnerOnly } from '../parts/owner-only'
import { SurveysLoadError } from '../parts/surveys-load-error'
import { SurveysSkeleton } from '../parts/surveys-skeleton'
import { SURVEY_PAGE_TITLES } from '../survey-paths'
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
  // Being the owner is what enables the read: for others the key is null and no request is sent.
  const { data: settings, isLoading, mutate } = useSurveySettings(viewer.workspaceId, viewer.isOwner)
  const skeleton = <SurveysSkeleton blocks={blocks} />

  return (
    <OwnerOnly skeleton={skeleton}>
      {(workspaceId) => {
        // Settings that are there win over a later failed read, so an error does not replace a
        // form that is being filled in.
        if (settings) return children({ workspaceId, settings })
        return isLoading ? skeleton : <SurveysLoadError what={SURVEY_PAGE_TITLES.settings} onRetry={mutate} />
      }}
    </OwnerOnly>
  )
}
