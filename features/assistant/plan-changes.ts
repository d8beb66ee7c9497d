import { ANYTHING, noteChange } from '@/core/api/changes'
import { useServicesStore } from '@/features/services/services-store'
import { notifyWorkingHoursChanged, planTouchesWorkingHours } from '@/features/working-hours/working-hours-bus'
import { isFinishedPlan } from './plan-rules'
import type { PlanView } from './plan-view'

const toldEnds = new Set<string>()
const endOf = ({ id, status, version }: PlanView) => `${id}:${status}:${version}`

/** A plan writes on the server, past the clients, and its steps do not say what they touch. */
export function notifyPlanChanges(workspaceId: string, plan: PlanView) {
  if (planTouchesWorkingHours(plan)) notifyWorkingHoursChanged(workspaceId)
  if (!isFinishedPlan(plan)) return
  toldEnds.add(endOf(plan))
  noteChange(ANYTHING)

  const services = useServicesStore.getState()
  if (services.workspaceId === workspaceId) void services.fetchServices(workspaceId, null, { force: true, quiet: true })
}

/** For an end that came with a reply or a read of the conversation, which no follower may have seen. */
export function notifyPlanEndOnce(workspaceId: string, plan: PlanView) {
  if (!toldEnds.has(endOf(plan))) notifyPlanChanges(workspaceId, plan)
}
