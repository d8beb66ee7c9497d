import { useEffect, useState } from 'react'
import { useActionRequired } from '@/features/orders/use-action-required'
import { usePendingOwnerSurvey } from '@/features/surveys/use-survey-reads'
import { useHomeToday } from '../today/use-home-today'
import { useRecommendationList } from '../todo/use-home-recommendations'
import { useNews } from '../use-news'
import { useSetupStatus } from '../use-setup-status'

const LONGEST_WAIT_MS = 1200

/**
 * Each list appears with its own answer and would push the others down under the finger. So they are shown together,
 * when all have answered, or when the slowest has been waited for long enough.
 */
export function useListsReady(workspaceId: string | null, { isManager = false, isOwner = false }) {
  const isWaiting = [
    useHomeToday(workspaceId),
    useActionRequired(workspaceId),
    useSetupStatus(workspaceId, isManager),
    useRecommendationList(workspaceId, isManager),
    usePendingOwnerSurvey(workspaceId, isOwner),
    useNews(workspaceId),
  ].some(({ isLoading }) => isLoading)
  const [isReady, setReady] = useState(!isWaiting)
  if (!isReady && !isWaiting) setReady(true)

  useEffect(() => {
    const timer = setTimeout(() => setReady(true), LONGEST_WAIT_MS)
    return () => clearTimeout(timer)
  }, [])

  return isReady
}
