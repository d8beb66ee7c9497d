import { TOUCH_TOAST_ACTION_STYLE, toast } from '@/kit/feedback/toast'
import { PLAN_DONE_FALLBACK, planActionFailure, undoActionLabel } from '../plan-copy'
import { planHasMoney } from '../plan-rules'
import type { PlanView } from '../plan-view'
import { useVorliPanelStore } from '../vorli-panel-store'
import { vorliDoneStatusText, vorliFailedStatusText } from '../vorli-status'

const OPEN_CONVERSATION = 'دیدن گفت‌وگو'
/** What went wrong unseen should not be missed again. */
const FAILURE_SHOWN_MS = 12_000

interface PlanEnd {
  sessionId?: string
  onUndo: () => void
}

function fail(planId: string, text: string, sessionId?: string) {
  const open = () => useVorliPanelStore.getState().openPanel({ sessionId })
  toast.error(text, {
    id: `plan:${planId}`,
    duration: FAILURE_SHOWN_MS,
    action: sessionId ? { label: OPEN_CONVERSATION, onClick: open } : undefined,
    actionButtonStyle: TOUCH_TOAST_ACTION_STYLE,
  })
}

/** Says how a plan ended whose conversation is not on screen. What the owner has put aside needs no word. */
export function announcePlanEnd(plan: PlanView, { sessionId, onUndo }: PlanEnd) {
  const { id, status } = plan
  if (status === 'partially_failed' || status === 'stale') fail(id, vorliFailedStatusText(plan), sessionId)
  if (status !== 'succeeded' && status !== 'compensated') return

  const offersUndo = plan.undo?.available && !planHasMoney(plan)
  toast.success(vorliDoneStatusText(plan) || PLAN_DONE_FALLBACK, {
    id: `plan:${id}`,
    action: offersUndo ? { label: undoActionLabel(plan), onClick: onUndo } : undefined,
    actionButtonStyle: TOUCH_TOAST_ACTION_STYLE,
  })
}

/** Plan requests are silent, so without these words a refused approval would look like a given one. */
export const announcePlanFailure = (planId: string, failure: unknown, sessionId?: string) =>
  fail(planId, planActionFailure(failure), sessionId)
