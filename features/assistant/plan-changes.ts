// A plan changes the business on the server, past the clients that mend the panel's caches after a write.
import { mutate } from 'swr'
import { businessChanges } from '@/core/business-changes'
import { selectedWorkspaceId } from '@/core/workspace/workspace-store'
import { visitsChangedElsewhere } from '@/features/calendar/visits-changed-elsewhere'
import { invalidateOrderLists } from '@/features/orders/order-keys'
import { useServicesStore } from '@/features/services/services-store'
import { invalidateWorkspaceMembers } from '@/features/team/workspace-member-keys'
import { notifyWorkingHoursChanged, planTouchesWorkingHours } from '@/features/working-hours/working-hours-bus'
import { agentPlanActivityKey } from './agent-keys'
import { isFinishedPlan } from './plan-rules'
import type { PlanView } from './plan-view'

const toldEnds = new Set<string>()
const endOf = ({ id, status, version }: PlanView) => `${id}:${status}:${version}`

/** Tells the rest of the panel that a plan has begun to run, or has run. */
export function notifyPlanChanges(workspaceId: string, plan: PlanView) {
  if (planTouchesWorkingHours(plan)) notifyWorkingHoursChanged(workspaceId)
  if (!isFinishedPlan(plan)) return
  toldEnds.add(endOf(plan))
  const touches = (area: string) => plan.steps.some(({ op }) => op.startsWith(area))

  const isOfBusiness = (key: unknown) =>
    Array.isArray(key) && key[1] === workspaceId && !String(key[0]).startsWith('agent-')
  void mutate(isOfBusiness)
  void mutate(agentPlanActivityKey(workspaceId))
  if (touches('staff.')) void invalidateWorkspaceMembers(workspaceId)
  if (touches('appointments.')) void invalidateOrderLists(workspaceId)

  const services = useServicesStore.getState()
  if (services.workspaceId === workspaceId) void services.fetchServices(workspaceId, null, { force: true, quiet: true })

  if (workspaceId !== selectedWorkspaceId()) return
  businessChanges.tell()
  if (touches('appointments.')) visitsChangedElsewhere.tell()
}

/** For an end that came with a reply or a read of the conversation, which no follower may have seen. */
export function notifyPlanEndOnce(workspaceId: string, plan: PlanView) {
  if (!toldEnds.has(endOf(plan))) notifyPlanChanges(workspaceId, plan)
}
