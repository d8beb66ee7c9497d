import { AppError } from '@/core/errors/app-error'
import { agentApi } from '../agent-api'
import { invalidateAgentSessions } from '../agent-keys'
import { notifyPlanChanges } from '../plan-changes'
import { PLAN_ACTION_FAILED } from '../plan-copy'
import { isRunningPlan } from '../plan-rules'
import { followPlanUnseen } from './follow-plan'

async function startUndo(workspaceId: string, planId: string) {
  try {
    return (await agentApi.undoPlan(workspaceId, planId)) ?? (await agentApi.getPlan(workspaceId, planId))
  } catch (failure) {
    // Only the answer may have been lost, now or at an earlier try: what is taken back must not stand as "not undone".
    const current = await agentApi.getPlan(workspaceId, planId).catch(() => null)
    if (current?.status !== 'compensated') throw failure
    notifyPlanChanges(workspaceId, current)
    return current
  }
}

/**
 * For an undo without a plan card to show its progress. The server answers while the steps still run,
 * so this resolves only once the changes are really taken back.
 */
export async function undoToTheEnd(workspaceId: string, planId: string): Promise<void> {
  let plan = await startUndo(workspaceId, planId)
  if (isRunningPlan(plan)) plan = (await followPlanUnseen(workspaceId, plan.id)) ?? plan

  // The plan's card may be on screen in the side panel.
  void invalidateAgentSessions(workspaceId)

  const isUndone = plan.status === 'compensated' || (plan.kind === 'undo' && plan.status === 'succeeded')
  if (!isUndone) throw new AppError(plan.error?.messageFa ?? PLAN_ACTION_FAILED)
}
