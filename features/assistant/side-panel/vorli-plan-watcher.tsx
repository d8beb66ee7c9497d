/*
 * Listens for updates of the plans on the store's watch list and renders nothing itself. A plan
 * that has finished is taken off the list, and if it succeeded a toast says so. The toast can
 * carry an undo, which reports its own outcome in a further toast.
 */
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { TOUCH_TOAST_ACTION_STYLE, toast } from '@/kit/feedback/toast'
import { undoToTheEnd } from '../chat/undo-to-the-end'
import { usePlanLiveUpdates } from '../chat/use-plan-live-updates'
import { planActionFailure } from '../plan/use-card-action'
import { PLAN_DONE_FALLBACK, undoActionLabel } from '../plan-copy'
import { isFinishedPlan, planHasMoney } from '../plan-rules'
import type { PlanView } from '../plan-view'
import { useAgentActionsStatus } from '../use-agent-actions-status'
import { VORLI_STATUS_COPY } from '../vorli-copy'
import { useVorliPanelStore } from '../vorli-panel-store'
import { vorliDoneStatusText } from '../vorli-status'

/** Plan requests are silent, so without these words a failed undo would look like a done one. */
async function undo(workspaceId: string, planId: string) {
  try {
    // Success is announced only after this has resolved; a rejection goes to the error toast
    // instead, so callers need not catch anything.
    await undoToTheEnd(workspaceId, planId)
    toast.success(VORLI_STATUS_COPY.undoDone)
  } catch (error) {
    toast.error(planActionFailure(error))
  }
}

function announce(workspaceId: string, plan: PlanView) {
  // No undo is offered for a plan with money in it, even when the plan itself says one is
  // available.
  const offersUndo = plan.undo?.available && !planHasMoney(plan)
  toast.success(vorliDoneStatusText(plan) || PLAN_DONE_FALLBACK, {
    id: `plan:${plan.id}`,
    action: offersUndo ? { label: undoActionLabel(plan), onClick: () => void undo(workspaceId, plan.id) } : undefined,
    actionButtonStyle: TOUCH_TOAST_ACTION_STYLE,
  })
}

/** Follows the plans that outlived their conversation's surface, and says when one is done. */
export function VorliPlanWatcher({ active }: { active: boolean }) {
  const workspaceId = useWorkspaceId()
  const planIds = useVorliPanelStore((state) => state.watchedPlanIds)
  const { enabled } = useAgentActionsStatus(workspaceId)

  usePlanLiveUpdates({
    workspaceId,
    planIds,
    enabled: active && enabled,
    onPlan(plan) {
      // Updates of a plan still under way leave it on the list.
      if (!isFinishedPlan(plan)) return
      // Done before the status is looked at, so a plan that ended without success leaves the list
      // as well, but with no toast from here.
      useVorliPanelStore.getState().unwatchPlan(plan.id)
      if (workspaceId && plan.status === 'succeeded') announce(workspaceId, plan)
    },
  })

  return null
}
