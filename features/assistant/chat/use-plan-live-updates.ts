/*
 * Follows a set of plans while a component is mounted and passes their news to its listeners. The
 * ids are folded into one string, which decides when the followers restart.
 */
import { useEffect, useEffectEvent } from 'react'
import type { PlanStepEvent, PlanView } from '../plan-view'
import { followPlan, type PlanListeners } from './follow-plan'

interface PlanLiveUpdates extends PlanListeners {
  workspaceId: string | null | undefined
  planIds: readonly string[]
  enabled: boolean
}

/** Keeps one follower for each plan. Only another set of plans or another workspace starts them afresh. */
export function usePlanLiveUpdates({ workspaceId, planIds, enabled, ...listeners }: PlanLiveUpdates) {
  // The ids `b, a, b` become `a,b`, so a new array with the same ids in another order leaves the
  // effect alone.
  const followed = enabled ? [...new Set(planIds.filter(Boolean))].sort().join(',') : ''
  // Effect events call the listeners of the latest render without restarting a follower.
  const onPlan = useEffectEvent((plan: PlanView) => listeners.onPlan(plan))
  const onStep = useEffectEvent((step: PlanStepEvent) => listeners.onStep?.(step))

  useEffect(() => {
    if (!workspaceId || !followed) return
    const following = new AbortController()
    for (const planId of followed.split(',')) void followPlan(workspaceId, planId, { onPlan, onStep }, following.signal)
    return () => following.abort()
  }, [workspaceId, followed])
}
