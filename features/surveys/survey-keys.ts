/*
 * Names the cache keys of the survey reads and, on import, ties some of them to kinds of change
 * through computedFrom. The first word of a key must match the one given there, or the tie is
 * lost.
 */
import { computedFrom } from '@/core/follow-changes'

computedFrom(['surveys'], 'workspace-surveys', 'workspace-survey-report')
computedFrom(['survey-settings'], 'workspace-survey-settings')
computedFrom(['reviews'], 'workspace-review-summary')

export const surveysListKey = (workspaceId: string) => ['workspace-surveys', workspaceId] as const
export const surveyReportKey = (workspaceId: string, surveyId: string) =>
  ['workspace-survey-report', workspaceId, surveyId] as const
export const surveySettingsKey = (workspaceId: string) => ['workspace-survey-settings', workspaceId] as const
export const reviewSummaryKey = (workspaceId: string) => ['workspace-review-summary', workspaceId] as const
export const pendingOwnerSurveyKey = (workspaceId: string) => ['me-surveys-pending', workspaceId] as const
