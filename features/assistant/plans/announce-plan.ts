import { TOUCH_TOAST_ACTION_STYLE, toast } from '@/kit/feedback/toast'
import { PLAN_DONE_FALLBACK, planActionFailure, undoActionLabel } from '../model/plan-copy'
import { planHasMoney } from '../model/plan-rules'
import type { PlanView } from '../model/plan-view'
import { vorliDoneStatusText, vorliFailedStatusText } from '../model/status'
import { useVorliPanelStore } from '../vorli-panel-store'

const OPEN_CONVERSATION = 'دیدن گفت‌وگو'
/** What went wrong unseen should not be missed again. */
const FAILURE_SHOWN_MS = 12_000

interface PlanEnd {
  sessionId?: string
  onUndo: () => void
}

function fail(id: string, text: string, sessionId?: string) {
  const open = () => useVorliPanelStore.getState().openPanel({ sessionId })
  toast.error(text, {
    id,
    duration: FAILURE_SHOWN_MS,
    action: sessionId ? { label: OPEN_CONVERSATION, onClick: open } : undefined,
    actionButtonStyle: TOUCH_TOAST_ACTION_STYLE,
  })
}

/** Says how a plan ended whose conversation is not on screen. What the owner has put aside needs no word. */
export function announcePlanEnd(plan: PlanView, { sessionId, onUndo }: PlanEnd) {
  const { status } = plan
  const id = `plan:${plan.id}`
  if (status === 'partially_failed' || status === 'stale') fail(id, vorliFailedStatusText(plan), sessionId)
  if (status !== 'succeeded' && status !== 'compensated') return

  const offersUndo = plan.undo?.available && !planHasMoney(plan)
  toast.success(vorliDoneStatusText(plan) || PLAN_DONE_FALLBACK, {
    id,
    action: offersUndo ? { label: undoActionLabel(plan), onClick: onUndo } : undefined,
    actionButtonStyle: TOUCH_TOAST_ACTION_STYLE,
  })
}

/**
 * Plan requests are silent, so without these words a refused approval would look like a given one. The id is not the
 * plan's: the toast whose button was pressed is still sliding away, and would take this one along.
 */
export const announcePlanFailure = (planId: string, failure: unknown, sessionId?: string, what?: string) =>
  fail(`plan-refused:${planId}`, (what ? `${what}: ` : '') + planActionFailure(failure), sessionId)
