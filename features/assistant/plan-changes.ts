// A plan changes the business on the server, past the clients that mend the panel's caches after a write.
import { mutate } from 'swr'
import { invalidateWorkspaceMembers } from '@/features/team/workspace-member-keys'
import { notifyWorkingHoursChanged, planTouchesWorkingHours } from '@/features/working-hours/working-hours-bus'
import { agentPlanActivityKey } from './agent-keys'
import { isFinishedPlan } from './plan-rules'
import type { PlanView } from './plan-view'

/** Tells the rest of the panel that a plan has begun to run, or has run. */
export function notifyPlanChanges(workspaceId: string, plan: PlanView) {
  if (planTouchesWorkingHours(plan)) notifyWorkingHoursChanged(workspaceId)
  if (!isFinishedPlan(plan)) return

  const isOfBusiness = (key: unknown) =>
    Array.isArray(key) && key[1] === workspaceId && !String(key[0]).startsWith('agent-')
  void mutate(isOfBusiness)
  void mutate(agentPlanActivityKey(workspaceId))
  if (plan.steps.some(({ op }) => op.startsWith('staff.'))) void invalidateWorkspaceMembers(workspaceId)
}
