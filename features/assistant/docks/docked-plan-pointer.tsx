import { planDockMode } from '../model/plan-rules'
import type { PlanView } from '../model/plan-view'
import { VorliMark } from '../vorli-mark'
import { PLAN_DOCK_COPY } from './dock-copy'

/** Stands in the thread while the plan's card is in the dock. */
export function DockedPlanPointer({ plan }: { plan: PlanView }) {
  const mode = planDockMode(plan)
  return (
    <p className="flex items-center justify-end gap-2 px-1 text-caption text-ink-2">
      <VorliMark state={mode === 'pending' ? 'awaiting_approval' : 'executing'} size={14} className="shrink-0" />
      {PLAN_DOCK_COPY.pointer[mode]}
    </p>
  )
}
