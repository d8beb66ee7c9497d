import { AppError } from '@/core/errors/app-error'
import { onSignOut } from '@/core/session/sign-out'
import { agentApi } from '../agent-api'
import { invalidateAgentSessions } from '../agent-keys'
import { PLAN_ACTION_FAILED } from '../plan-copy'
import { isRunningPlan } from '../plan-rules'
import { followPlan } from './follow-plan'

/**
 * For an undo without a plan card to show its progress. The server answers while the steps still run,
 * so this resolves only once the changes are really taken back.
 */
export async function undoToTheEnd(workspaceId: string, planId: string): Promise<void> {
  let plan = (await agentApi.undoPlan(workspaceId, planId)) ?? (await agentApi.getPlan(workspaceId, planId))

  if (isRunningPlan(plan)) {
    const following = new AbortController()
    const stopListening = onSignOut(() => following.abort())
    const onPlan = (newer: typeof plan) => {
      plan = newer
    }
    await followPlan(workspaceId, plan.id, { onPlan }, following.signal)
    stopListening()
  }

  // The plan's card may be on screen in the side panel.
  void invalidateAgentSessions(workspaceId)

  const isUndone = plan.status === 'compensated' || (plan.kind === 'undo' && plan.status === 'succeeded')
  if (!isUndone) throw new AppError(plan.error?.messageFa ?? PLAN_ACTION_FAILED)
}
