import { AppError } from '@/core/errors/app-error'
import { PLAN_ACTION_FAILED } from '../model/plan-copy'
import { isRunningPlan } from '../model/plan-rules'
import { agentApi } from '../vorli-api'
import { type PlanViewer, planFollowerOf } from './plan-follower'

/**
 * For an undo without a plan card to show its progress. The server answers while the steps still run,
 * so this resolves only once the changes are really taken back.
 */
export async function undoToTheEnd(workspaceId: string, plan: { id: string; status: string }, viewer: PlanViewer) {
  const follower = planFollowerOf(workspaceId)
  const started = await follower.act(plan, agentApi.undoPlan, viewer)
  // Its failure has been announced.
  if (!started) return
  const ended = isRunningPlan(started) ? ((await follower.follow(started.id)) ?? started) : started
  const isUndone = ended.status === 'compensated' || (ended.kind === 'undo' && ended.status === 'succeeded')
  if (!isUndone) throw new AppError(ended.error?.messageFa ?? PLAN_ACTION_FAILED)
}
