import { useNow } from '@/core/use-now'
import { isAutoRunPending, isAwaitingOwner } from '../model/plan-rules'
import type { PlanStatus, PlanView } from '../model/plan-view'
import { planTimeMs } from './plan-time'

const TICK_MS = 15_000

/** What the two deadlines make of a plan, without a word from the server. The clock ticks only while one is watched. */
export function usePlanClock(plan: PlanView) {
  const expiresAt = isAwaitingOwner(plan) ? planTimeMs(plan.expiresAt) : null
  const undoUntil = plan.undo?.available ? planTimeMs(plan.undo.until) : null
  const now = useNow(expiresAt !== null || undoUntil !== null ? TICK_MS : null)
  const hasPassed = (deadline: number | null) => deadline !== null && now >= deadline

  const unexpired = isAutoRunPending(plan) ? 'approved' : plan.status
  const status: PlanStatus = hasPassed(expiresAt) ? 'expired' : unexpired
  return { status, undoUntil, canUndo: plan.undo?.available === true && !hasPassed(undoUntil) }
}
