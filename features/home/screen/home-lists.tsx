import { type ReactNode, useEffect, useState } from 'react'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { useActionRequired } from '@/features/orders/use-action-required'
import { usePendingOwnerSurvey } from '@/features/surveys/use-survey-reads'
import { cn } from '@/kit/foundation/cn'
import { useHomeToday } from '../today/use-home-today'
import { useRecommendationList } from '../todo/use-home-recommendations'
import { useNews } from '../use-news'
import { useSetupStatus } from '../use-setup-status'

const LONGEST_WAIT_MS = 1200
const LONGEST_WAIT_FOR_VISITS_MS = 5000

/**
 * Each list appears with its own answer and would push the others down under the finger. So they are shown together,
 * when all have answered, or when the slowest has been waited for long enough: longer for the two long lists that stand
 * above the others.
 */
export function HomeLists({ children }: { children: ReactNode }) {
  const workspaceId = useWorkspaceId()
  const { canManage: isManager, isOwner } = useWorkspaceAccess()
  const awaitsVisits = [useHomeToday(workspaceId), useActionRequired(workspaceId)].some(({ isLoading }) => isLoading)
  const awaitsOthers = [
    useSetupStatus(workspaceId, isManager),
    useRecommendationList(workspaceId, isManager),
    usePendingOwnerSurvey(workspaceId, isOwner),
    useNews(workspaceId),
  ].some(({ isLoading }) => isLoading)
  const isWaiting = awaitsVisits || awaitsOthers
  const [isReady, setReady] = useState(!isWaiting)
  if (!isReady && !isWaiting) setReady(true)

  useEffect(() => {
    const timer = setTimeout(() => setReady(true), awaitsVisits ? LONGEST_WAIT_FOR_VISITS_MS : LONGEST_WAIT_MS)
    return () => clearTimeout(timer)
  }, [awaitsVisits])

  return <div className={cn('flex min-w-0 flex-col gap-6 empty:hidden', !isReady && 'invisible')}>{children}</div>
}
