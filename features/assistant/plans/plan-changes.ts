import { ANYTHING, noteChange } from '@/core/api/changes'
import { useServicesStore } from '@/features/services/services-store'
import { notifyWorkingHoursChanged, planTouchesWorkingHours } from '@/features/working-hours/working-hours-bus'
import { restartForms } from '@/shell/base/use-form-revision'
import { isFinishedPlan } from '../model/plan-rules'
import type { PlanView } from '../model/plan-view'

/** A plan writes on the server, past the clients, and its steps do not say what they touch. */
export function notifyPlanChanges(workspaceId: string, plan: PlanView) {
  if (planTouchesWorkingHours(plan)) notifyWorkingHoursChanged(workspaceId)
  if (!isFinishedPlan(plan)) return
  noteChange(ANYTHING)
  restartForms()

  const services = useServicesStore.getState()
  if (services.workspaceId === workspaceId) void services.fetchServices(workspaceId, null, { force: true, quiet: true })
}
