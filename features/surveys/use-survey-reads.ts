/*
 * Gives the survey screens their cached reads through SWR. Each hook passes a null key when it has
 * no workspace or is not enabled, and SWR then sends nothing; otherwise the fetcher takes the
 * workspace id back out of the key. Components that use the same key share one cache entry.
 */
import useSWR from 'swr'
import { readAgainWhenShown } from '@/core/read-again'
import { useAuthStore } from '@/core/session/auth-store'
import { isSupportSessionActive } from '@/core/session/support-session'
import { pendingOwnerSurveyKey, reviewSummaryKey, surveySettingsKey, surveysListKey } from './survey-keys'
import { surveysApi } from './surveys-api'

export function useSurveysList(workspaceId: string | null, enabled = true) {
  return useSWR(
    workspaceId && enabled ? surveysListKey(workspaceId) : null,
    ([, id]) => surveysApi.list(id),
    readAgainWhenShown(5000),
  )
}

/**
 * Returns the bare array, unlike useSurveysList, whose data keeps the items inside an object.
 */
export function useSurveyTemplates(workspaceId: string | null, enabled = true) {
  const key = workspaceId && enabled ? (['workspace-survey-templates', workspaceId] as const) : null
  return useSWR(key, async ([, id]) => (await surveysApi.templates(id)).items)
}

export function useSurveySettings(workspaceId: string | null, enabled = true) {
  return useSWR(
    workspaceId && enabled ? surveySettingsKey(workspaceId) : null,
    ([, id]) => surveysApi.getSettings(id),
    readAgainWhenShown(5000),
  )
}

export function useReviewSummary(workspaceId: string | null, enabled = true) {
  return useSWR(
    workspaceId && enabled ? reviewSummaryKey(workspaceId) : null,
    ([, id]) => surveysApi.reviewSummary(id),
    readAgainWhenShown(5000),
  )
}

/**
 * Null also when the read fails, unless a survey is there already: the owner may be in the middle of answering it.
 * Whoever is signed in on her behalf never sees her survey.
 */
export function usePendingOwnerSurvey(workspaceId: string | null, enabled: boolean) {
  // The store's selector redraws the component when a support session starts or ends there; the
  // function is a second source, asked at each render where the store has none.
  const isSupport = useAuthStore((state) => Boolean(state.supportSession)) || isSupportSessionActive()
  const { data, error, isLoading } = useSWR(
    workspaceId && enabled && !isSupport ? pendingOwnerSurveyKey(workspaceId) : null,
    async ([, id]) => (await surveysApi.pending(id)).items[0] ?? null,
    { revalidateOnFocus: true },
  )
  // With an error and no data, undefined becomes null, so the caller sees that there is no survey.
  // With an error after a survey was read, that survey stays. Without an error, undefined still
  // means loading or a read that is not enabled.
  return { data: error ? (data ?? null) : data, isLoading }
}
