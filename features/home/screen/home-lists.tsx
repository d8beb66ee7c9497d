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

/**
 * Each list appears with its own answer and would push the others down under the finger. So they are shown together,
 * when all have answered, or when the slowest has been waited for long enough. Nothing is shown ahead of the two long
 * lists that stand above the others.
 */
export function HomeLists({ children }: { children: ReactNode }) {
  const workspaceId = useWorkspaceId()
  const { canManage: isManager, isOwner } = useWorkspaceAccess()
  const isAwaited = [useHomeToday(workspaceId), useActionRequired(workspaceId)].some(({ isLoading }) => isLoading)
  const isWaiting = [
    useSetupStatus(workspaceId, isManager),
    useRecommendationList(workspaceId, isManager),
    usePendingOwnerSurvey(workspaceId, isOwner),
    useNews(workspaceId),
  ].some(({ isLoading }) => isLoading)
  const [hasWaited, setHasWaited] = useState(false)
  const isComplete = !isAwaited && (hasWaited || !isWaiting)
  const [isReady, setReady] = useState(isComplete)
  if (!isReady && isComplete) setReady(true)

  useEffect(() => {
    const timer = setTimeout(() => setHasWaited(true), LONGEST_WAIT_MS)
    return () => clearTimeout(timer)
  }, [])

  return <div className={cn('flex min-w-0 flex-col gap-6 empty:hidden', !isReady && 'invisible')}>{children}</div>
}
