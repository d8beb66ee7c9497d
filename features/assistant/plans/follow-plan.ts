import { statusOf } from '@/core/errors/app-error'
import { sleep } from '@/core/sleep'
import { isFinishedPlan, isRunningPlan } from '../model/plan-rules'
import type { PlanStepEvent, PlanView } from '../model/plan-view'
import { agentApi } from '../vorli-api'
import { notifyPlanChanges } from './plan-changes'

const POLL_INTERVAL_MS = 2000

export interface PlanListeners {
  onPlan: (plan: PlanView) => void
  onStep: (step: PlanStepEvent) => void
}

/** No access, or the plan is gone: asking again cannot help. */
export const isPlanRefusal = (error: unknown) => statusOf(error) === 403 || statusOf(error) === 404

/**
 * Listens to a running plan's stream, and polls once that has ended early. Resolves when the plan no longer runs,
 * is refused, or the signal aborts; never rejects.
 */
export async function followPlan(
  workspaceId: string,
  planId: string,
  { onPlan, onStep }: PlanListeners,
  signal: AbortSignal,
) {
  let isOver = false

  function take(plan: PlanView) {
    if (signal.aborted) return
    isOver = isFinishedPlan(plan)
    if (isOver) notifyPlanChanges(workspaceId, plan)
    onPlan(plan)
  }

  try {
    await agentApi.streamPlanEvents(
      workspaceId,
      planId,
      (event) => {
        if (event.type === 'plan') take(event.plan)
        if (event.type === 'plan_step' && !signal.aborted) onStep(event.step)
      },
      signal,
    )
  } catch (error) {
    if (isPlanRefusal(error)) return
  }

  while (!isOver) {
    await sleep(POLL_INTERVAL_MS, signal)
    if (signal.aborted) return
    try {
      const plan = await agentApi.getPlan(workspaceId, planId)
      take(plan)
      if (!isRunningPlan(plan)) return
    } catch (error) {
      if (isPlanRefusal(error)) return
    }
  }
}
